/*
 * Adds the whole offer list once refreshTime has passed since LastCalculateTime.
 */
namespace MasterServer;

/// <summary>Puts the same offers on sale at fixed intervals.</summary>
sealed class ProcessorOfferSimple : IShopCalculator
{
    public void GetAddingItems(ShopRun run)
    {
        var setup = run.GetSetup<ShopSetupOfferSimple>();
        // Backdated so that the first offers wait firstShowAfter: at 1000, with 100 and a
        // refreshTime of 500, it becomes 600, due after 1100.
        if (run.LastCalculateTime == 0 || run.IsInFuture(run.LastCalculateTime - setup.firstShowAfter))
            run.LastCalculateTime = run.Now + setup.firstShowAfter - setup.refreshTime;
        if (run.LastCalculateTime + setup.refreshTime >= run.Now)
            return;
        run.LastCalculateTime = run.Now;
        foreach (var id in setup.offerItems)
            run.Add(id, Processor.OfferSimple, setup.duration);
    }
}
