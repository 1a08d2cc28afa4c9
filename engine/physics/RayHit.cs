using System.Numerics;

namespace Engine;

/// <summary>Where a ray met a collider.</summary>
/// <param name="Collider">What was met. Its object has the tag and the layer, its root object the entity.</param>
/// <param name="Point">Where, in the world.</param>
/// <param name="Distance">How far from the start of the ray, in metres.</param>
public readonly record struct RayHit(Collider Collider, Vector3 Point, float Distance);
