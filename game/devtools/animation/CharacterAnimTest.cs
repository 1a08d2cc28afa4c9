using Client.Views;

namespace Game.DevTools;

/// <summary>Walks a character's view away from the origin, and returns it there every three seconds or on R.</summary>
public sealed class CharacterAnimTest : Component
{
    const float SecondsPerWalk = 3;

    float _timer;

    public ViewCharacterBase Character { get; set; } = null!;
    public float MoveSpeed { get; set; }
    public Vector3 MoveDirection { get; set; }

    protected override void Frame()
    {
        _timer += World.FrameTime;
        if (World.Input.IsPressed(Key.R) || _timer > SecondsPerWalk)
        {
            Transform.Position = Vector3.Zero;
            _timer = 0;
        }
        if (MoveDirection.Length() > 1)
            MoveDirection = Vector3.Normalize(MoveDirection);
        Transform.Position += MoveDirection * MoveSpeed * World.FrameTime;
        Character.SetSpeed(MoveSpeed);
        Character.SetMoveDirection(new Vector2(MoveDirection.X, MoveDirection.Z));
    }
}
