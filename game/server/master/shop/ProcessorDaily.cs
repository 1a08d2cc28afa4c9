/*
 * Tops up the daily items after the removal pass, adding a random gift if none remains and then
 * random items from the setup.
 */
namespace MasterServer;

/// <summary>Keeps one gift and a random selection of daily items on sale.</summary>
sealed class ProcessorDaily(RandomNumbers random) : IShopCalculator
{
    public void GetAddingItems(ShopRun run)
    {
        var setup = run.GetSetup<ShopSetupDaily>();
        var hasGift = false;
        var missing = setup.maxCount - 1;
        foreach (var item in run.State.shopItems)
        {
            // Items about to be removed free their places, so they are replaced in the same run.
            if (run.Removed.Contains(item))
                continue;
            hasGift |= setup.giftItems.Contains(item.id);
            if (item.processor == Processor.Daily)
                missing--;
        }
        // Without gifts in the list, there are none.
        if (!hasGift && setup.giftItems.Count > 0)
            run.Add(setup.giftItems[random.Int(0, setup.giftItems.Count)], Processor.Daily, setup.updateTimeSec);

        if (missing < 1)
            return;
        // Draws from a copy without putting back, so the setup stays intact and a pool of 3 fills
        // at most 3 places.
        for (List<string> pool = [.. setup.items]; missing > 0 && pool.Count > 0; missing--)
        {
            var index = random.Int(0, pool.Count);
            run.Add(pool[index], Processor.Daily, setup.updateTimeSec);
            pool.RemoveAt(index);
        }
    }
}
