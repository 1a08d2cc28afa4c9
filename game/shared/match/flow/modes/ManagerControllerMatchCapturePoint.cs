/*
 * Runs a battle in which two team scores fall according to who owns the capture points. Initialize
 * loads the match definition, fills both scores and creates a controller for each point, keeping
 * the point models in _capturePoints. In the battle state, the countdown callback reads the owners
 * from these models, lowers both scores and then checks whether the match is over. GetResult
 * compares the scores that remain.
 */
using MiniFsm;

namespace Game.Match;

/// <summary>The capture-point mode: each second, the points that a team holds drain the other team's score. A team at 0 loses.</summary>
public class ManagerControllerMatchCapturePoint(ManagerNetworkModelsMatchCapturePoint models)
    : ManagerControllerSimpleMatch<ModelMatchCapturePoint>(models.Model)
{
    [Inject]
    readonly IDefinitionHolder _definitionHolder = null!;

    [Inject]
    readonly ManagerControllerCapturePoints _managerControllerCapturePoints = null!;

    readonly List<ModelCapturePoint> _capturePoints = [];
    DefinitionMatchCapturePoint _definition = null!;

    public override void Initialize()
    {
        _definition = _definitionHolder.GetNeeded<DefinitionMatchCapturePoint>(this, "match");
        Model.DefinitionID = _definition.DefinitionId;
        Model.TeamFirstHealth.Value = Model.TeamSecondHealth.Value = _definition.teamHealthPoints;
        foreach (var point in _definition.capturePoints)
            _capturePoints.Add(_managerControllerCapturePoints.CreateNetworkController(point.DefinitionId).Model);
        base.Initialize();
    }

    protected override void RegisterStates(Fsm fsm)
    {
        fsm.RegisterState(MatchState.Prepare, ExecutePrepareState);
        fsm.RegisterState(MatchState.Battle, ExecuteBattleState);
    }

    protected override (bool IsDraw, TeamNumber Winner) GetResult() => Compare(Model.TeamFirstHealth.Value, Model.TeamSecondHealth.Value);

    IEnumerator ExecuteBattleState(FsmSimpleState state)
    {
        Model.State.Value = MatchState.Battle;
        Model.Timer.Value = _definition.matchTimeSeconds;
        return CountDown(() =>
        {
            // Damage comes before the check, so the last second still counts. Both teams are
            // drained first, so both can reach 0 in the same second.
            DoTakeDamageTeam();
            if (Model.TeamFirstHealth.Value == 0 || Model.TeamSecondHealth.Value == 0 || Model.Timer.Value == 0)
                state.ChangeState(MatchState.EndBattle);
        });
    }

    void DoTakeDamageTeam()
    {
        Model.TeamFirstHealth.Value = TakeDamage(Model.TeamFirstHealth.Value, TeamNumber.Second);
        Model.TeamSecondHealth.Value = TakeDamage(Model.TeamSecondHealth.Value, TeamNumber.First);
    }

    /// <summary>
    /// MathF.Round takes halves to the even number, so 2.5 costs 2 points and 3.5 costs 4. The
    /// clamp comes before the cast: 3 health minus 4 gives 0, where a negative value would not fit
    /// a ushort.
    /// </summary>
    ushort TakeDamage(ushort health, TeamNumber from) =>
        (ushort)Math.Clamp(health - MathF.Round(CalcDamageTeam(from)), 0, _definition.teamHealthPoints);

    /// <summary>The damage per second that a team's points deal.</summary>
    float CalcDamageTeam(TeamNumber team)
    {
        var damage = 0f;
        // Each further point is worth the previous one times the modifier. With 2 damage per point
        // and a modifier of 1.5, three points deal 2 + 3 + 4.5 = 9.5, which TakeDamage rounds to
        // 10.
        var ofNextPoint = _definition.damagePerPoint;
        foreach (var point in _capturePoints)
        {
            if (point.TeamOwner.Value != team)
                continue;
            damage += ofNextPoint;
            ofNextPoint *= _definition.modifierPerPoint;
        }
        return damage;
    }
}
