namespace Client.Views;

public static class AnimatorExtensions
{
    /// <summary>Sets the speed at which a clip takes the given time. For no time at all it plays at its normal speed.</summary>
    public static void FitSpeed(this Animator animator, float clipSeconds, float seconds) =>
        animator.Speed = seconds > 0 ? clipSeconds / seconds : 1;
}
