using System.Numerics;
using ApplicationSystems;
using Engine;
using EngineCore.NotifierTypes;

namespace Game.Match;

/// <summary>
/// Moves the body of a character by one fixed step. The server, the client's prediction and the replay of the past all use it:
/// from the same place and velocity the same input leads to the same place everywhere, so it remembers nothing else.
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

    /// <summary>Of the fall: Y is what one step adds to the height. X and Z would push the body on, a step's way too.</summary>
    public Vector3 Velocity { get; set; }

    /// <summary>The last step's, with what the character did itself.</summary>
    public Vector3 MoveVelocity { get; set; }

    public ExactNormalizedVector2 MoveDirection { get; set; }

    /// <summary>From the start of a jump to the next step on the ground without one.</summary>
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

    /// <summary>Puts the body somewhere else at once.</summary>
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
        // Who bumps his head does not hang there until the jump is spent.
        if (Velocity.Y > 0 && Position.Y - height < Velocity.Y / 2)
            Velocity = Velocity with { Y = 0 };
        UnstuckLogic();
    }

    /// <summary>On the ground the mover keeps the feet down by itself, as long as they are not on their way up.</summary>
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

    /// <summary>Pushes the body out of what has come to stand in it.</summary>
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

    /// <summary>The strongest of pushes that agree; none if they don't.</summary>
    static float GetPushingValue(float max, float min) =>
        max >= -MIN_FORCE && min >= -MIN_FORCE ? max
        : max <= MIN_FORCE && min <= MIN_FORCE ? min
        : 0;
}
