namespace Tests.Bots;

/// <summary>Watches one bot for being stuck, for standing about and for twitching.</summary>
public sealed class BotWatch(ControllerCharacter character)
{
    const float StuckSeconds = 5;

    Vector3 _anchor;
    Vector3 _look;
    float _stayedSeconds;
    float _walkedSeconds;
    float _idleSeconds;
    bool _wasAlive;

    /// <summary>Where it stayed within a metre for five seconds, although it tried to walk for half of that time.</summary>
    public List<Vector3> StuckAt { get; } = [];

    /// <summary>The most seconds that it stayed within a metre without firing or aiming.</summary>
    public float LongestIdle { get; private set; }

    public Vector3 LongestIdleAt { get; private set; }

    /// <summary>In degrees per second.</summary>
    public float FastestTurn { get; private set; }

    public void Observe()
    {
        var model = character.Model;
        if (model.IsAlive && _wasAlive)
            FastestTurn = Math.Max(FastestTurn, Vectors.Angle(_look, model.LookDirection.Value) / World.FixedDeltaTime);
        _look = model.LookDirection.Value;
        _wasAlive = model.IsAlive;
        if (!model.IsAlive || Vector3.Distance(model.Position.Value, _anchor) > 1)
        {
            _anchor = model.Position.Value;
            _stayedSeconds = 0;
            _walkedSeconds = 0;
            _idleSeconds = 0;
            return;
        }
        _stayedSeconds += World.FixedDeltaTime;
        if (model.MoveDirection.Value != ExactNormalizedVector2.Zero)
            _walkedSeconds += World.FixedDeltaTime;
        if (_stayedSeconds >= StuckSeconds && _walkedSeconds >= StuckSeconds / 2)
        {
            StuckAt.Add(_anchor);
            _walkedSeconds = 0;
        }
        var weapon = character.CurrentActiveWeapon!.Model;
        _idleSeconds = weapon.IsShooting.Value || weapon.IsAim.Value ? 0 : _idleSeconds + World.FixedDeltaTime;
        if (_idleSeconds <= LongestIdle)
            return;
        LongestIdle = _idleSeconds;
        LongestIdleAt = _anchor;
    }
}
