/*
 * Loads one level into a separate world and answers questions about its geometry, markers and
 * triangle counts for the content tests. The constructor does all the loading, and Hits, Touches
 * and MaxTrianglesSeenFrom then work on the finished map. The instance owns its world and a
 * temporary user folder, so it must be disposed.
 */
namespace Tests.Content;

/// <summary>A level's file in a world of its own, furnished as the game furnishes it.</summary>
sealed class LoadedLevel : IDisposable
{
    public const float Eye = 1.65f;

    static readonly int _levelMask = Layers.Of(9);

    readonly string _userFolder = Directory.CreateTempSubdirectory("level").FullName;
    readonly List<Marker> _markers = [];
    /// <summary>
    /// Both buffers are reused by each query, and only whether the count is above zero matters, so
    /// their size does not limit the answer.
    /// </summary>
    readonly RayHit[] _hits = new RayHit[16];
    readonly Collider[] _touched = new Collider[4];

    public LoadedLevel(string name)
    {
        var library = new Library(Library.FindContentFolder()!);
        MatchContent.Register(library);
        World = new World(
            new Host
            {
                Clock = new ManualClock(),
                Library = library,
                Folders = new Folders("data", _userFolder),
            }
        );
        // Errors raised by the world are thrown on, so they can fail the test. The handler is set
        // before the level is added to catch trouble there as well.
        World.Error += (error, _) => throw error;
        Model = library.Load<Model>($"levels/{name}")!;
        var map = World.Create("Map");
        Model.AddTo(map);
        PhysicsLayers.SeparateEdges(map);
        // Markers are collected once, so any added later are not found by Marked.
        map.GetAllBelow(_markers);
        Camera = World.Create("Camera").Add<Camera>();
    }

    public World World { get; }

    public Model Model { get; }

    public Camera Camera { get; }

    public List<Marker> Marked(params string[] kinds) => _markers.FindAll(marker => kinds.Contains(marker.Kind));

    public bool Hits(Vector3 from, Vector3 direction, float length) =>
        World.Physics.CastRay(from, direction, length, _levelMask, _hits, Triggers.Skip) > 0;

    /// <summary>
    /// The ray ends exactly at the target. The two points must differ, because a zero vector has no
    /// direction.
    /// </summary>
    public bool IsBlocked(Vector3 from, Vector3 to) => Hits(from, Vector3.Normalize(to - from), Vector3.Distance(from, to));

    public bool Touches(Vector3 from, Vector3 to, float radius) =>
        World.Physics.OverlapCapsule(from, to, radius, _levelMask, _touched, Triggers.Skip) > 0;

    /// <summary>The largest number of triangles drawn while one turns around at a place.</summary>
    public int MaxTrianglesSeenFrom(Vector3 eye)
    {
        var max = 0;
        // Twelve views, 30 degrees apart and level with the horizon, stand for the full turn.
        for (var yaw = 0; yaw < 360; yaw += 30)
        {
            Camera.Transform.Set(eye, Rotations.FromEuler(0, yaw));
            max = Math.Max(max, TriangleBudget.Count(Camera));
        }
        return max;
    }

    public void Dispose()
    {
        // The world goes first, because its host's folders point into the directory deleted next.
        World.Dispose();
        Directory.Delete(_userFolder, recursive: true);
    }
}
