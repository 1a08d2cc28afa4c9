/*
 * Recreates a collider on another object by matching its concrete type and copying the settings of
 * that shape. Bounce and friction, which the shapes share, follow once the copy exists. A type
 * outside the four listed adds nothing to the target and gives false, so the caller decides what
 * that means.
 */
namespace Game.Match;

static class ColliderCopies
{
    /// <summary>Adds a collider of the same shape to another object. Returns false for a dynamic body.</summary>
    public static bool TryCopyTo(this Collider source, SceneObject target)
    {
        Collider? copy = source switch
        {
            BoxCollider from => target.Add<BoxCollider>(box =>
            {
                box.Center = from.Center;
                box.Size = from.Size;
                box.IsTrigger = from.IsTrigger;
            }),
            SphereCollider from => target.Add<SphereCollider>(sphere =>
            {
                sphere.Center = from.Center;
                sphere.Radius = from.Radius;
                sphere.IsTrigger = from.IsTrigger;
            }),
            CapsuleCollider from => target.Add<CapsuleCollider>(capsule =>
            {
                capsule.Center = from.Center;
                capsule.Radius = from.Radius;
                capsule.Height = from.Height;
                capsule.Axis = from.Axis;
                capsule.IsTrigger = from.IsTrigger;
            }),
            MeshCollider from => target.Add<MeshCollider>(mesh =>
            {
                mesh.Mesh = from.Mesh;
                mesh.IsConvex = from.IsConvex;
                mesh.IsTrigger = from.IsTrigger;
            }),
            _ => null,
        };
        if (copy is null)
            return false;
        // A setting that belongs to one shape must be copied in its own case above; these lines
        // see only the common base type.
        copy.Bounce = source.Bounce;
        copy.Friction = source.Friction;
        return true;
    }
}
