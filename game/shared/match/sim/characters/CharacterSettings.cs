namespace Game.Match;

/// <summary>A character's hit boxes, movement collider and movement parameters, used by server and client alike.</summary>
public class CharacterSettings : Component
{
    public Collider Head { get; set; } = null!;

    /// <summary>Torso and legs.</summary>
    public Collider Body { get; set; } = null!;

    /// <summary>The arms and what they hold, from the shoulders on.</summary>
    public Collider Arms { get; set; } = null!;

    public List<Collider> HitBoxes { get; } = [];

    /// <summary>The centre of the head relative to the feet, while the character stands and looks ahead.</summary>
    public Vector3 HeadAtRest { get; set; }

    /// <summary>The shoulders relative to the feet, in the same posture.</summary>
    public Vector3 ShouldersAtRest { get; set; }

    /// <summary>
    /// Moves head and arms to where the drawn character has them. The figures are fitted to the animation clips of the soldier and the
    /// zombie; after changing those, run the benchmark "fairness".
    /// </summary>
    public Posture Posture
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            var facing = Rotations.Look(value.Look with { Y = 0 });
            // A runner leans the way he runs and sinks a little.
            var lean = 0.08f * new Vector3(value.Move.X, -value.Move.Length() / 2, value.Move.Y);
            var nod = value.Look.Y * new Vector3(0, 0.05f, -0.25f);
            var stretch = value.IsJumping ? new Vector3(0, 0.03f, 0.04f) : default;
            Head.Transform.LocalPosition = lean + Vector3.Transform(HeadAtRest + nod + stretch, facing);
            Arms.Transform.LocalPosition = lean + Vector3.Transform(ShouldersAtRest, facing);
            Arms.Transform.LocalRotation = Rotations.Look(value.Look);
        }
    }

    /// <summary>Where its shots start.</summary>
    public Transform PivotShoot { get; set; } = null!;

    public Mover CharacterCollider { get; set; } = null!;

    /// <summary>The capsule used for depenetration from walls.</summary>
    public CapsuleCollider UnstuckCollider { get; set; } = null!;

    /// <summary>The change of vertical velocity per second, with velocity in metres per fixed step.</summary>
    public float Gravity { get; set; } = -1;

    /// <summary>The initial jump velocity, in metres per fixed step.</summary>
    public float JumpForce { get; set; } = 2;

    /// <summary>The offset of the ground check sphere from the feet.</summary>
    public Vector3 OffsetCheckIsGroundSphere { get; set; }

    public float RadiusCheckIsGroundSphere { get; set; } = 0.5f;

    /// <summary>The points tested for visibility; seeing one of them is enough.</summary>
    public List<Transform> VisibleCheckers { get; } = [];

    public Transform HitboxModelRoot { get; set; } = null!;

    public Transform VisibleCheckerRoot { get; set; } = null!;

    public bool IsHitBox(Collider collider, out CharacterHitType partType)
    {
        partType =
            !HitBoxes.Contains(collider) ? CharacterHitType.Nothing
            : collider == Head ? CharacterHitType.Head
            : CharacterHitType.Body;
        return partType != CharacterHitType.Nothing;
    }
}
