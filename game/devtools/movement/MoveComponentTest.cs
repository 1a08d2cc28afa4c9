namespace Game.DevTools;

/// <summary>
/// Moves a body with W, A, S and D (Shift walks, Space jumps). U replays the input on a second body, which must end at the same position
/// for prediction to work.
/// </summary>
public sealed class MoveComponentTest : Component
{
    const float MaxApart = 1e-4f;

    static readonly (Key Key, Vector2 Direction)[] _keys =
    [
        (Key.A, -Vector2.UnitX),
        (Key.D, Vector2.UnitX),
        (Key.W, Vector2.UnitY),
        (Key.S, -Vector2.UnitY),
    ];

    readonly List<(ExactNormalizedVector2 Direction, bool IsJump)> _recorded = [];
    readonly MovableCharacterComponent _replayed = new();
    Vector2 _direction;
    bool _isJump;
    Vector3 _startPosition;
    Vector3 _startVelocity;

    /// <summary>The body that the keys move.</summary>
    public CharacterSettings Walker { get; set; } = null!;

    /// <summary>The body that replays the input.</summary>
    public CharacterSettings Follower { get; set; } = null!;

    public DefinitionCharacter Definition { get; set; } = null!;

    public MovableCharacterComponent Walked { get; } = new();

    /// <summary>Metres between the two after the last replay.</summary>
    public float? Apart { get; private set; }

    protected override void Started()
    {
        Init(Walked, Walker);
        Init(_replayed, Follower);
        _startPosition = Walked.Position;
        _startVelocity = Walked.Velocity;
    }

    protected override void Frame()
    {
        _direction = Vector2.Zero;
        foreach (var (key, direction) in _keys)
            if (World.Input.IsHeld(key))
                _direction += direction;
        if (World.Input.IsHeld(Key.LeftShift))
            _direction = Vectors.Normalize(_direction) / 3;
        _isJump |= World.Input.IsPressed(Key.Space);
        if (World.Input.IsPressed(Key.U))
            Replay();
    }

    protected override void FixedStep()
    {
        var step = (Direction: new ExactNormalizedVector2(_direction), IsJump: _isJump);
        _isJump = false;
        _recorded.Add(step);
        Walked.MoveByDirection(step.Direction, step.IsJump);
    }

    void Replay()
    {
        _replayed.Move(_startPosition);
        _replayed.Velocity = _startVelocity;
        foreach (var (direction, isJump) in _recorded)
            _replayed.MoveByDirection(direction, isJump);
        Apart = Vector3.Distance(Walked.Position, _replayed.Position);
        if (Apart > MaxApart)
            World.Host.Console.Error($"Magnitude: {Apart}");
    }

    void Init(MovableCharacterComponent movement, CharacterSettings body)
    {
        var model = new ModelCharacter();
        model.Position.Value = body.CharacterCollider.Transform.Position;
        model.State.Value = StateCharacter.Live;
        movement.Init(body, model, Definition, server: false);
    }
}
