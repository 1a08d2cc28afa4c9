/*
 * Carries a team match from waiting to the battle and out of it. WaitForBattle polls the model in
 * Prepare; once the battle runs, it changes to the battle state if the player's character is
 * known, or to the start button's state if his role has none. MatchBattleState opens the screen
 * through StartPlay on entry and closes it through StopPlay on exit. Derived classes supply the
 * screen and the key of the mode's name.
 */
using MiniFsm;

namespace Game.Match;

/// <summary>A match of two teams, which the player enters with the start button.</summary>
public abstract class ManagerClientTeamsMatch<TModel, TScreenModel>(TModel model) : ManagerClientSimpleMatch<TModel>(model)
    where TModel : ModelMatchSimple
    where TScreenModel : GuiModelModeScreen, new()
{
    public const string MATCH_SELECT_CHARACTER_STATE = "selectCharacter";

    [Inject]
    readonly ManagerClientKillingBoard _killingBoard = null!;

    readonly OwnedDialog<GuiControllerBeginBattleScreen> _beginScreen = new();
    GuiControllerTeamsScreen<TScreenModel>? _battleScreen;

    [Inject]
    protected IDefinitionHolder Definitions { get; set; } = null!;

    /// <summary>The text key of the mode's name.</summary>
    protected abstract string ModeKey { get; }

    protected abstract GuiControllerTeamsScreen<TScreenModel> CreateBattleScreen(TeamNumber myTeam);

    protected override void RegisterStates(Fsm fsm)
    {
        fsm.RegisterState(MatchState.Prepare, state => WaitForBattle(state, offersStart: true));
        // The same wait with the begin screen open for as long as the state lasts. It offers no
        // start, or it would keep changing to itself.
        fsm.RegisterState(
            MATCH_SELECT_CHARACTER_STATE,
            state => WaitForBattle(state, offersStart: false),
            OpenBeginScreen,
            _beginScreen.Close
        );
        fsm.RegisterState(MatchState.Battle, new MatchBattleState(this));
    }

    /// <summary>
    /// Runs on leaving the battle state, on entering the end state and on disposal, so possibly
    /// without any battle before it. Resetting the field means that a screen is closed only once.
    /// </summary>
    protected override void StopPlay()
    {
        base.StopPlay();
        _killingBoard.StopShowKillings();
        _battleScreen?.Close();
        _battleScreen = null;
    }

    IEnumerator WaitForBattle(FsmSimpleState state, bool offersStart)
    {
        while (true)
        {
            // A role that has a character whose view is not found yet matches none of these cases
            // during the battle. It goes on waiting, so the start button is not offered to a
            // player who already has a character.
            if (Model.State.Value == MatchState.EndBattle)
                state.ChangeState(MatchState.EndBattle);
            else if (Model.State.Value == MatchState.Battle && MyCharacter is not null)
                state.ChangeState(MatchState.Battle);
            else if (Model.State.Value == MatchState.Battle && !HasCharacter && offersStart)
                state.ChangeState(MATCH_SELECT_CHARACTER_STATE);
            yield return null;
        }
    }

    void OpenBeginScreen()
    {
        var screen = _beginScreen.Open(GuiManager, GUIMap.ViewBeginBattleScreen, ShowDialogOptions.DefaultScreenOption);
        screen.SetMode(ModeKey);
        _beginScreen.Subscriptions.ListenEvent(screen.OnStartBattle, (_, _) => PlayerInput.SendStartBattle());
        GlobalGameData.OnShowStartBattleScreen.Value = GameEventArgs.Empty;
    }

    void StartPlay()
    {
        // Not null, because WaitForBattle checks MyCharacter before it changes to the battle
        // state.
        var character = MyCharacter!.Model;
        _battleScreen = CreateBattleScreen(character.Team.Value);
        _battleScreen.SetNick(Nick);
        _battleScreen.SetCharacter(character);
        RoleInitializer.TryInit();

        // The board writes into the models of the new screen, so the screen must exist by now. It
        // also gets the player's ID and team before it starts to show killings.
        _killingBoard.SetKillingBoardModel(
            _battleScreen.ViewModel.KillingBoardModel,
            _battleScreen.ViewModel.KillingBoardBelowCrosshairModel
        );
        _killingBoard.SetMyCharacter(character.ID);
        _killingBoard.SetMyTeam(character.Team.Value);
        _killingBoard.ShowKillings();
    }

    sealed class MatchBattleState(ManagerClientTeamsMatch<TModel, TScreenModel> match) : FsmBaseState
    {
        /// <summary>
        /// Nothing to poll: the end of the match arrives through the subscription made on entry.
        /// </summary>
        protected override IEnumerator? CustomExecute() => null;

        protected override void CustomEnter()
        {
            // First, so that the player reaches the end of the match even if a screen fails to open.
            SubscribeAggregator.ListenEvent(match.Model.State, HandleChangeState);
            match.StartPlay();
        }

        protected override void CustomExit() => match.StopPlay();

        void HandleChangeState(object sender, GenericEventArg<MatchState> state)
        {
            if (state.Value == MatchState.EndBattle)
                ChangeState(MatchState.EndBattle);
        }
    }
}
