/*
 * Runs a battle on shared team lives, which deaths take away. TakeLife changes the scores, and
 * BattleState.CheckMatchPoints then decides what they mean: one team out starts the last chance,
 * both out ends it and begins the blood battle. The match ends when either the match timer or the
 * comeback timer runs out, and GetResult compares the scores. Scores changed from outside need a
 * call to CheckMatchPoints, which reaches the battle state through an internal event.
 */
using MiniFsm;

namespace Game.Match;

/// <summary>
/// The team-fight mode: every death costs its team a life. A team that has none left gets a few seconds to take the other team's last lives
/// too. From then on each of its deaths gives the other team a life.
/// </summary>
public class ManagerControllerMatchTeamFight(ManagerNetworkModelsMatchTeamFight models)
    : ManagerControllerSimpleMatch<ModelMatchTeamFight>(models.Model)
{
    [Inject]
    readonly IDefinitionHolder _definitionHolder = null!;

    /// <summary>
    /// The battle state listens to this event only once it is entered, so a request made earlier
    /// has no effect. CustomEnter checks the scores itself for that reason.
    /// </summary>
    readonly GameEvent<GameEventArgs> _onReceiveRequestCheckMatchPoints = new();
    DefinitionMatchTeamFight _definition = null!;

    bool FirstIsOut => Model.TeamFirstHealth.Value == 0;

    bool SecondIsOut => Model.TeamSecondHealth.Value == 0;

    public override void Initialize()
    {
        _definition = _definitionHolder.GetNeeded<DefinitionMatchTeamFight>(this, "match");
        Model.DefinitionID = _definition.DefinitionId;
        Model.TeamFirstHealth.Value = Model.TeamSecondHealth.Value = _definition.teamHealthPoints;
        base.Initialize();
    }

    /// <summary>Re-evaluates the end condition after the team scores were changed from outside.</summary>
    public void CheckMatchPoints() => _onReceiveRequestCheckMatchPoints.Dispatch(this, GameEventArgs.Empty);

    protected override void RegisterStates(Fsm fsm)
    {
        fsm.RegisterState(MatchState.Prepare, ExecutePrepareState);
        fsm.RegisterState(MatchState.Battle, new BattleState(this));
    }

    protected override (bool IsDraw, TeamNumber Winner) GetResult() => Compare(Model.TeamFirstHealth.Value, Model.TeamSecondHealth.Value);

    void TakeLife(GameEventDieCharacterArgs death)
    {
        // The event carries only the victim's id, so the team comes from the character's model. A
        // victim of neither team changes no score.
        if (!ManagerCharactersModels.Models.TryGetValue(death.Target, out var character))
            LoggerMatch.LogError($"{GetType().Name}. Not found character id: {death.Target}");
        else if (character.Team.Value == TeamNumber.First)
            TakeLife(Model.TeamFirstHealth, Model.TeamSecondHealth);
        else if (character.Team.Value == TeamNumber.Second)
            TakeLife(Model.TeamSecondHealth, Model.TeamFirstHealth);
    }

    void TakeLife(NotifierProperty<ushort> own, NotifierProperty<ushort> others)
    {
        // With the first team at 0 and the second at 3, a death in the first team makes it 0 to 4,
        // and one in the second makes it 0 to 2. The other team's score never rises above the
        // starting lives.
        if (own.Value > 0)
            own.Value--;
        else
            others.Value = (ushort)Math.Min(_definition.teamHealthPoints, others.Value + 1);
    }

    sealed class BattleState(ManagerControllerMatchTeamFight match) : FsmContextedBaseState<ManagerControllerMatchTeamFight>(match)
    {
        readonly CoroutineSystemWaitForSeconds _second = new(1);
        /// <summary>
        /// Not null exactly while the comeback countdown runs, which keeps CheckMatchPoints from
        /// starting a second one.
        /// </summary>
        ICoroutineProcessor? _lastChance;

        ModelMatchTeamFight Model => Context.Model;

        protected override void CustomEnter()
        {
            Model.State.Value = MatchState.Battle;
            Model.Timer.Value = Context._definition.matchTimeSeconds;
            // CheckMatchPoints sets this flag only when a last chance ends, so a battle that
            // begins with both teams at 0 needs it set here.
            Model.BloodBattle.Value = Context.FirstIsOut && Context.SecondIsOut;
            SubscribeAggregator.ListenEvent(
                Context.GlobalGameData.BattleEvents.OnCharacterDie,
                (_, death) =>
                {
                    // The life must be taken first, since the check works on the new scores.
                    Context.TakeLife(death);
                    CheckMatchPoints();
                }
            );
            SubscribeAggregator.ListenEvent(Context._onReceiveRequestCheckMatchPoints, (_, _) => CheckMatchPoints());
            CheckMatchPoints();
        }

        protected override IEnumerator CustomExecute() =>
            Context.CountDown(() =>
            {
                if (Model.Timer.Value == 0)
                    ChangeState(MatchState.EndBattle);
            });

        /// <summary>
        /// The countdown is registered with the match's aggregator and not run by this state. Left
        /// running, it could call ChangeState after the battle is over.
        /// </summary>
        protected override void CustomExit() => EndLastChance();

        void CheckMatchPoints()
        {
            // This also applies in the blood battle. At 0 to 0, a death in the first team makes it
            // 0 to 1, which starts a new last chance; if the second team then loses that life, the
            // countdown is stopped again.
            if (_lastChance is null && Context.FirstIsOut != Context.SecondIsOut)
            {
                Model.LastChance.Value = true;
                // The model holds a byte, so a longer setting such as 300 is cut to 255 before the
                // cast.
                Model.ComebackTimer.Value = (byte)Math.Min(Context._definition.comebackTimer, byte.MaxValue);
                _lastChance = Context.ProcessAggregator.RegisterIEnumerateProcessor(RunOut());
            }
            else if (_lastChance is not null && Context.FirstIsOut && Context.SecondIsOut)
            {
                EndLastChance();
                Model.BloodBattle.Value = true;
            }
        }

        IEnumerator RunOut()
        {
            do
            {
                yield return _second;
                // Subtracts nothing at 0, where a byte would wrap round to 255. A comeback time of
                // 0 therefore still gives one second, because the wait comes first.
                Model.ComebackTimer.Value -= (byte)(Model.ComebackTimer.Value > 0 ? 1 : 0);
            } while (Model.ComebackTimer.Value > 0);
            ChangeState(MatchState.EndBattle);
        }

        void EndLastChance()
        {
            if (_lastChance is not null)
                Context.ProcessAggregator.UnregisterIEnumerateProcessor(_lastChance);
            _lastChance = null;
            Model.LastChance.Value = false;
        }
    }
}
