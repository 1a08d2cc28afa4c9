namespace Game.Match;

/// <summary>
/// Lag compensation: records where the living characters are at each step and how they hold themselves, and rewinds their hit boxes to
/// the time that a shooter saw. The replicated models are not affected.
/// </summary>
public class ManagerWorldHistoryStates(
    ManagerControllerCharacters characters,
    ManagerServerGameTicks ticks,
    GameNetworkConfig networkConfig
) : IDisposable
{
    /// <summary>The recorded steps, oldest first.</summary>
    readonly List<Moment> _history = [];

    /// <summary>The rewound characters and where they are at present.</summary>
    readonly List<(ControllerCharacter Character, Vector3 Position, Posture Posture)> _moved = [];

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
        foreach (var (_, controller) in characters.Controllers)
            if (controller.Model.IsAlive)
                moment.Bodies.Add(
                    new(
                        controller.ID,
                        controller.Life,
                        controller.MovableComponent.Position,
                        controller.CharacterSceneObjectsSettings.Posture
                    )
                );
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
            var body = to.Bodies[i];
            // Whoever has come back to life can't be hit where he fell.
            if (!characters.TryGetController(body.Character, out var controller) || controller.Life != body.Life)
                continue;
            var before = from.Find(body, i) ?? body;
            _moved.Add((controller, controller.MovableComponent.Position, controller.CharacterSceneObjectsSettings.Posture));
            Place(controller, Vector3.Lerp(before.Position, body.Position, part), part < 0.5f ? before.Posture : body.Posture);
        }
    }

    public void ReturnToCurrentTime()
    {
        foreach (var (character, position, posture) in _moved)
            Place(character, position, posture);
        _moved.Clear();
    }

    static void Place(ControllerCharacter character, Vector3 position, Posture posture)
    {
        character.MovableComponent.Move(position);
        character.CharacterSceneObjectsSettings.Posture = posture;
    }

    readonly record struct Body(ID Character, int Life, Vector3 Position, Posture Posture);

    sealed class Moment
    {
        public readonly List<Body> Bodies = [];
        public float WorldTime;

        /// <summary>Finds where a character was in the same life. The search begins at its index in the later step.</summary>
        public Body? Find(in Body later, int likelyPlace)
        {
            if (likelyPlace < Bodies.Count && IsSame(Bodies[likelyPlace], later))
                return Bodies[likelyPlace];
            foreach (var body in Bodies)
                if (IsSame(body, later))
                    return body;
            return null;
        }

        static bool IsSame(in Body one, in Body other) => one.Character == other.Character && one.Life == other.Life;
    }
}
