/*
 * Drives the match through preparation, countdown and battle, each a PhaseState that polls the
 * model's state and changes to the state of that name. A phase shows itself once per visit, when
 * the player's character is known, through StartPlay, which creates the battle screen on first use
 * and hands the same one to later phases. The screen lives until StopPlay, which the base class
 * calls at the end of the battle and on disposal.
 */
using MiniFsm;

namespace Game.Match;

/// <summary>The player has his character from the preparation on, so there is no start button.</summary>
public class ManagerClientMatchZombieEscape(ManagerNetworkModelsMatchZombieEscape models, ManagerPrepareMatchVisualizer prepareVisualizer)
    : ManagerClientSimpleMatch<ModelMatchZombieEscape>(models.Model)
{
    GuiControllerGameScreenZombieEscape? _battleScreen;

    protected override void RegisterStates(Fsm fsm)
    {
        fsm.RegisterState(MatchState.Prepare, new PrepareState(this, prepareVisualizer));
        fsm.RegisterState(MatchState.CountDown, new CountDownState(this));
        fsm.RegisterState(MatchState.Battle, new BattleState(this));
    }

    protected override void StopPlay()
    {
        base.StopPlay();
        _battleScreen?.Close();
        _battleScreen = null;
    }

    /// <summary>The screen and the role stay as they are from one phase to the next.</summary>
    GuiControllerGameScreenZombieEscape StartPlay()
    {
        if (_battleScreen is null)
        {
            _battleScreen = GuiManager.CreateDialog<GuiControllerGameScreenZombieEscape>(
                GUIMap.ViewGameScreenZombieEscape,
                ShowDialogOptions.DefaultScreenOption
            );
            _battleScreen.SetNick(Nick);
        }
        RoleInitializer.TryInit();
        return _battleScreen;
    }

    /// <summary>One phase of the match. It shows itself as soon as the player has a character, and follows the match with or without one.</summary>
    abstract class PhaseState(ManagerClientMatchZombieEscape match, MatchState phase)
        : FsmContextedBaseState<ManagerClientMatchZombieEscape>(match)
    {
        /// <summary>Null while the phase is not shown.</summary>
        protected GuiControllerGameScreenZombieEscape? Screen { get; private set; }

        protected virtual void Show(GuiControllerGameScreenZombieEscape screen) { }

        protected override IEnumerator CustomExecute()
        {
            while (true)
            {
                var state = Context.Model.State.Value;
                // Initialize is no reason to leave, because the player's role can arrive, and
                // Prepare be entered, before the model has moved on. A player who joins during the
                // battle also enters Prepare first; its first pass changes to Battle and shows
                // nothing.
                if (state != phase && state != MatchState.Initialize)
                    ChangeState(state);
                else if (Screen is null && Context.MyCharacter is not null)
                {
                    Screen = Context.StartPlay();
                    Show(Screen);
                }
                yield return null;
            }
        }

        /// <summary>
        /// The state object is reused, so Screen must be null again for the phase to show itself on
        /// another visit. The battle screen itself stays open.
        /// </summary>
        protected override void CustomExit() => Screen = null;
    }

    sealed class PrepareState(ManagerClientMatchZombieEscape match, ManagerPrepareMatchVisualizer visualizer)
        : PhaseState(match, MatchState.Prepare)
    {
        protected override void Show(GuiControllerGameScreenZombieEscape screen) => visualizer.StartVisualize(screen, Context.Model);

        protected override void CustomExit()
        {
            // Also runs when the phase ended before it was shown, so StopVisualize must cope
            // without a StartVisualize before it.
            visualizer.StopVisualize();
            base.CustomExit();
        }
    }

    sealed class CountDownState(ManagerClientMatchZombieEscape match) : PhaseState(match, MatchState.CountDown)
    {
        protected override void Show(GuiControllerGameScreenZombieEscape screen)
        {
            screen.SetActiveCountDownWidget(true);
            SubscribeAggregator.Follow(Context.Model.Timer, seconds => screen.SetCountDownValue(seconds));
        }

        protected override void CustomExit()
        {
            // Must come before the base call, which clears Screen; after it the null check would
            // skip this and leave the countdown on the screen that the battle goes on using.
            Screen?.SetActiveCountDownWidget(false);
            base.CustomExit();
        }
    }

    sealed class BattleState(ManagerClientMatchZombieEscape match) : PhaseState(match, MatchState.Battle)
    {
        /// <summary>
        /// The polling loop ignores Initialize, so a battle that falls back to it would go
        /// unnoticed. This subscription turns that into an exception.
        /// </summary>
        protected override void CustomEnter() => SubscribeAggregator.ListenEvent(Context.Model.State, RefuseRestart);

        void RefuseRestart(object sender, GenericEventArg<MatchState> state)
        {
            if (state.Value == MatchState.Initialize)
                throw new InvalidOperationException($"{this} can't transition to {state.Value} state");
        }
    }
}
