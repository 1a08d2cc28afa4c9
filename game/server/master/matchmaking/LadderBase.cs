using MiniFsm;

namespace MasterServer;

public enum LadderStates
{
    Empty = 0,
    Waiting = 1,
    Launch = 2,
    AddPlayersAndBots = 3,
}

/// <summary>
/// A matchmaker. It waits for players whom its filter accepts, starts a match on a free game server of its region, fills the match
/// and begins again. After an unexpected error it starts over with a new state machine.
/// </summary>
public abstract class LadderBase(Container container) : LogicControllerBase, IErrorHandler
{
    IPlayersFilter _playersFilter = null!;
    List<ModelLadder> _siblings = [];
    ModelLadder? _model;
    Fsm _fsm = null!;

    protected Regions Region { get; private set; }

    public void SetContent(Regions region, IPlayersFilter filter, List<ModelLadder>? siblings = null)
    {
        _siblings = siblings ?? [];
        Region = region;
        _playersFilter = filter;
    }

    public void Process(Exception exception)
    {
        LoggerLadder.LogException(
            $"{Region} Critical exception in LadderPatternMapAndBots FSM. Restart fsm.{LogText.Failure(exception.GetBaseException())}"
        );
        ProcessAggregator!.UnregisterFsm(_fsm);
        LaunchFsm();
    }

    protected override void CustomInit()
    {
        LaunchFsm();
        LoggerLadder.LogDebug($"Launch {Region}");
    }

    protected abstract DefinitionLadder CreateDefinition();

    protected abstract StateFillMatch CreateFillState(Container container, ModelLadder model);

    void LaunchFsm()
    {
        var definition = _siblings.FirstOrDefault()?.Definition ?? CreateDefinition();
        if (_model is not null)
            _siblings.Remove(_model);
        var model = _model = new ModelLadder(definition, Region, _playersFilter, _siblings);
        _siblings.Add(model);
        _fsm = ProcessAggregator!.GetFsm(this);
        _fsm.RegisterState(LadderStates.Empty, container.Make<StateLadderEmpty>(model));
        _fsm.RegisterState(LadderStates.Waiting, container.Make<StateLadderWaiting>(model));
        _fsm.RegisterState(LadderStates.Launch, container.Make<StateLadderLaunch>(model));
        _fsm.RegisterState(LadderStates.AddPlayersAndBots, CreateFillState(container, model));
        _fsm.Launch(LadderStates.Empty);
    }
}
