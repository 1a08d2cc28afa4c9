using System.Numerics;
using Engine;

namespace Game.Match;

/// <summary>The body of a character: what is hit, what moves, and how it moves. Server and client use the same.</summary>
public class CharacterSettings : Component
{
    public Collider Head { get; set; } = null!;

    public Collider Body { get; set; } = null!;

    public List<Collider> HitBoxes { get; } = [];

    /// <summary>Where its shots start.</summary>
    public Transform PivotShoot { get; set; } = null!;

    public Mover CharacterCollider { get; set; } = null!;

    /// <summary>Is kept out of walls.</summary>
    public CapsuleCollider UnstuckCollider { get; set; } = null!;

    /// <summary>What the fall gains in one second, in metres a fixed step.</summary>
    public float Gravity { get; set; } = -1;

    /// <summary>Metres up in the first fixed step of a jump.</summary>
    public float JumpForce { get; set; } = 2;

    /// <summary>From the feet.</summary>
    public Vector3 OffsetCheckIsGroundSphere { get; set; }

    public float RadiusCheckIsGroundSphere { get; set; } = 0.5f;

    /// <summary>Who sees one of these points sees the character.</summary>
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
