using System.Diagnostics.CodeAnalysis;

namespace MasterServer;

/// <summary>Decides each player's daily items and offers, and sends the whole list when it changes.</summary>
public sealed class ManagerMasterShopCalculator(
    IUnixDateTime clock,
    IPlayerRequestExecute requests,
    IPlayerStates playerStates,
    IDefinitionHolder definitions,
    World world
) : IManagerMasterShopCalculator
{
    readonly IShopCalculator[] _processors =
    [
        new ProcessorTimeAndUnExist(definitions),
        new ProcessorDaily(world.Host.Random),
        new ProcessorOfferSimple(),
        new ProcessorOffersInstant(),
        new ProcessorOfferCrazy(definitions, world.Host.Random),
    ];

    public bool ActualizeShopItems(int playerId, [NotNullWhen(true)] out SlExecutionResult? executionResult)
    {
        var state = playerStates.GetPlayerState(playerId);
        var run = new ShopRun(state, clock, definitions);
        foreach (var processor in _processors)
            processor.GetRemovedItems(run);
        foreach (var processor in _processors)
            processor.GetAddingItems(run);
        run.CommitBookkeeping();

        executionResult = null;
        if (run.Added.Count == 0 && run.Removed.Count == 0)
            return false;

        world.Host.Console.Info($"Actualize shop items for: {playerId}");
        var args = new SharedArgsShopItems
        {
            shopItems = [.. state.shopItems.Where(item => !run.Removed.Contains(item)).Select(CarryOver), .. run.Added],
        };
        executionResult = requests.RequestExecuteSharedCommand(state.playerId, WireNames.CmdClientShopItemsActualize, args);
        return true;
    }

    /// <summary>
    /// The player may buy an offer, which takes it off the list, before the new list arrives. So offers that stay travel as purchased:
    /// a player who still has one keeps it as it is, and one who has bought it does not get it back.
    /// </summary>
    static ModelShopItem CarryOver(ModelShopItem item)
    {
        var copy = item.Copy();
        if (item.processor != Processor.Daily)
            copy.isPurchased.Value = true;
        return copy;
    }
}
