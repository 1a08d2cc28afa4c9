/*
 * Animates GUI elements on behalf of their models, in two ways. The animator, the scale tween and
 * the group answer AnimateArgs requests: they mark them handled and done, so that a caller can
 * wait, and take their speed from them. The event knock and the slide react to plain events or
 * flags with world tweens, which nobody waits for. Views are bound again and again, so what a
 * half-finished animation left behind is reset at binding or on release.
 */
using System.Collections;
using System.Numerics;
using Core.EventSystem;
using Engine;
using EngineCore.CoroutineSystem;
using EngineCore.NotifierTypes;
using Game.Core;

namespace EngineCore.GuiSystem;

/// <summary>Sets parameters of an animator, which plays at the speed of the request.</summary>
public class GuiViewComponentAnimator : GuiViewComponentBase<GuiModelComponentAnimator>
{
    /// <summary>
    /// 2 to the power of 31, which a float holds exactly: longer than any clip, yet finite.
    /// </summary>
    const float ToTheEnd = 2147483648;

    /// <summary>
    /// The latest request, whose speed Playing uses. Null until the first one, and so long the
    /// animator stands still.
    /// </summary>
    AnimateArgs? _animateArgs;

    public Animator Animator { get; set; } = null!;

    public void AnimationEndInstantly()
    {
        // The first call ends a transition, the second the state it led to.
        Animator.Advance(ToTheEnd);
        Animator.Advance(ToTheEnd);
    }

    public void EndCurrentInstantly()
    {
        // IsAnimate is true once a request is both handled and done, so this acts only on one that
        // is not. Without a request the comparison is null == false, which is false, and nothing
        // happens.
        if (_animateArgs?.IsAnimate() == false)
            AnimationEndInstantly();
    }

    protected override void CustomInit()
    {
        // Keeps the animator from running on its own clock; time reaches it only through Advance.
        Animator.IsEnabled = false;
        // A request from an earlier binding must not set the pace for this one.
        _animateArgs = null;
        Listen(Model.SetTrigger, (_, args) => Handle(args.Key, () => Animator.SetTrigger(args.value.Name)));
        Listen(Model.SetBool, (_, args) => Handle(args.Key, () => Animator.SetBool(args.value.Name, args.value.Value)));
        Run(Playing());
    }

    /// <summary>
    /// What is still playing is brought to its end before the new parameter is set; the other way
    /// round the new animation would be skipped as well. The request is done once the parameter is
    /// set, and the motion goes on in Playing.
    /// </summary>
    void Handle(AnimateArgs request, Action set)
    {
        _animateArgs = request;
        request.Handle();
        AnimationEndInstantly();
        set();
        request.Done();
    }

    IEnumerator Playing()
    {
        while (true)
        {
            // The speed is read anew each frame, so exchanging the provider hurries an animation
            // under way.
            if (_animateArgs is not null)
                Animator.Advance(ProcessAggregator.DeltaTime * _animateArgs.SpeedProvider.Speed);
            yield return null;
        }
    }
}

/// <summary>Scales an object when asked to.</summary>
public class GuiViewComponentTweenScale : GuiViewComponentAnimation
{
    public EaseType Type { get; set; } = EaseType.QuadOut;

    public float Duration { get; set; } = HouseStyle.Motion;

    public Vector3 FromScale { get; set; }

    public Vector3 ToScale { get; set; } = Vector3.One;

    public SceneObject Target { get; set; } = null!;

    protected override void CustomUninit()
    {
        // The next screen that uses the view may not ask for an animation.
        if (IsPlaying)
            SetProgress(1);
    }

    protected override IEnumerator Play(AnimateArgs request)
    {
        var ease = Ease.GetFunc(Type);
        SetProgress(0);
        // Waits a frame before adding time, so the start scale is seen. With Duration 0.2, frames
        // of 0.05 and speed 2, time grows by 0.1 and progress goes 0.5, 1. A Duration of 0 skips
        // the loop, and with it the division.
        for (var time = 0f; time < Duration;)
        {
            yield return null;
            time += ProcessAggregator.DeltaTime * request.SpeedProvider.Speed;
            SetProgress(ease(Math.Clamp(time / Duration, 0, 1)));
        }
        // Lands exactly on ToScale, even if the loop never ran.
        SetProgress(1);
    }

