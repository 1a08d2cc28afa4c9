using System.Numerics;

namespace Engine;

/// <summary>A shape that queries, movers and bodies meet while it runs. It stands where its object stands, at the object's scale.</summary>
public abstract class Collider : Component
{
    private protected Collider()
    {
    }

    /// <summary>True if things pass through it: it stops nobody and only tells who is inside (see <see cref="ITriggerListener"/>).</summary>
    public bool IsTrigger { get; set; }

    /// <summary>Share of the speed that a body keeps when it bounces off, 0 to 1.</summary>
    public float Bounce { get; set; }

    /// <summary>Grip between this and a body: 0 is ice, 1 is rubber.</summary>
    public float Friction { get; set; } = 0.5f;

    /// <summary>The object of the rigid body that this belongs to, or else its own.</summary>
    public SceneObject Owner => throw new NotImplementedException();

    /// <summary>Casts a ray against this collider alone, whatever stands between and whether or not it is enabled.</summary>
    public bool CastRay(Vector3 from, Vector3 direction, float length, out RayHit hit) => throw new NotImplementedException();

    /// <summary>The point of its surface or inside that is nearest to a point of the world: that point itself if it is inside.</summary>
    public Vector3 ClosestPoint(Vector3 point) => throw new NotImplementedException();
}

/// <summary>A box along the axes of its object.</summary>
public sealed class BoxCollider : Collider
{
    /// <summary>Its middle, in the object's space.</summary>
    public Vector3 Center { get; set; }

    /// <summary>Its full width, height and depth, before the object's scale.</summary>
    public Vector3 Size { get; set; } = Vector3.One;
}

/// <summary>A sphere. An uneven scale counts with its greatest axis.</summary>
public sealed class SphereCollider : Collider
{
    /// <summary>Its middle, in the object's space.</summary>
    public Vector3 Center { get; set; }

    /// <summary>Its radius, before the object's scale.</summary>
    public float Radius { get; set; } = 0.5f;
}

/// <summary>An axis of an object.</summary>
public enum Axis
{
    /// <summary>To its right.</summary>
    X,

    /// <summary>Up.</summary>
    Y,

    /// <summary>Forward.</summary>
    Z,
}

/// <summary>A capsule along one axis of its object.</summary>
public sealed class CapsuleCollider : Collider
{
    /// <summary>Its middle, in the object's space.</summary>
    public Vector3 Center { get; set; }

    /// <summary>The radius of its round ends, before the object's scale.</summary>
    public float Radius { get; set; } = 0.5f;

    /// <summary>Its full length, round ends included, before the object's scale.</summary>
    public float Height { get; set; } = 2;

    /// <summary>The axis that it lies along.</summary>
    public Axis Axis { get; set; } = Axis.Y;

    /// <summary>
    /// True if this capsule, where it stands now, is inside another collider; then also the direction and distance that free
    /// it. Layers and enabled flags don't matter.
    /// </summary>
    public bool Penetrates(Collider other, out Vector3 direction, out float distance) => throw new NotImplementedException();
}

/// <summary>The surface of a mesh, or all that a convex one holds.</summary>
public sealed class MeshCollider : Collider
{
    /// <summary>Its triangles. Without any it meets nothing.</summary>
    public CollisionMesh? Mesh { get; set; }

    /// <summary>True if it fills the hull of its mesh. Only such a one can belong to a moving body.</summary>
    public bool IsConvex { get; set; }
}
