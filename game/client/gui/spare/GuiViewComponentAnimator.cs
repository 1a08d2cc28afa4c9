/*
 * Applies the model's trigger and bool requests to an animator that is advanced by hand. Each
 * request passes through Handle, which stores it in _animateArgs, and the Playing coroutine reads
 * its speed from there every frame.
 */
namespace EngineCore.GuiSystem;

/// <summary>Sets parameters of an animator, which plays at the speed of the request.</summary>
public class GuiViewComponentAnimator : GuiViewComponentBase<GuiModelComponentAnimator>
{
    const float ToTheEnd = 2147483648;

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
        // Before the first request the comparison is null == false, which is false, so nothing
        // happens.
        if (_animateArgs?.IsAnimate() == false)
            AnimationEndInstantly();
    }

    protected override void CustomInit()
    {
        Animator.IsEnabled = false;
        _animateArgs = null;
        Listen(Model.SetTrigger, (_, args) => Handle(args.Key, () => Animator.SetTrigger(args.value.Name)));
        Listen(Model.SetBool, (_, args) => Handle(args.Key, () => Animator.SetBool(args.value.Name, args.value.Value)));
        Run(Playing());
    }

    void Handle(AnimateArgs request, Action set)
    {
        _animateArgs = request;
        request.Handle();
        // Finishes what the previous request started, so that the new parameter acts on a settled
        // state.
        AnimationEndInstantly();
        set();
        request.Done();
    }

    IEnumerator Playing()
    {
        while (true)
        {
            // The animator stands still until the first request. A frame of 0.02 at speed 2
            // advances it by 0.04.
            if (_animateArgs is not null)
                Animator.Advance(ProcessAggregator.DeltaTime * _animateArgs.SpeedProvider.Speed);
            yield return null;
        }
    }
}