    /// <summary>
    /// The eased value is clamped again, so an ease that overshoots to 1.1 is cut to 1.
    /// </summary>
    void SetProgress(float progress) => Target.Transform.LocalScale = Vector3.Lerp(FromScale, ToScale, Math.Clamp(progress, 0, 1));
}

/// <summary>Shows the elements of the list on its own object one after another.</summary>
public class GuiViewGroupAnimation : GuiViewComponentAnimation
{
    const double SecondsBetween = 0.1;

    /// <summary>The key under which each element hears that it should animate.</summary>
    public string AnimationComponentName { get; set; } = "scaleShow";

    protected override IEnumerator Play(AnimateArgs request)
    {
        var list = Object.Get<IViewComponentElems>() ?? throw new InvalidOperationException($"{Object.Name} has no list to animate");
        // A copy, because the list may change during the pauses below.
        var elements = list.GetElemsModel().Select(element => element.ComponentsModels).ToArray();
        // Hides them together first, so that none shows before its turn.
        foreach (var element in elements)
            SetHidden(element, true);
        foreach (var element in elements)
        {
            SetHidden(element, false);
            // An element without the animation just appears, and the next follows without a pause.
            if (element.GetSafe(AnimationComponentName) is not ModelComponentAnimation animation)
                continue;
            // A request of its own for each element, but with the shared provider, so a change of
            // speed reaches them too. Nobody waits for it: the group ends 0.1 seconds after the
            // last start.
            animation.OnEvent.Dispatch(this, new AnimateArgs(request.SpeedProvider));
            yield return new CoroutineSystemWaitForSeconds(SecondsBetween);
        }
    }

    static void SetHidden(NotifierDictionary<string, ModelComponentBase> element, bool isHidden)
    {
        // An element without this flag stays visible throughout.
        if (element.GetSafe("isHide") is ModelComponentBool hide)
            hide.Value.Value = isHidden;
    }
}

/// <summary>Knocks an object larger for a moment.</summary>
public class GuiViewComponentTweenAnimateEvent : GuiViewComponentBase<ModelComponentEvent<GameEventArgs>>
{
    public SceneObject Target { get; set; } = null!;

    public float Duration { get; set; } = 0.2f;

    public Vector3 FromScale { get; set; } = new(2);

    public EaseType Ease { get; set; } = EaseType.QuadOut;

    protected override void CustomInit()
    {
        // A tween killed on release may have left the object at some size in between.
        Target.Transform.LocalScale = Vector3.One;
        Listen(Model.OnEvent, (_, _) =>
        {
            // Otherwise a second event during the knock would leave two tweens writing the same
            // scale.
            World.KillTweens(Target.Transform);
            Target.Transform.LocalScale = FromScale;
            Target.Transform.TweenScale(Vector3.One, Duration).Ease(Ease);
        });
    }

    protected override void CustomUninit() => World.KillTweens(Target.Transform);
}

/// <summary>Slides an element between two places.</summary>
public class GuiViewComponentShowHideMovable : GuiViewComponentBase<ModelComponentBool>
{
    public Rectangle Target { get; set; } = null!;

    public Rectangle ShowPosition { get; set; } = null!;

    public Rectangle HidePosition { get; set; } = null!;

    public float Duration { get; set; } = HouseStyle.Motion;

    public EaseType Ease { get; set; } = EaseType.QuadOut;

    public bool Invert { get; set; }

    /// <summary>
    /// Invert swaps the places: true with Invert set gives HidePosition, false gives ShowPosition.
    /// </summary>
    Rectangle Wanted => Model.Value.Value ^ Invert ? ShowPosition : HidePosition;

    protected override void CustomInit()
    {
        // The first placement is a jump; only later changes slide.
        Target.AnchoredPosition3 = Wanted.AnchoredPosition3;
        Listen(Model.Value.OnValueChanged, (_, _) =>
        {
            World.KillTweens(Target);
            // Sets off from wherever the stopped tween left the element, so a change of mind
            // halfway does not jump.
            Target.TweenAnchoredPosition(Wanted.AnchoredPosition3, Duration).Ease(Ease);
        });
    }

    protected override void CustomUninit() => World.KillTweens(Target);
}
