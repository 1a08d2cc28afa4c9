/*
 * Switches the objects in Targets on and off together with the component's flag.
 */
namespace EngineCore.GuiSystem;

public class GuiViewComponentSceneObjectsActive : GuiViewComponentBoolBase
{
    public IReadOnlyList<SceneObject> Targets { get; set; } = [];

    public override void SetValue(bool value)
    {
        foreach (var target in Targets)
            target.Active = value;
    }
}
