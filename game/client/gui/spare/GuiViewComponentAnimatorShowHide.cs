/*
 * Passes the component's flag on to the animator's bool parameter named by ParamName.
 */
namespace EngineCore.GuiSystem;

public class GuiViewComponentAnimatorShowHide : GuiViewComponentBoolBase
{
    public Animator Animator { get; set; } = null!;

    public string ParamName { get; set; } = "IsActive";

    public override void SetValue(bool value) => Animator.SetBool(ParamName, value);
}
