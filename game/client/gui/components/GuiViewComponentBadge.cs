/*
 * Turns animator triggers into a tween of the target's scale, from its present size to 1 or 0.
 * Animate ends the running tween before it starts another, and Show applies each step.
 */
namespace EngineCore.GuiSystem;

/// <summary>Grows and shrinks a badge on the triggers of <see cref="GuiControllerComponentNotificator"/>. It starts hidden.</summary>
public class GuiViewComponentBadge : GuiViewComponentBase<GuiModelComponentAnimator>
{
    Tween? _tween;

    public SceneObject Target { get; set; } = null!;

    protected override void CustomInit()
    {
        Show(0);
        // Any trigger name other than the show trigger hides the badge.
        Listen(Model.SetTrigger, (_, args) => Animate(args.Key, args.value.Name == GuiControllerComponentNotificator.ShowTrigger));
    }

    protected override void CustomUninit() => _tween?.Complete();

    void Animate(AnimateArgs request, bool isShown)
    {
        _tween?.Complete();
        request.Handle();
        _tween = World
            .Tween(this, Target.Transform.LocalScale.X, isShown ? 1 : 0, HouseStyle.Motion / request.SpeedProvider.Speed, Show)
            .Ease(isShown ? EaseType.BackOut : EaseType.QuadOut)
            .Then(request.Done);
    }

    void Show(float scale)
    {
        Target.Transform.LocalScale = new(scale);
        // An inactive target at scale 0 is switched on by the first step above 0; overshoot beyond
        // 1 leaves it active.
        Target.Active = scale > 0;
    }
}
