namespace MasterServer;

/// <summary>Gives each offer once in a player's life, when its start condition holds.</summary>
sealed class ProcessorOffersInstant : IShopCalculator
{
    public void GetRemovedItems(ShopRun run) => run.RemoveStopped(Processor.OffersInstant);

    public void GetAddingItems(ShopRun run)
    {
        var setup = run.GetSetup<ShopSetupOffersInstant>();
        foreach (var id in setup.items)
        {
            if (run.State.shopProcessors.instantOffer.doneOffers.Contains(id) || run.NewDoneOffers.Contains(id) || !run.IsStarted(id))
                continue;
            run.NewDoneOffers.Add(id);
            run.Add(id, Processor.OffersInstant, setup.duration);
        }
    }
}
