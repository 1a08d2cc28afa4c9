using Client;
using Client.Views;

namespace EngineCore.GuiSystem;

/// <summary>Mirrors the joystick's input zone with it, and keeps the joystick inside that zone while the layout is edited.</summary>
public class GuiViewCenteredJoystickLayoutElement : GuiViewLayoutElement
{
    bool _isEditMode;

    public GuiViewCenteredTouchStartJoystick CenteredJoystick { get; set; } = null!;
    public Rectangle InputZone { get; set; } = null!;

    public override void ChangeEditMode(bool isEditMode)
    {
        base.ChangeEditMode(isEditMode);
        _isEditMode = isEditMode;
    }

    protected override void Mirror()
    {
        base.Mirror();
        MirrorAnchors(InputZone);
    }

    // Its touch area is the input zone, which is never scaled.
    protected override void SetInteractiveAreaScale(float scale) { }

    protected override void CustomInit()
    {
        base.CustomInit();
        ProcessAggregator.RegisterIEnumerateProcessor(Routines.EveryFrame(KeepInZone));
    }

    void KeepInZone()
    {
        if (_isEditMode)
            Clamp();
    }

    void Clamp()
    {
        var width = World.Host.Screen.Size.X;
        var zone = (int)(CenteredJoystick.XNormalizeInputZone * width);
        var position = Transform.Position;
        var x = CurrentOrientation switch
        {
            ElementsOrientation.Right => Math.Clamp(position.X, 0, zone),
            ElementsOrientation.Left => Math.Clamp(position.X, width - zone, width),
            _ => throw new NotImplementedException($"Not supported orientation: {CurrentOrientation}"),
        };
        if (x == position.X)
            return;
        Transform.Position = position with { X = x };
        // Otherwise a drag back would first have to undo the overshoot.
        ViewModel.Position.Value = Position;
    }
}
