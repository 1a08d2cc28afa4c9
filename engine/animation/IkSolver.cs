using System.Numerics;

namespace Engine;

/// <summary>Hands that can be pulled to a goal.</summary>
public enum IkGoal
{
    /// <summary>The left hand.</summary>
    LeftHand,

    /// <summary>The right hand.</summary>
    RightHand,
}

/// <summary>The names of the bones used for inverse kinematics. A hand's parent and grandparent are the lower and upper arm.</summary>
public sealed record IkBones(string Body, string Head, string LeftHand, string RightHand);

/// <summary>Solves the look-at and two-bone inverse kinematics of the hands.</summary>
sealed class IkSolver
{
    // The look-at angle limit.
    const float WidestTurn = 80 * MathF.PI / 180;

    readonly Looker _body;
    readonly Looker _head;
    readonly Hand[] _hands;
    Vector3 _lookAt;
    float _bodyWeight;
    float _headWeight;

    public IkSolver(Transform root, IkBones names)
    {
        var byName = new Dictionary<string, Transform>();
        Skeleton.Collect(root, byName);
        _body = new Looker(Find(names.Body), root.Forward);
        _head = new Looker(Find(names.Head), root.Forward);
        _hands = [new Hand(Find(names.LeftHand)), new Hand(Find(names.RightHand))];

        Transform Find(string name) =>
            byName.TryGetValue(name, out var bone)
                ? bone
                : throw new KeyNotFoundException($"{root.Object.Name} has no \"{name}\" below it for its look-at and hand goals.");
    }

    public void SetLookAt(Vector3 point, float body, float head)
    {
        _lookAt = point;
        _bodyWeight = body;
        _headWeight = head;
    }

    public void SetPosition(IkGoal goal, Vector3 position, float weight)
    {
        _hands[(int)goal].Target = null;
        _hands[(int)goal].Position = position;
        _hands[(int)goal].PositionWeight = weight;
    }

    public void SetRotation(IkGoal goal, Quaternion rotation, float weight)
    {
        _hands[(int)goal].RotationTarget = null;
        _hands[(int)goal].Rotation = rotation;
        _hands[(int)goal].RotationWeight = weight;
    }

    public void SetTarget(IkGoal goal, Transform target, float positionWeight, float rotationWeight)
    {
        ref var hand = ref _hands[(int)goal];
        hand.Target = hand.RotationTarget = target;
        hand.PositionWeight = positionWeight;
        hand.RotationWeight = rotationWeight;
    }

    /// <summary>Solves the body first, since it carries head and hands, and the right hand before the left, which may hold on to it.</summary>
    public void Solve()
    {
        _body.Look(_lookAt, _bodyWeight);
        _head.Look(_lookAt, _headWeight);
        Solve(_hands[(int)IkGoal.RightHand]);
        Solve(_hands[(int)IkGoal.LeftHand]);
    }

    static void Solve(in Hand hand)
    {
        if (hand.PositionWeight > 0)
            Reach(hand.Bone, Vector3.Lerp(hand.Bone.Position, hand.Target?.Position ?? hand.Position, Math.Min(hand.PositionWeight, 1)));
        if (hand.RotationWeight > 0)
            hand.Bone.Rotation = Rotations.Lerp(hand.Bone.Rotation, hand.RotationTarget?.Rotation ?? hand.Rotation, hand.RotationWeight);
    }

    /// <summary>Bends the elbow until the hand is as far from the shoulder as the goal, then swings the arm there.</summary>
    static void Reach(Transform hand, Vector3 goal)
    {
        if (hand.Parent is not { Parent: { } upper } lower)
            return;
        var shoulder = upper.Position;
        var elbow = lower.Position;
        var wrist = hand.Position;
        var upperLength = Vector3.Distance(shoulder, elbow);
        var lowerLength = Vector3.Distance(elbow, wrist);
        if (upperLength < 0.0001f || lowerLength < 0.0001f)
            return;
        var distance = Math.Clamp(
            Vector3.Distance(shoulder, goal),
            MathF.Abs(upperLength - lowerLength) + 0.0001f,
            upperLength + lowerLength - 0.0001f
        );
        var cosine = (upperLength * upperLength + lowerLength * lowerLength - distance * distance) / (2 * upperLength * lowerLength);
        var wanted = MathF.Acos(Math.Clamp(cosine, -1, 1));
        var now = float.DegreesToRadians(Vectors.Angle(shoulder - elbow, wrist - elbow));
        var hinge = Vectors.Normalize(Vector3.Cross(shoulder - elbow, wrist - elbow));
        // A straight arm defines no bend plane, so any perpendicular axis will do.
        if (hinge == Vector3.Zero)
            hinge = Vectors.Normalize(Vector3.Cross(wrist - shoulder, upper.Up));
        lower.Rotation = Quaternion.CreateFromAxisAngle(hinge, wanted - now) * lower.Rotation;
        upper.Rotation = Arc(hand.Position - shoulder, goal - shoulder) * upper.Rotation;
    }

    /// <summary>The shortest rotation from one direction to another, limited to an angle in radians and then scaled by a weight.</summary>
    static Quaternion Arc(Vector3 from, Vector3 to, float weight = 1, float max = MathF.PI)
    {
        var axis = Vectors.Normalize(Vector3.Cross(from, to));
        var angle = float.DegreesToRadians(Vectors.Angle(from, to));
        return axis == Vector3.Zero ? Quaternion.Identity : Quaternion.CreateFromAxisAngle(axis, Math.Min(angle, max) * weight);
    }

    /// <summary>
    /// A bone that turns to look at a point. It stores the figure's forward direction in the bone's own space, taken from the rest pose.
    /// </summary>
    readonly struct Looker(Transform bone, Vector3 forward)
    {
        readonly Vector3 _forward = Vector3.Transform(forward, Quaternion.Conjugate(bone.Rotation));

        public void Look(Vector3 at, float weight)
        {
            if (weight > 0)
                bone.Rotation =
                    Arc(Vector3.Transform(_forward, bone.Rotation), at - bone.Position, Math.Min(weight, 1), WidestTurn) * bone.Rotation;
        }
    }

    struct Hand(Transform bone)
    {
        public readonly Transform Bone = bone;
        public Transform? Target;
        public Transform? RotationTarget;
        public Vector3 Position;
        public Quaternion Rotation;
        public float PositionWeight;
        public float RotationWeight;
    }
}
