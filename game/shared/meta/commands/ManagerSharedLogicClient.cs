/*
 * Holds the commands that can run on a player's state and executes them locally. The constructor
 * fills the table, and a network wrapper then calls it by command name through its SharedLogic
 * setting. WhiteList names what a client may start itself, and SwitchContext points the same table
 * at another state.
 */
namespace ApplicationSystems.DataModels;

/// <summary>The commands on a player's state. Client and master use the same table.</summary>
public class ManagerSharedLogicClient : ManagerSharedLogicBase<IModelPlayerState>, IManagerSharedLogicClient
{
    /// <param name="container">Must have the definitions, an <see cref="IUnixDateTime"/> and an <see cref="IAnalyticsPurchase"/>.</param>
    public ManagerSharedLogicClient(IModelPlayerState context, Container container)
        : base(context)
    {
        // Each command is built once for the table, so a field in a command would outlive a single
        // execution.
        RegisterCommand(container.Make<CmdClientSetItem>());
        RegisterCommand(container.Make<CmdClientPresetAdd>());
        RegisterCommand(container.Make<CmdClientChangeNickName>());
        RegisterCommand(container.Make<CmdClientPresetChangeSlot>());
        RegisterCommand(container.Make<CmdClientRemoveNotification>());
        RegisterCommand(container.Make<CmdClientShopExchange>());
        RegisterCommand(container.Make<CmdClientRateUs>());
        RegisterCommand(container.Make<CmdClientEnterLobby>());
        RegisterCommand(container.Make<CmdClientCheckPrimaryId>());
        RegisterCommand(container.Make<CmdClientBindLoginToId>());
        RegisterCommand(container.Make<CmdClientItemConsumable>());
        RegisterCommand(container.Make<CmdClientUpgradeItem>());
        RegisterCommand(container.Make<CmdClientOpenBoxIntent>());
        RegisterCommand(container.Make<CmdClientOpenBox>());
        RegisterCommand(container.Make<CmdOpenRewardTileIntent>());
        RegisterCommand(container.Make<CmdOpenRewardTileApplyResult>());
        RegisterCommand(container.Make<CmdClientShopItemsActualize>());
        RegisterCommand(container.Make<CmdClientShopItemAdsReward>());
        RegisterCommand(container.Make<CmdClientAddItem>());
        RegisterCommand(container.Make<CmdClientMatchReward>());
        RegisterCommand(container.Make<CmdClientMatchAdsReward>());
        RegisterCommand(container.Make<CmdClientSetMatchCount>());
    }

    /// <summary>The commands that the master accepts from a client. All others run only when the master requests them.</summary>
    public static IReadOnlyList<string> WhiteList { get; } =
    [
        WireNames.CmdClientPresetAdd,
        WireNames.CmdClientChangeNickName,
        WireNames.CmdClientMatchAdsReward,
        WireNames.CmdClientShopItemAdsReward,
        WireNames.CmdClientPresetChangeSlot,
        WireNames.CmdClientRemoveNotification,
        WireNames.CmdClientShopExchange,
        WireNames.CmdClientRateUs,
        WireNames.CmdClientEnterLobby,
        WireNames.CmdClientCheckPrimaryId,
        WireNames.CmdClientBindLoginToId,
        WireNames.CmdClientItemConsumable,
        WireNames.CmdClientUpgradeItem,
        WireNames.CmdClientOpenBoxIntent,
        WireNames.CmdClientGetCookieIntent,
    ];

    /// <summary>
    /// The commands need no new registration, because they receive the context as an argument of
    /// each call.
    /// </summary>
    public void SwitchContext(IModelPlayerState context) => Context = context;
}
