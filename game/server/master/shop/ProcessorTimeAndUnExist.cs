namespace MasterServer;

/// <summary>Removes the items that have ended, those that begin in the future, and those that the game no longer defines.</summary>
sealed class ProcessorTimeAndUnExist(IDefinitionHolder definitions) : IShopCalculator
{
    public void GetRemovedItems(ShopRun run)
    {
        foreach (var item in run.State.shopItems)
            if (run.Now >= item.endTime || run.IsInFuture(item.createdTime) || !definitions.TryGetDefinition(item.id, out _))
                run.Removed.Add(item);
    }
}
