/*
 * Works out whether a login could be bound and, where IAccountLogins is registered, returns a
 * CheckResult as JSON in the sync data, which GetResult reads back.
 */
using System.Globalization;

namespace ApplicationSystems.DataModels;

/// <summary>Asks the master whether a platform login can be bound to the player's account. The answer is the result's sync data.</summary>
[CommandName(WireNames.CmdClientCheckPrimaryId)]
public class CmdClientCheckPrimaryId(Container container) : PlayerCommand<SharedArgsAccount>
{
    public static CheckResult GetResult(string data) => SharedJson.Read<CheckResult>(data);

    protected override SlExecutionResult Apply(IModelPlayerState context, SharedArgsAccount args)
    {
        var result = Done();
        if (container.TryResolve<IAccountLogins>() is { } logins)
            result.SetSyncResultData(SharedJson.Write(Check(logins, args.hybridElemId, context.PlayerState.playerId)));
        return result;
    }

    CheckResult Check(IAccountLogins logins, string login, int playerId)
    {
        // An id with no kind or several kinds gives the default status, None.
        if (new HybridId(login, "").GetExistTypes() is not [var kind])
            return new();
        var lookup = logins.CheckHybridTypeId(login, out var ownerId);
        var hasKind = logins.GetAccountTypeBinding($"{kind}=", playerId) == AuthResult.Success;
        // This comes before the hasKind test, because a login already on this account would make
        // that test true as well. If player 7 asks about a login of player 9, the answer is
        // AccountLoginTypeExist when 7 has a login of that kind, else LoginNotFree.
        if (lookup == AuthResult.Success && ownerId == playerId)
            return new() { status = TypeBindingStatus.LoginAlreadyBinding };
        if (hasKind)
            return new() { status = TypeBindingStatus.AccountLoginTypeExist };
        // NotExist means that no account has the login; any other failure of the lookup is
        // reported as None, not as free.
        if (lookup != AuthResult.Success)
            return new() { status = lookup == AuthResult.NotExist ? TypeBindingStatus.LoginFree : TypeBindingStatus.None };

        var owner = container.Resolve<IPlayerStates>().GetPlayerState(ownerId);
        return new()
        {
            status = TypeBindingStatus.LoginNotFree,
            accountName = owner.nickName.Value,
            matchCount = owner.statistic.matchCount.ToString(CultureInfo.InvariantCulture),
            softCount = owner.GetSoftCurrency(),
            hardCount = owner.GetHardCurrency(),
        };
    }
}
