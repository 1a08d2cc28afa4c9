namespace Tests.Content;

/// <summary>The triangles that one view may draw, and the level's share of them.</summary>
static class TriangleBudget
{
    public const int View = 100_000;
    public const int Level = 32_000;

    /// <summary>The opaque triangles that a camera draws now.</summary>
    public static int Count(Camera camera)
    {
        var drawn = new DrawList();
        drawn.Fill(camera.World, camera.DrawnView);
        var triangles = 0;
        foreach (var batch in drawn.Solid)
            triangles += batch.IndexCount / 3 * batch.PlaceCount;
        return triangles;
    }
}
