namespace Client.Views;

/// <summary>Sets a bool when an animator state begins, and again when it has played through or is left.</summary>
public class SetAnimatorParamsBehaviour(string paramName) : StateHook
{
    public bool NeedSetEnter { get; init; } = true;

    public bool ValueEnter { get; init; }

    public bool NeedSetExit { get; init; } = true;

    public bool ValueAnimationCompleted { get; init; }

    public override void Enter(Animator animator)
    {
        if (NeedSetEnter)
            animator.SetBool(paramName, ValueEnter);
    }

    public override void Update(Animator animator, float normalizedTime)
    {
        if (normalizedTime >= 1)
            Exit(animator);
    }

    public override void Exit(Animator animator)
    {
        if (NeedSetExit)
            animator.SetBool(paramName, ValueAnimationCompleted);
    }
}
