using System.Diagnostics.CodeAnalysis;
using ApplicationSystems.DataModels;

namespace ApplicationSystems;

// Commands look the master's services up in the container when they run. A client has none of them and does only its local part.

/// <summary>The logins of the accounts in the master's database.</summary>
public interface IAccountLogins
{
    /// <summary>Success and the account that owns the login, or NotExist.</summary>
    AuthResult CheckHybridTypeId(string hybridTypeId, out int accId);

    /// <summary>Success if the account has a login that starts with the key, such as "Pc="; else NotExist.</summary>
    AuthResult GetAccountTypeBinding(string typeKey, int accId);

    /// <summary>Creates the login for the account, or moves it there.</summary>
    AuthResult BindHybridIdToAccount(string hybridElemId, string hybridElemPwd, int accountId);
}

/// <summary>The master's cache of player states.</summary>
public interface IPlayerStates
{
    /// <summary>Loads the state if it is not cached.</summary>
    ModelPlayerState GetPlayerState(int id);

    /// <summary>Includes the items that the player has yet to take.</summary>
    ModelPlayerState GetStateForBox(int id) => GetPlayerState(id);
}

/// <summary>Requests a command for a player, at once through the session or else at the next login.</summary>
public interface IPlayerRequestExecute
{
    SlExecutionResult RequestExecuteSharedCommand(int accId, string commandKey, ISharedCommandArgs args);
}

public interface IManagerMasterMetaBoxes
{
    /// <summary>Rolls the box and requests <see cref="CmdClientOpenBox"/> for the player.</summary>
    void OpenBox(int playerId, string definitionBox, int boxCount);
}

public interface IManagerMasterMetaCookies
{
    void GetCookie(int playerId, string definitionCookie);
}

public interface IManagerServerRewardTiles
{
    void OpenRewardTile(int playerId, int tileIndex);
}

public interface IManagerMasterShopCalculator
{
    /// <summary>True if the player's shop items have to change and <see cref="CmdClientShopItemsActualize"/> has been requested.</summary>
    bool ActualizeShopItems(int playerId, [NotNullWhen(true)] out SlExecutionResult? executionResult);
}

/// <summary>Reports opened boxes. Only the client has it.</summary>
public interface IAnalyticsBox
{
    void SendOpenBox(string definitionId, Dictionary<string, int> items);
}

public interface IAnalyticsPurchase
{
    void SendUpgradeItem(string itemDefinitionId, int level);
    void SendShopPurchaseItem(string itemDefinitionId);
    void SendOpenOfferWindow(string offerId, string location);
}

/// <summary>For the master, which runs the same commands as the client but reports nothing.</summary>
public class EmptyAnalytics : IAnalyticsPurchase
{
    public void SendUpgradeItem(string itemDefinitionId, int level) { }

    public void SendShopPurchaseItem(string itemDefinitionId) { }

    public void SendOpenOfferWindow(string offerId, string location) { }
}
