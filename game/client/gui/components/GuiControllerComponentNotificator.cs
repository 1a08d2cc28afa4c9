/*
 * Drives a badge through a nested model, which CustomInit fills with a text and an animator under
 * fixed keys. SetEnable dispatches a show or hide trigger, which GuiViewComponentBadge answers by
 * scaling the badge. Register the component before calling SetEnable, since _animatorArgs is
 * created in CustomInit; SetText works earlier too.
 */
namespace EngineCore.GuiSystem;

/// <summary>A badge with a short text. Templates add its view with <c>AddBadge</c>.</summary>
public class GuiControllerComponentNotificator : GuiControllerComponentBase<GuiModelComponentContainerHolder>
{
    public const string TextKey = "text";
    public const string AnimatorKey = "animator";
    public const string ShowTrigger = "show";
    public const string HideTrigger = "hide";

    /// <summary>
    /// The badge divides its duration by the speed, so 0.2 seconds become 0.002.
    /// </summary>
    const float InstantSpeed = 100;

    readonly SpeedProvider _animationSpeed = new(1);
    readonly ModelComponentText _text = new();
    readonly GuiModelComponentAnimator _animator = new();
    AnimateArgs _animatorArgs = null!;

    public void SetText(string text) => _text.Text.Value = text;

    public void SetEnable(bool enable, bool instantly)
    {
        // The speed is set before the dispatch because the badge reads it while it handles the
        // trigger.
        _animationSpeed.Speed = instantly ? InstantSpeed : 1;
        _animator.SetTrigger.Dispatch(this, new(_animatorArgs, new(enable ? ShowTrigger : HideTrigger)));
    }

    /// <summary>A routine that ends with the animation.</summary>
    public IEnumerator SetEnable(bool enable)
    {
        SetEnable(enable, false);
        // Waits on the same arguments that the trigger carried, which the badge marks as done when
        // its tween ends.
        yield return _animatorArgs.DoAnimate();
    }

    protected override void CustomInit()
    {
        _animatorArgs = new(_animationSpeed);
        Model.TargetModel = new();
        Model.TargetModel.RegisterComponent(TextKey, _text);
        Model.TargetModel.RegisterComponent(AnimatorKey, _animator);
    }
}
