/*
 * Moves its object in a straight line and puts it back at the start when the time is up. Apart
 * from that movement, SetGoals gives the animator a position and a rotation for each hand, taken
 * from the pivots. The weights and IkPass can be changed at any moment, as they are read anew at
 * each call.
 */
namespace Game.DevTools;

/// <summary>Moves its object along and back, and pulls the hands of the animator beside it to two places.</summary>
public sealed class IkTest : Component, IPoseListener
{
    Vector3 _start;
    float _timeLeft;

    public Transform? LeftHandPivot { get; set; }

    public Transform? RightHandPivot { get; set; }

    public float LeftWeight { get; set; }

    public float RightWeight { get; set; }

    /// <summary>Whether inverse kinematics is applied.</summary>
    public bool IkPass { get; set; }

    public float Speed { get; set; } = 3;

    public float TimeReturn { get; set; } = 2;

    public Vector3 MovingVector { get; set; } = Vector3.UnitZ;

    protected override void Started()
    {
        _start = Transform.Position;
        _timeLeft = TimeReturn;
    }

    protected override void Frame()
    {
        _timeLeft -= World.FrameTime;
        if (_timeLeft < 0)
        {
            Transform.Position = _start;
            _timeLeft = TimeReturn;
        }
        // Only the direction of MovingVector counts, not its length: with Speed 3 and TimeReturn 2
        // the object gets about 6 units away before it returns.
        Transform.Position += Vectors.Normalize(MovingVector) * Speed * World.FrameTime;
    }

    void IPoseListener.SetGoals(Animator animator)
    {
        Pull(IkGoal.LeftHand, LeftHandPivot, LeftWeight);
        Pull(IkGoal.RightHand, RightHandPivot, RightWeight);

        void Pull(IkGoal hand, Transform? to, float weight)
        {
            // A hand without a pivot gets no goal at all; with IkPass off, a hand with one still
            // gets its goal, at weight 0.
            if (to is null)
                return;
            animator.SetGoalPosition(hand, to.Position, IkPass ? weight : 0);
            animator.SetGoalRotation(hand, to.Rotation, IkPass ? weight : 0);
        }
    }
}
