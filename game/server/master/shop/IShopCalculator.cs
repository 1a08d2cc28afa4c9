namespace MasterServer;

/// <summary>One source of timed shop items.</summary>
interface IShopCalculator
{
    void GetRemovedItems(ShopRun run) { }

    /// <summary>Called after all processors have listed what they remove.</summary>
    void GetAddingItems(ShopRun run) { }
}
