using Client.Views;

namespace EngineCore.View;

/// <summary>Turns the character by moving the point that it aims at: around it, and up and down.</summary>
public class ViewComponentCharacterRotate : ViewComponentRotate
{
    const float PixelsPerMeter = 100;

    Vector3? _startAim;

    /// <summary>The point, a child of the turned object.</summary>
    public Transform ViewTargetChild { get; set; } = null!;
    public ViewCharacter ViewCharacter { get; set; } = null!;

    protected override void CustomInit()
    {
        base.CustomInit();
        _startAim ??= ViewTargetChild.LocalPosition;
        ViewTargetChild.LocalPosition = _startAim.Value;
        ViewCharacter.Transform.Rotation = ViewTarget.Rotation;
        Aim();
    }

    protected override void Turn(Vector2 delta)
    {
        Aim();
        base.Turn(delta);
        var aim = ViewTargetChild.LocalPosition;
        ViewTargetChild.LocalPosition = aim with { Y = Math.Clamp(aim.Y + delta.Y / PixelsPerMeter, -1, 1) };
    }

    void Aim() => ViewCharacter.SetLookDirection(ViewTargetChild.Position - ViewTarget.Position);
}
