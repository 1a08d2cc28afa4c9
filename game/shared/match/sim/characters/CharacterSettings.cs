using System.Numerics;
using Engine;

namespace Game.Match;

/// <summary>A character's hit boxes, movement collider and movement parameters, used by server and client alike.</summary>
public class CharacterSettings : Component
{
    public Collider Head { get; set; } = null!;

    public Collider Body { get; set; } = null!;

    public List<Collider> HitBoxes { get; } = [];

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
