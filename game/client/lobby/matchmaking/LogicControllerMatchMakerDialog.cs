using System.Collections;
using App;
using ApplicationSystems;
using ApplicationSystems.DataModels;
using Core.EventSystem;
using Engine;
using EngineCore.Aggregators;
using EngineCore.CoroutineSystem;
using EngineCore.GuiSystem;
using Game.Definitions;
using Game.Match;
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
    const double LeaveSeconds = 0.5;
    const double LostConnectSeconds = 8;

    readonly LogicControllerErrorDialog _errorDialog = new(guiManager, definitions, texts);
    readonly SubscribeAggregator _stateSubscriber = new();
    GuiControllerMatchMakerDialog? _dialog;
    Fsm _fsm = null!;
    int _waitingTime;

    enum States
    {
        StateJoin = 0,
        StateLeave = 1,
        StateLostConnect = 2,
    }

    public GameEvent<GameEventArgs> OnMatchFound { get; } = new();
    public GameEvent<GameEventArgs> OnMatchMakingCanceled { get; } = new();

    public TypePlayers CalculateTypePlayer() =>
        player.PlayerState.statistic.matchCount < ((DefinitionNewbie)definitions[nameof(DefinitionNewbie)]).newbieLadderMatchCount
            ? TypePlayers.newbies
            : TypePlayers.shooter;

    protected override void CustomInit()
    {
        _waitingTime = 0;
        _dialog = guiManager.CreateDialog<GuiControllerMatchMakerDialog, GuiViewMatchMakingDialog, GuiModelMatchMakingDialog>(
            GUIMap.ViewMatchMakerDialog,
            ShowDialogOptions.DefaultDialogOption
        );
        SubscribeAggregator.ListenEvent(
            ladder.OnGameFound,
            (_, _) => _dialog.SetTimerText(texts.GetTranslate("key_matchMakerDialog_battleStarting"))
        );
        SubscribeAggregator.ListenEvent(ladder.IntentConnectToGame, HandleIntentConnectToGame);
        modelLadder.LadderSettings = $"{CalculateTypePlayer()}";
        _fsm = ProcessAggregator!.GetFsm();
        _fsm.RegisterState(States.StateJoin, _ => CountSeconds(double.MaxValue), EnterJoin, ExitState);
        _fsm.RegisterState(States.StateLeave, _ => WaitForLeave(), EnterLeave, ExitState);
        _fsm.RegisterState(States.StateLostConnect, _ => WaitForRecovery(), EnterLostConnect, ExitState);
        _fsm.Launch(ladder.IsConnected ? States.StateJoin : States.StateLostConnect);
    }

    protected override void CustomUninit()
    {
        _dialog?.Close();
        _dialog = null;
        _errorDialog.Dispose();
    }

    void HandleIntentConnectToGame(object sender, GenericEventArg<GameInfo> args)
    {
        analytics.Send("MM_Invited", ("map_name", args.Value.mapName), ("match_type", args.Value.matchType));
        OnMatchFound.Dispatch(this, GameEventArgs.Empty);
        modelLadder.LadderSettings = $"{CalculateTypePlayer()}";
    }

    void EnterJoin()
    {
        _stateSubscriber.ListenEvent(ladder.OnDisconnect, (_, _) => _fsm.LaunchState(States.StateLostConnect));
        _stateSubscriber.ListenEvent(ladder.OnLadderJoinResponse, HandleJoinResponse);
        _stateSubscriber.ListenEvent(_dialog!.IntentCancel, (_, _) => _fsm.LaunchState(States.StateLeave));
        ladder.SendLadderJoinMessage(modelLadder.LadderSettings, regions.PreferredRegions);
        _dialog.SetStatus(texts.GetTranslate("key_matchMakerDialog_joinStart"));
    }

    void HandleJoinResponse(object sender, MessageLadder answer)
    {
        _dialog!.SetStatus(string.IsNullOrEmpty(answer.error) ? texts.GetTranslate("key_matchMakerDialog_joinDone") : answer.error);
        analytics.Send("MM_Join");
    }

    void EnterLeave()
    {
        ladder.SendLadderLeaveMessage();
        _stateSubscriber.ListenEvent(ladder.OnLadderLeaveResponse, (_, _) => Cancel());
    }

    IEnumerator WaitForLeave()
    {
        yield return new CoroutineSystemWaitForSeconds(LeaveSeconds);
        Cancel();
        analytics.Send("MM_Canceled");
    }

    void EnterLostConnect()
    {
        _dialog!.SetStatus(texts.GetTranslate("key_matchMakerDialog_lostConnect"));
        _stateSubscriber.ListenEvent(ladder.OnSessionRecovery, (_, _) => _fsm.LaunchState(States.StateJoin));
        _stateSubscriber.ListenEvent(_dialog.IntentCancel, (_, _) => Cancel());
        analytics.Send("MM_Lost");
    }

    IEnumerator WaitForRecovery()
    {
        yield return CountSeconds(world.RealTime + LostConnectSeconds);
        _errorDialog.Open(TypeErrorMessage.JoinTimeoutLimited);
        _stateSubscriber.ListenEvent(_errorDialog.IntentAction, (_, _) => Cancel());
    }

    IEnumerator CountSeconds(double deadline)
    {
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

    void Cancel() => OnMatchMakingCanceled.Dispatch(this, GameEventArgs.Empty);
}
