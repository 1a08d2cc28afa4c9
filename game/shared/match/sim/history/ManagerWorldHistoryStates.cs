using System.Numerics;
using ApplicationSystems;

namespace Game.Match;

/// <summary>
/// Remembers where everybody was, so that a shot is judged by what the shooter saw. Only bodies go back in time: no client ever
/// hears of it.
/// </summary>
public class ManagerWorldHistoryStates(
    ManagerControllerCharacters characters,
    ManagerServerGameTicks ticks,
    GameNetworkConfig networkConfig
) : IDisposable
{
    /// <summary>The oldest first.</summary>
    readonly List<Moment> _history = [];

    /// <summary>The bodies that are in the past, and where they belong.</summary>
    readonly List<(MovableCharacterComponent Body, Vector3 Position)> _moved = [];

    /// <summary>Of the newest step remembered.</summary>
    public float CurrentWorldTime { get; private set; }

    public void Dispose() => _history.Clear();

    /// <summary>Remembers this step. To be called once everybody has moved.</summary>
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
    /// Puts every body where it was at a time of the battle, or at the oldest one remembered. <see cref="ReturnToCurrentTime"/>
    /// must follow, whatever happens in between.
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

        /// <summary>From one step to the next a character mostly keeps its place in the list.</summary>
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
