namespace MasterServer;

/// <summary>
/// A matchmaker for the queued players whom its filter accepts. It starts matches side by side on free game servers of its region, and each
/// match fills itself from the queue.
/// </summary>
public abstract class LadderBase(Container container) : LogicControllerBase
{
    const double RetrySeconds = 1;

    [Inject]
    readonly ModelMasterServer _master = null!;

    [Inject]
    readonly World _world = null!;

    /// <summary>Those that start or have places left.</summary>
    readonly List<LadderMatch> _openMatches = [];

    DefinitionLadder _definition = null!;
    IPlayersFilter _playersFilter = null!;
    Regions _region;

    public void SetContent(Regions region, IPlayersFilter filter)
    {
        _region = region;
        _playersFilter = filter;
    }

    protected override void CustomInit()
    {
        _definition = CreateDefinition();
        ProcessAggregator!.RegisterIEnumerateProcessor(StartMatches());
        LoggerLadder.LogDebug($"Launch {_region}");
    }

    protected override void CustomUninit()
    {
        _openMatches.ForEach(match => match.Close());
        _openMatches.Clear();
    }

    protected abstract DefinitionLadder CreateDefinition();

    protected abstract LadderMatch CreateMatch(
        Container container,
        DefinitionLadder definition,
        IPlayersFilter filter,
        ModelPeerGame server
    );

    /// <summary>Starts at most one match in a frame, so that hundreds of players are not all sent into theirs in the same one.</summary>
    IEnumerator StartMatches()
    {
        while (true)
            yield return TryStartDueMatch() ? null : new CoroutineSystemWaitForSeconds(RetrySeconds);
    }

    /// <summary>False if it should be tried again later. An unexpected error must not end the matchmaking.</summary>
    bool TryStartDueMatch()
    {
        try
        {
            _openMatches.RemoveAll(match => match.IsClosed);
            if (!IsMatchDue())
                return true;
            if (_master.GetFreePeer(_region) is not { } server)
                return false;
            var match = CreateMatch(container, _definition, _playersFilter, server);
            _openMatches.Add(match);
            match.Start();
            return true;
        }
        catch (Exception exception)
        {
            LoggerLadder.LogException(
                $"{_region} Critical exception in {GetType().Name}. It goes on in {RetrySeconds} s.{LogText.Failure(exception.GetBaseException())}"
            );
            return false;
        }
    }

    /// <summary>
    /// Whether another match should start for those who find no place in the open ones: they fill it, or the first of them has waited long
    /// enough for company.
    /// </summary>
    bool IsMatchDue()
    {
        var unserved = _master.GetForSetting(_playersFilter).Skip(_openMatches.Sum(match => match.FreePlaces)).ToList();
        return unserved.Count >= _definition.MaxPlayersCount
            || unserved.Count > 0 && _world.GameTime > unserved[0].AddQueueTime + _definition.CreateGameDelay;
    }
}
