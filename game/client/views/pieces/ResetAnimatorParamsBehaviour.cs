namespace Client.Views;

/// <summary>Takes a trigger back when an animator state begins, or when it has played through or is left.</summary>
public class ResetAnimatorParamsBehaviour(string paramName) : StateHook
{
    public bool ResetOnEnter { get; init; }

    public bool ResetOnExit { get; init; }

    public override void Enter(Animator animator)
    {
        if (ResetOnEnter)
            animator.ResetTrigger(paramName);
    }

    public override void Update(Animator animator, float normalizedTime)
    {
        if (normalizedTime >= 1)
            Exit(animator);
    }

    public override void Exit(Animator animator)
    {
        if (ResetOnExit)
            animator.ResetTrigger(paramName);
    }
}
