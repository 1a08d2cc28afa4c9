namespace MasterServer;

/// <summary>One calculation for one player. It collects all changes, so a run that fails leaves the player's state as it was.</summary>
sealed class ShopRun(ModelPlayerState state, IUnixDateTime clock, IDefinitionHolder definitions)
{
    readonly CheckerContext _checkContext = new(state, clock, definitions);

    public ModelPlayerState State { get; } = state;
    public long Now { get; } = clock.UtcNow;
    public List<ModelShopItem> Removed { get; } = [];
    public List<ModelShopItem> Added { get; } = [];

    public List<string> NewDoneOffers { get; } = [];
    public long LastCalculateTime { get; set; } = state.shopProcessors.simpleOffer.lastCalculateTime;
    public long PauseEndTime { get; set; } = state.shopProcessors.crazyOffer.pauseEndTime;

    public T GetSetup<T>() =>
        definitions.TryGetDataTypedComponent<T>(DefinitionConst.definitionShopNew, out var setup)
            ? setup
            : throw new ExceptionDefinition($"{DefinitionConst.definitionShopNew} has no {typeof(T).Name}.");

    /// <summary>
    /// True for a time that should lie in the past but was stored while the master's clock was ahead by more than an hour. What depends on it
    /// begins anew, or nothing new would come until the date that the clock showed.
    /// </summary>
    public bool IsInFuture(long time) => time > Now + 3600;

    public void Add(string id, Processor processor, long duration) =>
        Added.Add(
            new()
            {
                id = id,
                processor = processor,
                createdTime = Now,
                endTime = Now + duration,
            }
        );

    public bool IsStarted(string offerId) => Holds(offerId, static rules => rules.start);

    /// <summary>Removes the processor's items whose stop condition holds.</summary>
    public void RemoveStopped(Processor processor)
    {
        foreach (var item in State.shopItems)
            if (item.processor == processor && Holds(item.id, static rules => rules.stop))
                Removed.Add(item);
    }

    public void CommitBookkeeping()
    {
        var doneOffers = State.shopProcessors.instantOffer.doneOffers;
        // A one-time offer that is taken back is due again.
        doneOffers.RemoveAll(id => Removed.Exists(item => item.id == id && IsInFuture(item.createdTime)));
        doneOffers.AddRange(NewDoneOffers);
        State.shopProcessors.simpleOffer.lastCalculateTime = LastCalculateTime;
        State.shopProcessors.crazyOffer.pauseEndTime = PauseEndTime;
    }

    /// <summary>A broken condition is false, so that it cannot hold back the player's other offers.</summary>
    bool Holds(string offerId, Func<RulesStartStop, IChecker?> select)
    {
        if (!definitions.TryGetDataTypedComponent<RulesStartStop>(offerId, out var rules))
            return false;
        try
        {
            _checkContext.OfferId = offerId;
            return (select(rules) ?? throw new ExceptionDefinition("A condition is missing.")).CheckTrigger(_checkContext);
        }
        catch (Exception exception)
        {
            LoggerOffers.LogError($"The rules of {offerId} are skipped: {exception.Message}");
            return false;
        }
    }
}
