/*
 * Starts a batch of offers when no pause is running, and extends the pause by what it hands out.
 */
namespace MasterServer;

/// <summary>Gives offers whose start conditions hold in limited batches, with a pause after the longest offer of each.</summary>
sealed class ProcessorOfferCrazy(IDefinitionHolder definitions, RandomNumbers random) : IShopCalculator
{
    public void GetRemovedItems(ShopRun run) => run.RemoveStopped(Processor.OfferCrazy);

    public void GetAddingItems(ShopRun run)
    {
        var setup = run.GetSetup<ShopSetupOfferCrazy>();
        // A valid pause ends at most the longest pause ahead. With 7200 seconds, an end more than
        // 7200 + 3600 seconds away is reset.
        if (run.IsInFuture(run.PauseEndTime - GetLongestPause(setup)))
            run.PauseEndTime = 0;
        if (run.Now < run.PauseEndTime)
            return;
        var candidates = setup.offerItems.FindAll(run.IsStarted);
        // Max guards against a negative limit, which would make the loop remove from an empty
        // list.
        while (candidates.Count > Math.Max(0, setup.offersLimit))
            candidates.RemoveAt(random.Int(0, candidates.Count));
        foreach (var id in candidates)
        {
            if (GetDuration(id) is not { } duration)
                continue;
            // Offers of 100 and 300 seconds with a delay of 50 pause until Now + 350.
            run.PauseEndTime = Math.Max(run.PauseEndTime, run.Now + duration + setup.delayTime);
            run.Add(id, Processor.OfferCrazy, duration);
        }
    }

    long GetLongestPause(ShopSetupOfferCrazy setup) => (setup.offerItems.Max(GetDuration) ?? 0) + setup.delayTime;

    long? GetDuration(string id) =>
        definitions.TryGetDataTypedComponent<DurationComponent>(id, out var duration) ? duration.durationSec : null;
}
