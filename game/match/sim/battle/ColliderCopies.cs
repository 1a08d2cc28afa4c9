/*
 * Rebuilds a collider on another scene object by its concrete type: box, sphere, capsule and mesh
 * each bring their own geometry and trigger flag, and the surface values common to them follow at
 * the end.
 */
using Engine;

namespace Game.Match;

static class ColliderCopies
{
    /// <summary>Gives another object a collider of the same shape. False for a body that moves by itself.</summary>
    public static bool TryCopyTo(this Collider source, SceneObject target)
    {
        // Values are taken as they stand, without regard to the transforms of the two objects.
        Collider? copy = source switch
        {
            BoxCollider from => target.Add<BoxCollider>(box => (box.Center, box.Size, box.IsTrigger) = (from.Center, from.Size, from.IsTrigger)),
            SphereCollider from => target.Add<SphereCollider>(sphere => (sphere.Center, sphere.Radius, sphere.IsTrigger) = (from.Center, from.Radius, from.IsTrigger)),
            CapsuleCollider from => target.Add<CapsuleCollider>(capsule =>
                (capsule.Center, capsule.Radius, capsule.Height, capsule.Axis, capsule.IsTrigger) = (from.Center, from.Radius, from.Height, from.Axis, from.IsTrigger)),
            MeshCollider from => target.Add<MeshCollider>(mesh => (mesh.Mesh, mesh.IsConvex, mesh.IsTrigger) = (from.Mesh, from.IsConvex, from.IsTrigger)),
            _ => null,
        };
        // A kind not listed above arrives here with nothing added to the target.
        if (copy is null)
            return false;
        (copy.Bounce, copy.Friction) = (source.Bounce, source.Friction);
        return true;
    }
}
