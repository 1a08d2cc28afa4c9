namespace Client.Views;

/// <summary>Pulls hands to target objects. It sits on the object of its animator, after the character view.</summary>
public class IKController : Component, IPoseListener
{
    readonly Dictionary<IkGoal, Transform> _goalTargets = [];

    public Animator Animator { get; set; } = null!;

    public void Init() => _goalTargets.Clear();

    public void Uninit() => _goalTargets.Clear();

    /// <summary>Without a target the hand is left to the clips.</summary>
    public void SetTargetPosition(IkGoal goal, Transform? target)
    {
        if (target is not null)
        {
            _goalTargets[goal] = target;
            return;
        }
        _goalTargets.Remove(goal);
        Animator.SetGoalPosition(goal, Vector3.Zero, 0);
    }

    public void RemoveTargetPosition(IkGoal goal) => SetTargetPosition(goal, null);

    void IPoseListener.SetGoals(Animator animator)
    {
        foreach (var (goal, target) in _goalTargets)
            animator.SetGoal(goal, target, positionWeight: 1, rotationWeight: 0);
    }
}
