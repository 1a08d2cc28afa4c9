namespace Game.Match;

/// <summary>
/// Moves a character by one fixed step. The server, client prediction and replay share it, so the result depends only on position, velocity
/// and input.
/// </summary>
public class MovableCharacterComponent
{
    const float MIN_FORCE = 0.0001f;

    readonly Collider[] _collidersBuffer = new Collider[5];
    CharacterSettings _characterSettings = null!;
    DefinitionCharacter _definitionCharacter = null!;
    ModelCharacter _modelCharacter = null!;
    Vector3 _offsetUnstuckColliderPoint1;
    Vector3 _offsetUnstuckColliderPoint2;
    int _layerMask;

    /// <summary>The velocity from gravity and jumping, in metres per step.</summary>
    public Vector3 Velocity { get; set; }

    /// <summary>The last step's velocity, including the character's own movement.</summary>
    public Vector3 MoveVelocity { get; set; }

    public ExactNormalizedVector2 MoveDirection { get; set; }

    /// <summary>True from the start of a jump until the character is on the ground again and doesn't jump.</summary>
    public NotifierProperty<bool> IsJumped { get; } = new();

    public Mover CharacterCollider => _characterSettings.CharacterCollider;

    public Vector3 Position => CharacterCollider.Transform.Position;

    public bool IsGrounded =>
        Physics.OverlapSphere(
            Position + _characterSettings.OffsetCheckIsGroundSphere,
            _characterSettings.RadiusCheckIsGroundSphere,
            _layerMask,
            _collidersBuffer,
            Triggers.Skip
        ) > 0;

    PhysicsSpace Physics => CharacterCollider.Object.Scene.Physics;

    public void Init(CharacterSettings character, ModelCharacter model, DefinitionCharacter characterDefinition, bool server)
    {
        _layerMask = Layers.Of(server ? PhysicsLayers.ServerLevel : PhysicsLayers.Level);
        Velocity = default;
        MoveVelocity = default;
        _characterSettings = character;
        _modelCharacter = model;
        _definitionCharacter = characterDefinition;
        var unstuck = character.UnstuckCollider;
        var half = new Vector3(0, unstuck.Height / 2 - unstuck.Radius, 0);
        _offsetUnstuckColliderPoint1 = unstuck.Center + half;
        _offsetUnstuckColliderPoint2 = unstuck.Center - half;
        Move(model.Position.Value);
    }

    /// <summary>Teleports the body.</summary>
    public void Move(Vector3 position) => CharacterCollider.Transform.Position = position;

    public void MoveByDirection(ExactNormalizedVector2 moveDirection, bool isJump)
    {
        if (!_modelCharacter.IsAlive)
            return;
        MoveDirection = moveDirection.ClampMagnitude(1);
        Velocity = Velocity with { Y = Fall(isJump) };
        var way = MoveDirection.Vector * _definitionCharacter.speed;
        MoveVelocity = new(way.X + Velocity.X, Velocity.Y, way.Y + Velocity.Z);
        var height = Position.Y;
        CharacterCollider.Move(Velocity + new Vector3(way.X, 0, way.Y) * World.FixedDeltaTime);
        // Hitting a ceiling ends the upward movement.
        if (Velocity.Y > 0 && Position.Y - height < Velocity.Y / 2)
            Velocity = Velocity with { Y = 0 };
        UnstuckLogic();
    }

    /// <summary>Applies gravity and jumping. On the ground the mover snaps the feet down, unless they are moving up.</summary>
    float Fall(bool isJump)
    {
        var gravity = _characterSettings.Gravity * World.FixedDeltaTime;
        if (!IsGrounded)
            return Velocity.Y + gravity;
        IsJumped.Value = isJump;
        return isJump ? _characterSettings.JumpForce
            : Velocity.Y > 0 ? Velocity.Y + gravity
            : gravity;
    }

    /// <summary>Depenetrates the body from overlapping colliders.</summary>
    void UnstuckLogic()
    {
        var unstuck = _characterSettings.UnstuckCollider;
        var position = unstuck.Transform.Position;
        var count = Physics.OverlapCapsule(
            position + _offsetUnstuckColliderPoint1,
            position + _offsetUnstuckColliderPoint2,
            unstuck.Radius,
            _layerMask,
            _collidersBuffer,
            Triggers.Skip
        );
        if (count == 0)
            return;
        var minimum = new Vector3(3);
        var maximum = new Vector3(-3);
        var isStuck = false;
        foreach (var collider in _collidersBuffer.AsSpan(0, count))
        {
            if (!unstuck.Penetrates(collider, out var direction, out var distance))
                continue;
            isStuck = true;
            minimum = Vector3.Min(minimum, direction * distance);
            maximum = Vector3.Max(maximum, direction * distance);
        }
        if (isStuck)
            CharacterCollider.Move(new(GetPushingValue(maximum.X, minimum.X), 0, GetPushingValue(maximum.Z, minimum.Z)));
    }

    /// <summary>Returns the strongest push if all pushes on an axis agree, and 0 otherwise.</summary>
    static float GetPushingValue(float max, float min) =>
        max >= -MIN_FORCE && min >= -MIN_FORCE ? max
        : max <= MIN_FORCE && min <= MIN_FORCE ? min
        : 0;
}
