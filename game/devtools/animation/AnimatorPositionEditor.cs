namespace Game.DevTools;

/// <summary>Holds a figure in the pose that a state has at one moment.</summary>
public sealed class AnimatorPositionEditor : Component
{
    public Animator Animator { get; set; } = null!;

    public string StateName { get; set; } = "";

    /// <summary>The layer that has the state; null for the first that knows it.</summary>
    public string? Layer { get; set; }

    /// <summary>The normalised time in the state.</summary>
    public float Time { get; set; }

    protected override void Woken() => Pose();

    protected override void Frame() => Pose();

    void Pose()
    {
        Animator.Speed = 1;
        Animator.Show(StateName, Time, Layer);
        Animator.Speed = 0;
    }
}
