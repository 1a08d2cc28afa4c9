namespace EngineCore.GuiSystem;

/// <summary>Shows an object only while a count is 0.</summary>
public class GuiViewComponentActiveIfZero : GuiViewComponentBase<ModelComponentInt>
{
    public SceneObject Target { get; set; } = null!;

    protected override void CustomInit() => Subscriber.Follow(Model.Value, count => Target.Active = count == 0);
}
