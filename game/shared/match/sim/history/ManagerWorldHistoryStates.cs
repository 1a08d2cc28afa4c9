using System.Numerics;
using ApplicationSystems;

namespace Game.Match;

/// <summary>
/// Lag compensation: records the characters' positions at each step and rewinds their hit boxes to the time that a shooter saw. The
/// replicated models are not affected.
/// </summary>
public class ManagerWorldHistoryStates(
    ManagerControllerCharacters characters,
    ManagerServerGameTicks ticks,
    GameNetworkConfig networkConfig
) : IDisposable
{
    /// <summary>The recorded steps, oldest first.</summary>
    readonly List<Moment> _history = [];

    /// <summary>The rewound bodies and their present positions.</summary>
    readonly List<(MovableCharacterComponent Body, Vector3 Position)> _moved = [];

    /// <summary>The battle time of the newest recorded step.</summary>
    public float CurrentWorldTime { get; private set; }

    public void Dispose() => _history.Clear();

    /// <summary>Records this step. Call it after all characters have moved.</summary>
    public void Execute()
    {
        CurrentWorldTime = networkConfig.FixedDeltaTime * ticks.Tick;
        var oldest = CurrentWorldTime - networkConfig.ServerTimeStoredWorldTime;
        Moment? moment = null;
        while (_history.Count > 0 && _history[0].WorldTime < oldest)
        {
            moment = _history[0];
            _history.RemoveAt(0);
        }
        moment ??= new();
        moment.WorldTime = CurrentWorldTime;
        moment.Bodies.Clear();
        foreach (var (id, controller) in characters.Controllers)
            moment.Bodies.Add((id, controller.MovableComponent.Position));
        _history.Add(moment);
    }

    /// <summary>
    /// Rewinds every body to a battle time, clamped to the recorded history. <see cref="ReturnToCurrentTime"/> must always follow.
    /// </summary>
    public void RollbackWorldToTime(float time)
    {
        ReturnToCurrentTime();
        var after = _history.Count - 1;
        if (after < 0 || !(time < _history[after].WorldTime))
            return;
        while (after > 0 && _history[after - 1].WorldTime > time)
            after--;
        var from = _history[Math.Max(after - 1, 0)];
        var to = _history[after];
        var part = from == to ? 0 : (time - from.WorldTime) / (to.WorldTime - from.WorldTime);
        for (var i = 0; i < to.Bodies.Count; i++)
        {
            var (id, position) = to.Bodies[i];
            if (!characters.TryGetController(id, out var controller))
                continue;
            if (from.Find(id, i) is { } before)
                position = Vector3.Lerp(before, position, part);
            var body = controller.MovableComponent;
            _moved.Add((body, body.Position));
            body.Move(position);
        }
    }

    public void ReturnToCurrentTime()
    {
        foreach (var (body, position) in _moved)
            body.Move(position);
        _moved.Clear();
    }

    sealed class Moment
    {
        public readonly List<(ID Character, Vector3 Position)> Bodies = [];
        public float WorldTime;

        /// <summary>Finds a character's position, trying its previous index first.</summary>
        public Vector3? Find(ID character, int likelyPlace)
        {
            if (likelyPlace < Bodies.Count && Bodies[likelyPlace].Character == character)
                return Bodies[likelyPlace].Position;
            foreach (var (known, position) in Bodies)
                if (known == character)
                    return position;
            return null;
        }
    }
}
