namespace EngineCore.GuiSystem;

/// <summary>Asks the controller for the current position just before each frame is drawn.</summary>
public class GuiViewComponentPosition3 : GuiViewComponentBase<ModelComponentVector3>
{
    public Rectangle Target { get; set; } = null!;

    public bool IsAnchoredPosition { get; set; }

    public bool LocalPosition { get; set; }

    // Runs after the cameras have moved.
    protected override int Order => 20;

    protected override void CustomInit() => Apply();

    protected override void Late()
    {
        if (!IsBound)
            return;
        Model.OnRequestUpdate.Dispatch(this, GameEventArgs.Empty);
        Apply();
    }

    void Apply()
    {
        var position = Model.Value.Value;
        if (IsAnchoredPosition)
            Target.AnchoredPosition3 = position;
        else if (LocalPosition)
            Target.LocalPosition = position;
        else
            Target.Position = position;
    }
}
