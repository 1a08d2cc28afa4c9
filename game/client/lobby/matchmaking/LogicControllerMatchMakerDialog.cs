/*
 * Runs the search for a match as a state machine over the master's events. CustomInit opens the
 * dialog, prepares the join settings and launches the join state, or the lost-connection state if
 * there is no link. Each state subscribes through _stateSubscriber, which ExitState empties, so an
 * event is handled by the current state alone. The outcome leaves through OnMatchFound or
 * OnMatchMakingCanceled. _isQueued records whether a leave message is still owed to the master,
 * and CustomUninit sends it if so.
 */
using MiniFsm;

namespace Client;

/// <summary>Keeps the player in the master's queue until a match is found or the player cancels. It outlasts a short loss of the master.</summary>
public class LogicControllerMatchMakerDialog(
    IDefinitionHolder definitions,
    GUIManager guiManager,
    ManagerClientLadder ladder,
    ModelLadderClient modelLadder,
    ManagerClientSelectRegions regions,
    IModelPlayerState player,
    ManagerLocalization texts,
    IAnalyticsManager analytics,
    World world
) : LogicControllerBase
{
    /// <summary>
    /// How long the leave state waits for the master's answer before it cancels without one.
    /// </summary>
    const double LeaveSeconds = 0.5;
    const double LostConnectSeconds = 8;

    readonly LogicControllerErrorDialog _errorDialog = new(guiManager, definitions, texts);
    /// <summary>
    /// Holds the current state's subscriptions. Those in the inherited SubscribeAggregator stay
    /// across changes of state.
    /// </summary>
    readonly SubscribeAggregator _stateSubscriber = new();
    GuiControllerMatchMakerDialog? _dialog;
    Fsm _fsm = null!;
    /// <summary>
    /// Counts the steps of CountSeconds over the whole search and is not reset between states: if
    /// the join state stopped at 12, the lost-connection state goes on with 13.
    /// </summary>
    int _waitingTime;
    bool _isQueued;

    enum States
    {
        StateJoin = 0,
        StateLeave = 1,
        StateLostConnect = 2,
        StateRefused = 3,
    }

    public GameEvent<GameEventArgs> OnMatchFound { get; } = new();
    public GameEvent<GameEventArgs> OnMatchMakingCanceled { get; } = new();

    /// <summary>
    /// The limit itself is exclusive: with newbieLadderMatchCount at 5, players with 0 to 4 matches
    /// are newbies and one with 5 is a shooter.
    /// </summary>
    public TypePlayers CalculateTypePlayer() =>
        player.PlayerState.statistic.matchCount < ((DefinitionNewbie)definitions[nameof(DefinitionNewbie)]).newbieLadderMatchCount
            ? TypePlayers.newbies
            : TypePlayers.shooter;

    protected override void CustomInit()
    {
        _waitingTime = 0;
        regions.IsPlayerSearching = true;
        _dialog = guiManager.CreateDialog<GuiControllerMatchMakerDialog>(
            GUIMap.ViewMatchMakerDialog,
            ShowDialogOptions.DefaultDialogOption
        );
        // The dialog is null after a refusal or CustomUninit has closed it, hence the null check.
        SubscribeAggregator.ListenEvent(
            ladder.OnGameFound,
            (_, _) => _dialog?.SetTimerText(texts.GetTranslate("key_matchMakerDialog_battleStarting"))
        );
        SubscribeAggregator.ListenEvent(ladder.IntentConnectToGame, HandleIntentConnectToGame);
        // Has to be set before the launch, because EnterJoin sends it.
        modelLadder.LadderSettings = $"{CalculateTypePlayer()}";
        _fsm = ProcessAggregator!.GetFsm();
        // With this deadline the count has no end of its own and runs until the state is left.
        _fsm.RegisterState(States.StateJoin, _ => CountSeconds(double.MaxValue), EnterJoin, ExitState);
        _fsm.RegisterState(States.StateLeave, _ => WaitForLeave(), EnterLeave, ExitState);
        _fsm.RegisterState(States.StateLostConnect, _ => WaitForRecovery(), EnterLostConnect, ExitState);
        _fsm.RegisterState(States.StateRefused, null, EnterRefused, ExitState);
        _fsm.Launch(ladder.IsConnected ? States.StateJoin : States.StateLostConnect);
    }

    protected override void CustomUninit()
    {
        regions.IsPlayerSearching = false;
        // Sends a leave message if the player still stands in the queue. After a found match
        // _isQueued is already false and nothing is sent.
        LeaveQueue();
        CloseDialog();
        _errorDialog.Dispose();
    }

    void HandleIntentConnectToGame(object sender, GenericEventArg<GameInfo> args)
    {
        // Cleared before the dispatch: a listener may dispose this controller in answer, and
        // LeaveQueue would then take the player out of the queue after his match was found.
        _isQueued = false;
        analytics.Send("MM_Invited", ("map_name", args.Value.mapName), ("match_type", args.Value.matchType));
        OnMatchFound.Dispatch(this, GameEventArgs.Empty);
        modelLadder.LadderSettings = $"{CalculateTypePlayer()}";
    }

    void EnterJoin()
    {
        _stateSubscriber.ListenEvent(ladder.OnDisconnect, (_, _) => _fsm.LaunchState(States.StateLostConnect));
        // The link may be back before the session, and until then the master drops the request.
        _stateSubscriber.ListenEvent(ladder.OnSessionRecovery, (_, _) => JoinAgain());
        // The master matches a player in the first region of his request alone.
        var region = regions.PreferredRegions[0];
        // The region is captured when the state is entered, so an update that leaves the first
        // region as it was does not cost the player his place.
        _stateSubscriber.ListenEvent(
            regions.OnUpdateRegions,
            (_, _) =>
            {
                if (regions.PreferredRegions[0] != region)
                    JoinAgain();
            }
        );
        _stateSubscriber.ListenEvent(ladder.OnLadderJoinResponse, HandleJoinResponse);
        _stateSubscriber.ListenEvent(_dialog!.IntentCancel, (_, _) => _fsm.LaunchState(States.StateLeave));
        ladder.SendLadderJoinMessage(modelLadder.LadderSettings, regions.PreferredRegions);
        _isQueued = true;
        _dialog.SetStatus(texts.GetTranslate("key_matchMakerDialog_joinStart"));
    }

    /// <summary>The master refuses a player who stands in the queue already, so he leaves it first.</summary>
    void JoinAgain()
    {
        LeaveQueue();
        // Launching the same state again lets ExitState drop the old subscriptions and EnterJoin
        // send a new request with the present first region.
        _fsm.LaunchState(States.StateJoin);
    }

    void HandleJoinResponse(object sender, MessageLadder answer)
    {
        analytics.Send("MM_Join");
        if (string.IsNullOrEmpty(answer.error))
            _dialog!.SetStatus(texts.GetTranslate("key_matchMakerDialog_joinDone"));
        else
            _fsm.LaunchState(States.StateRefused);
    }

    /// <summary>The master may refuse a player because he stands in the queue already, so he is taken out of it.</summary>
    void EnterRefused()
    {
        LeaveQueue();
        // The dialog is not needed again: the error's action is the one event this state listens
        // to, and it cancels the search.
        CloseDialog();
        _errorDialog.Open(TypeErrorMessage.Ladder);
        _stateSubscriber.ListenEvent(_errorDialog.IntentAction, (_, _) => Cancel());
    }

    void EnterLeave()
    {
        LeaveQueue();
        _stateSubscriber.ListenEvent(ladder.OnLadderLeaveResponse, (_, _) => Cancel());
    }

    IEnumerator WaitForLeave()
    {
        // The fallback for a missing answer. If the master replies sooner, the subscription from
        // EnterLeave cancels.
        yield return new CoroutineSystemWaitForSeconds(LeaveSeconds);
        Cancel();
        analytics.Send("MM_Canceled");
    }

    void EnterLostConnect()
    {
        // The master takes a player whose connection is lost out of the queue.
        _isQueued = false;
        _dialog!.SetStatus(texts.GetTranslate("key_matchMakerDialog_lostConnect"));
        _stateSubscriber.ListenEvent(ladder.OnSessionRecovery, (_, _) => _fsm.LaunchState(States.StateJoin));
        _stateSubscriber.ListenEvent(_dialog.IntentCancel, (_, _) => Cancel());
        analytics.Send("MM_Lost");
    }

    /// <summary>
    /// Counts on for eight seconds and then opens the error. The subscriptions from
    /// EnterLostConnect remain, so a session that recovers even later still leads back to the join
    /// state, and ExitState closes the error.
    /// </summary>
    IEnumerator WaitForRecovery()
    {
        yield return CountSeconds(world.RealTime + LostConnectSeconds);
        _errorDialog.Open(TypeErrorMessage.JoinTimeoutLimited);
        _stateSubscriber.ListenEvent(_errorDialog.IntentAction, (_, _) => Cancel());
    }

    IEnumerator CountSeconds(double deadline)
    {
        // The deadline is checked once per step. With eight seconds left, steps fall at about 0, 1
        // and so on up to 7.
        while (world.RealTime < deadline)
        {
            _dialog!.SetTimerText(texts.GetTranslate("key_matchMakerDialog_secTime", ++_waitingTime));
            yield return new CoroutineSystemWaitForSeconds(1);
        }
    }

    void ExitState()
    {
        _stateSubscriber.Unsubscribe();
        _errorDialog.Close();
    }

    void LeaveQueue()
    {
        if (_isQueued)
            ladder.SendLadderLeaveMessage();
        _isQueued = false;
    }

    void CloseDialog()
    {
        _dialog?.Close();
        _dialog = null;
    }

    void Cancel() => OnMatchMakingCanceled.Dispatch(this, GameEventArgs.Empty);
}
