/*
 * Runs one capture point as a two-state machine fed by a periodic head count. CountCharacters
 * refreshes the list of living characters every half second, and both states read that list on
 * their own updates, so they may act on slightly old data. StateCaptured waits until FindAttacker
 * names a team, stores it in TeamCaptured and hands over to StateCaptureInProcess, which moves
 * PointsProgress up or down. Full progress changes the owner, empty progress leaves it as it was,
 * and both lead back to StateCaptured, which resets the progress.
 */
using MiniFsm;

namespace Game.Match;

/// <summary>A capture point. It belongs to the team that last stood on it uncontested for long enough.</summary>
public class ControllerCapturePoint : ControllerMapObject<ModelCapturePoint, DefinitionCapturePoint>
{
    public const string STATE_CAPTURED = "stateCaptured";
    public const string STATE_CAPTURE_IN_PROCESS = "stateCaptureInProcess";

    const double SECONDS_BETWEEN_COUNTS = 0.5;

    [Inject]
    readonly ManagerGameStatistic _gameStatistic = null!;

    [Inject]
    readonly ManagerNetworkModelsCharacters _managerModelsCharacters = null!;

    /// <summary>
    /// Rebuilt as a whole at each count, so a character in it may have died or left since.
    /// </summary>
    readonly List<ModelCharacter> _charactersOnPoint = [];

    /// <summary>The capture progress from 0 to 1. The model's byte is too coarse to accumulate.</summary>
    public float PointsProgress
    {
        get;
        private set
        {
            field = Math.Clamp(value, 0, 1);
            // Rounding brings the byte to 255 slightly before the progress reaches 1: 0.999 gives
            // 254.7, which is stored as 255.
            Model.Points.Value = (byte)MathF.Round(byte.MaxValue * field);
        }
    }

    bool IsContest => Count(TeamNumber.First) > 0 && Count(TeamNumber.Second) > 0;

    /// <summary>Returns the owning team, or none while a capture is under way.</summary>
    public TeamNumber GetCapturedTeam() => Model.State.Value == StateCapturePoint.Captured ? Model.TeamOwner.Value : TeamNumber.Default;

    protected override void CustomInit()
    {
        base.CustomInit();
        Root.Set(Definition.Place!.Position, Definition.Place.Rotation);
        SubscribeAggregator.ListenEvent(
            Model.TeamOwner,
            (_, team) => LoggerMatch.LogDebug($"Capture point id: {ID} captured team: {team.Value}")
        );
        var fsm = ProcessAggregator.GetFsm();
        fsm.RegisterState(STATE_CAPTURED, new StateCaptured(this));
        fsm.RegisterState(STATE_CAPTURE_IN_PROCESS, new StateCaptureInProcess(this));
        // Needs both states registered, and entering this one also sets the progress and its byte
        // to 0.
        fsm.Launch(STATE_CAPTURED);
        ProcessAggregator.RegisterIEnumerateProcessor(CountCharacters());
    }

    IEnumerator CountCharacters()
    {
        var wait = new CoroutineSystemWaitForSeconds(SECONDS_BETWEEN_COUNTS);
        while (true)
        {
            UpdateCharactersOnPoint();
            yield return wait;
        }
    }

    void UpdateCharactersOnPoint()
    {
        // Both lists are rebuilt together so that the ids in the model match the characters the
        // states count.
        _charactersOnPoint.Clear();
        Model.EntitiesOnPoint.Clear();
        var selector = Definition.captureSelector;
        foreach (var character in selector.Select(Root.Object.Scene.Physics, _managerModelsCharacters, Root.Position, selector.radius))
        {
            if (!character.IsAlive)
                continue;
            _charactersOnPoint.Add(character);
            Model.EntitiesOnPoint.Add(character.ID);
        }
    }

    int Count(TeamNumber team)
    {
        var count = 0;
        foreach (var character in _charactersOnPoint)
            if (character.Team.Value == team)
                count++;
        return count;
    }

    /// <summary>Finds the team that may start a capture. On a neutral point it must be alone.</summary>
    TeamNumber FindAttacker()
    {
        var owner = Model.TeamOwner.Value;
        // An owned point skips this check. If First owns it and both teams stand there, the loop
        // below returns Second, and the capture starts but makes no progress until the contest
        // ends.
        if (owner == TeamNumber.Default && IsContest)
            return TeamNumber.Default;
        foreach (var character in _charactersOnPoint)
            if (character.Team.Value != owner)
                return character.Team.Value;
        return TeamNumber.Default;
    }

    /// <summary>The capture speed, with diminishing returns for each further character.</summary>
    float GetSpeed(int characters)
    {
        // With a captureTime of 10, one character gives 0.1 per second, two give 0.1 + 0.05 = 0.15
        // and three about 0.183. Zero characters give 0.
        var speed = 0f;
        for (var i = 1; i <= characters; i++)
            speed += 1 / (Definition.captureTime * i);
        return speed;
    }

    sealed class StateCaptured(ControllerCapturePoint point) : FsmContextedBaseState<ControllerCapturePoint>(point)
    {
        protected override void CustomEnter()
        {
            Context.Model.State.Value = StateCapturePoint.Captured;
            Context.PointsProgress = 0;
        }

        protected override IEnumerator CustomExecute()
        {
            TeamNumber attacker;
            while ((attacker = Context.FindAttacker()) == TeamNumber.Default)
                yield return null;
            // Must be set before the state changes, because the next state counts its attackers by
            // this team.
            Context.Model.TeamCaptured.Value = attacker;
            ChangeState(STATE_CAPTURE_IN_PROCESS);
        }
    }

    sealed class StateCaptureInProcess(ControllerCapturePoint point) : FsmContextedBaseState<ControllerCapturePoint>(point)
    {
        protected override void CustomEnter() => Context.Model.State.Value = StateCapturePoint.CaptureInProcess;

        protected override IEnumerator CustomExecute()
        {
            while (true)
            {
                // Everyone counted on the point earns task time, defenders included, even while a
                // contest holds the progress still.
                foreach (var character in Context._charactersOnPoint)
                    Context._gameStatistic.AddCharacterTaskTime(character.ID, Context.DeltaTime);
                // A contest freezes the progress: it neither grows nor decays.
                if (!Context.IsContest)
                    MoveProgress();
                yield return null;
            }
        }

        void MoveProgress()
        {
            var model = Context.Model;
            var attackers = Context.Count(model.TeamCaptured.Value);
            // Without attackers the progress decays as if at least one defender were present.
            var speed = attackers > 0 ? Context.GetSpeed(attackers) : -Context.GetSpeed(Math.Max(Context._charactersOnPoint.Count, 1));
            Context.PointsProgress += speed * Context.DeltaTime;
            // Tests the rounded byte, so the capture completes as soon as clients could see 255.
            // Otherwise any progress above 0 keeps this state running, and a decay to exactly 0
            // ends the attempt without touching the owner.
            if (model.Points.Value == byte.MaxValue)
                model.TeamOwner.Value = model.TeamCaptured.Value;
            else if (Context.PointsProgress > 0)
                return;
            ChangeState(STATE_CAPTURED);
        }
    }
}
