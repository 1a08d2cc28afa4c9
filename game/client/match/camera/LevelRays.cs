namespace Game.Match;

static class LevelRays
{
    /// <summary>How far a ray gets before it meets the level; its whole length if it meets nothing.</summary>
    public static float DistanceToLevel(this PhysicsSpace physics, Vector3 from, Vector3 direction, float length, Span<RayHit> hits)
    {
        var count = physics.CastRay(from, direction, length, Layers.Of(PhysicsLayers.Level), hits, Triggers.Skip);
        foreach (var hit in hits[..count])
            length = Math.Min(length, hit.Distance);
        return length;
    }
}
