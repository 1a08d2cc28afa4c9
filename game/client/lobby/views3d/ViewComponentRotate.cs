namespace EngineCore.View;

/// <summary>Turns an object about its vertical axis by one degree per dragged pixel.</summary>
public class ViewComponentRotate : GuiViewComponentBase<ModelComponentVector2>
{
    Quaternion? _startRotation;

    public Transform ViewTarget { get; set; } = null!;

    protected override void CustomInit()
    {
        // A pooled preview must not keep the turn of its last use.
        _startRotation ??= ViewTarget.LocalRotation;
        ViewTarget.LocalRotation = _startRotation.Value;
        Listen(Model.Vector.OnValueChanged, (_, args) => Turn(args.Value));
    }

    protected virtual void Turn(Vector2 delta) => ViewTarget.LocalRotation *= Rotations.FromEuler(0, -delta.X);
}
