/*
 * Switches a scene object on or off with the boolean it receives.
 */
namespace EngineCore.GuiSystem;

public class GuiViewComponentSceneObjectActive : GuiViewComponentBoolBase
{
    public SceneObject Target { get; set; } = null!;

    public override void SetValue(bool value) => Target.Active = value;
}
