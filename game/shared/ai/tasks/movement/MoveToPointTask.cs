/*
 * Execute ends at once near the target or finds a path, and each Update then steers towards the
 * current corner. The path is searched again when the target moves, when there is no path or when
 * the distance to the target stops changing. FindPath also resets the corner index and the time
 * that MayRetry reads, which spaces out the last two kinds of search.
 */
namespace Game.Match;

/// <summary>
/// Walks along the navigation mesh to a point. It never fails: without a path it stands and tries again once a second. When it is
/// interrupted, the character keeps walking in its last direction.
/// </summary>
public sealed class MoveToPointTask(Parameter<Vector3> targetPoint, Parameter<Vector3> currentTargetPoint) : AiAction
{
    /// <summary>
    /// Compared with a squared distance, so it means about 0.45 units.
    /// </summary>
    const float ArrivedDistanceSquared = 0.2f;
    const float TargetMovedDistanceSquared = 0.1f;
    const float StuckSeconds = 3;
    const float RetrySeconds = 1;

    readonly NavPath _path = new();
    Vector3 _watchedTargetPoint;
    int _pointNumber;
    bool _existPath;
    double _timeLastFindPath;
    float _timerCheckStuck;
    float _distanceAtLastProgress;

    bool MayRetry => Agent.World.GameTime > _timeLastFindPath + RetrySeconds;

    protected override void Execute()
    {
        if (Vector3.DistanceSquared(Agent.Position, targetPoint.Value) < ArrivedDistanceSquared)
        {
            Bot.Stand();
            End(true);
            return;
        }
        _timerCheckStuck = StuckSeconds;
        FindPath();
    }

    protected override void Update()
    {
        if (Vector3.DistanceSquared(_watchedTargetPoint, targetPoint.Value) > TargetMovedDistanceSquared)
            FindPath();
        TickCheckStuckLogic();
        if (!_existPath)
        {
            Bot.Stand();
            if (MayRetry)
                FindPath();
            return;
        }
        currentTargetPoint.Value = _path.Corners[_pointNumber];
        var direction = Bot.GetStepTowards(currentTargetPoint.Value);
        Bot.Walk(direction ?? Vector2.Zero);
        // No direction means that the corner is within one step. With three corners, the index
        // goes from 2 to 3 at the last one, which equals the length and ends the task.
        if (direction is null && ++_pointNumber == _path.Corners.Length)
            End(true);
    }

    void FindPath()
    {
        _existPath = Navigation.FindPath(Agent.Position, targetPoint.Value, _path);
        _watchedTargetPoint = targetPoint.Value;
        _pointNumber = 0;
        _timeLastFindPath = Agent.World.GameTime;
    }

    void TickCheckStuckLogic()
    {
        var distance = Vector3.Distance(Agent.Position, targetPoint.Value);
        if (distance <= 1)
            return;
        // A change in either direction counts as progress, so a path that first leads away from
        // the target does not look stuck.
        if (MathF.Abs(_distanceAtLastProgress - distance) > 0.1f)
        {
            _distanceAtLastProgress = distance;
            _timerCheckStuck = StuckSeconds;
            return;
        }
        _timerCheckStuck -= World.FixedDeltaTime;
        if (_timerCheckStuck < 0 && MayRetry)
            FindPath();
    }
}
