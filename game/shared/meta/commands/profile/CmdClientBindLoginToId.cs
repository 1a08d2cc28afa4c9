/*
 * Attaches a login to the player's account through IAccountLogins, provided the account has none
 * of that kind yet.
 */
namespace ApplicationSystems.DataModels;

/// <summary>Binds a platform login to the player's account. The result's sync data is the name of the database's answer.</summary>
[CommandName(WireNames.CmdClientBindLoginToId)]
public class CmdClientBindLoginToId(Container container) : PlayerCommand<SharedArgsAccount>
{
    protected override SlExecutionResult Apply(IModelPlayerState context, SharedArgsAccount args)
    {
        var result = Done();
        // Where no IAccountLogins is registered, the command succeeds without sync data.
        if (container.TryResolve<IAccountLogins>() is not { } logins)
            return result;
        var playerId = context.PlayerState.playerId;
        // The id must hold exactly one kind of login; none or several are refused.
        if (new HybridId(args.hybridElemId, "").GetExistTypes() is not [var kind])
            return Error($"Bad hybrid key elem:{args.hybridElemId}!");
        var typeKey = $"{kind}=";
        // Only NotExist lets the binding go on; every other answer refuses it.
        if (logins.GetAccountTypeBinding(typeKey, playerId) != AuthResult.NotExist)
            return Error($"account:{playerId} hab bind type:{typeKey}");
        // The command reports Done whatever this call answers, so the caller has to read the sync
        // data to learn the outcome.
        var bound = logins.BindHybridIdToAccount(args.hybridElemId, args.hybridElemPwd, playerId);
        result.SetSyncResultData(bound.ToString());
        LoggerAuth.LogDebug($"BindHybridToAccount:{Secret.Shorten(args.hybridElemId)}-{playerId} result:{bound}");
        return result;
    }
}
