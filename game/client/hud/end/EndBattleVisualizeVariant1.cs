/*
 * Chains the three closing steps into a state machine: result, best players, post-combat screen.
 * Start builds the steps and connects their events to state changes; the left button of the last
 * step leads back to the best players, and its right button raises OnCompleted. Start throws if
 * called again before Stop, which also detaches the events.
 */
using MiniFsm;

namespace Game.Match;

/// <summary>The result, the best players, and the post-combat screen, from which the player can go back one step.</summary>
public class EndBattleVisualizeVariant1(IProcessAggregator processAggregator, Container container)
{
    const string STATE_MATCH_RESULT = "stateMatchResult";
    const string STATE_TOP_PLAYERS = "stateTopPlayerst";
    const string STATE_TEAM_STATS = "stateTeamStats";

    readonly SubscribeAggregator _subscriber = new();
    Fsm? _fsm;

    public GameEvent<GameEventArgs> OnCompleted { get; } = new();

    public void Start(EndBattleClientContextSimple context)
    {
        if (_fsm is not null)
            throw new InvalidOperationException($"{this}. Already started");
        var fsm = _fsm = processAggregator.GetFsm();
        // The steps are made from a container of their own, layered on the given one, so the
        // context of this battle is handed only to them.
        var ofSteps = new Container(container);
        ofSteps.Given(context);
        var result = ofSteps.Make<EndBattleStepShowMatchResult>();
        var bestPlayers = ofSteps.Make<EndBattleStepShowBestPlayers>();
        var postCombat = ofSteps.Make<EndBattleStepScreenPostCombatOLD>();
        // The transitions are connected before the launch, so a step that finishes at once is
        // still heard.
        _subscriber.ListenEvent(result.OnCompleted, (_, _) => fsm.LaunchState(STATE_TOP_PLAYERS));
        _subscriber.ListenEvent(bestPlayers.OnClickRightButton, (_, _) => fsm.LaunchState(STATE_TEAM_STATS));
        _subscriber.ListenEvent(postCombat.OnClickLeft, (_, _) => fsm.LaunchState(STATE_TOP_PLAYERS));
        _subscriber.Redispatch(postCombat.OnClickRight, OnCompleted);
        fsm.RegisterState(STATE_MATCH_RESULT, result);
        fsm.RegisterState(STATE_TOP_PLAYERS, bestPlayers);
        fsm.RegisterState(STATE_TEAM_STATS, postCombat);
        fsm.Launch(STATE_MATCH_RESULT);
    }

    public void Stop()
    {
        // Detached first, so that nothing the steps raise while being shut down can launch another
        // state or report completion.
        _subscriber.Unsubscribe();
        _fsm = null;
        processAggregator.Uninit();
    }
}
