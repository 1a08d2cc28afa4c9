using System.Security.Cryptography;

namespace Engine;

/// <summary>
/// Bakes a navigation mesh from the colliders on and below its object. Paths use the mesh while the component is enabled.
/// </summary>
public sealed class WalkableArea : Component
{
    /// <summary>Generated levels differ every time, so their meshes must not pile up.</summary>
    const int MaxCachedMeshes = 32;

    /// <summary>The layers whose colliders make the level.</summary>
    public int Layers { get; set; } = Engine.Layers.All;

    /// <summary>The agent's radius in metres, which paths keep from walls.</summary>
    public float Radius { get; set; } = 0.35f;

    /// <summary>The agent's height in metres.</summary>
    public float Height { get; set; } = 1.8f;

    /// <summary>The highest step, in metres. A little less than the mover's, which needs some room to climb on slopes.</summary>
    public float StepHeight { get; set; } = 0.3f;

    /// <summary>The steepest slope, in degrees.</summary>
    public float SlopeLimit { get; set; } = 45;

    internal NavMesh? Mesh { get; private set; }

    /// <summary>
    /// Reads the colliders at once, then bakes on other threads or loads a cached mesh from the user's folder. A scene's recipe yields this
    /// task; until it ends, the previous mesh stays in use.
    /// </summary>
    public Task Bake() => Bake([Transform]);

    /// <summary>As <see cref="Bake()"/>, but makes one mesh of the colliders of several hierarchies instead of its own.</summary>
    public Task Bake(IEnumerable<Transform> roots)
    {
        var colliders = new List<Collider>();
        foreach (var root in roots)
            root.Object.GetAllBelow(colliders);
        var level = new List<Obstacle>();
        foreach (var collider in colliders)
        {
            if (
                collider is Mover
                || collider.IsTrigger
                || !collider.IsEnabled
                || (Layers & Engine.Layers.Of(collider.Object.Layer)) == 0
                || collider.Body is not null
            )
                continue;
            collider.CatchUp();
            // Rounding must not leave a face outside.
            collider.Collect(collider.Bounds.Grown(0.01f), level);
        }
        if (level.Count == 0)
        {
            Mesh = null;
            return Task.CompletedTask;
        }
        var walker = new Walker(Radius, Height, StepHeight, SlopeLimit);
        var folder = Path.Combine(World.Host.Folders.User, "navigation");
        // A dedicated thread is used, because baking takes seconds and the thread pool may be busy.
        return Task.Factory.StartNew(
            () => Mesh = Bake([.. level], walker, folder),
            CancellationToken.None,
            TaskCreationOptions.LongRunning,
            TaskScheduler.Default
        );
    }

    NavMesh Bake(Obstacle[] level, Walker walker, string folder)
    {
        var boxes = new Bounds[level.Length];
        for (var i = 0; i < level.Length; i++)
            boxes[i] = level[i].Bounds;
        var tree = new BoundsTree();
        tree.Build(boxes);

        var file = Path.Combine(folder, NameOf(level, walker) + ".ground");
        if (Read(file) is { } saved && NavData.Load(saved) is { } known)
            return new NavMesh(level, tree, walker, known);
        var scan = new GroundScan(level, tree, walker);
        var fieldBuilder = new FieldBuilder(scan);
        var data = new NavData(
            scan.Cell,
            scan.Origin,
            fieldBuilder.Fields,
            fieldBuilder.Portals,
            [.. new GroundBorder(scan, fieldBuilder).Corners],
            []
        );
        data = data with { Edges = GroundBorder.Connect(data) };
        try
        {
            StoredFile.Write(file, data.Save());
            foreach (
                var old in new DirectoryInfo(folder)
                    .GetFiles("*.ground")
                    .OrderByDescending(kept => kept.LastWriteTimeUtc)
                    .Skip(MaxCachedMeshes)
            )
                old.Delete();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // It only costs time at the next start.
            World.Post(() => World.Host.Console.Warning($"The navigation mesh could not be cached in {file}: {error.Message}"));
        }
        return new NavMesh(level, tree, walker, data);
    }

    static byte[]? Read(string file)
    {
        try
        {
            return File.Exists(file) ? File.ReadAllBytes(file) : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>The cache key of a level and an agent.</summary>
    static string NameOf(Obstacle[] level, Walker walker)
    {
        using var content = new MemoryStream();
        using var writer = new BinaryWriter(content);
        foreach (var number in new[] { walker.Radius, walker.Height, walker.StepHeight, walker.SlopeLimit })
            writer.Write(number);
        foreach (ref readonly var piece in level.AsSpan())
            piece.Write(writer);
        return Convert.ToHexString(SHA256.HashData(content.ToArray()))[..32];
    }

    /// <inheritdoc/>
    protected internal override void Enabled() => World.Navigation.Areas.Add(this);

    /// <inheritdoc/>
    protected internal override void Disabled() => World.Navigation.Areas.Remove(this);
}
