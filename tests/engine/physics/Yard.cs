namespace Tests.EngineLayer;

/// <summary>A world to build small levels in: layer 20 is the level, 17 the movers, 12 the hit boxes.</summary>
sealed class Yard : IDisposable
{
    public const int Level = 20;
    public const int Movers = 17;
    public const int HitBoxes = 12;

    public Yard(string? userFolder = null, Library? library = null)
    {
        World = new World(new Host { Folders = new Folders("data", userFolder ?? Path.GetTempPath()), Library = library ?? new Library() });
        Physics.SetLayerCollision(Movers, Level);
        World.Error += (error, _) => Errors.Add(error);
    }

    public World World { get; }

    public List<Exception> Errors { get; } = [];

    public PhysicsSpace Physics => World.Physics;

    public SceneObject Object(Vector3 at, int layer = Level, Vector3 euler = default)
    {
        var made = World.Create("Piece");
        made.Layer = layer;
        made.Transform.Set(at, Rotations.FromEuler(euler));
        return made;
    }

    public BoxCollider Box(Vector3 center, Vector3 size, int layer = Level, Vector3 euler = default)
    {
        var box = Object(center, layer, euler).Add<BoxCollider>();
        box.Size = size;
        return box;
    }

    /// <summary>Flat ground with its top at height 0.</summary>
    public BoxCollider Ground(float size = 100) => Box(new(0, -0.5f, 0), new(size, 1, size));

    public Mover Mover(Vector3 feet) => Object(feet, Movers).Add<Mover>();

    /// <summary>Casts on the level and the hit boxes and returns what is met, from near to far.</summary>
    public RayHit[] Cast(Vector3 from, Vector3 direction, float length = 100)
    {
        var hits = new RayHit[100];
        var count = Physics.CastRay(from, direction, length, Layers.Of(Level, HitBoxes), hits);
        return [.. hits.Take(count).OrderBy(hit => hit.Distance)];
    }

    /// <summary>A closed box as a mesh, with a hollow inside if its size is given.</summary>
    public static CollisionMesh Crate(Vector3 size, Vector3 hollow = default)
    {
        int[] triangles =
        [
            0,
            2,
            3,
            0,
            3,
            1, // towards -Z
            5,
            7,
            6,
            5,
            6,
            4, // towards +Z
            4,
            6,
            2,
            4,
            2,
            0, // left
            1,
            3,
            7,
            1,
            7,
            5, // right
            2,
            6,
            7,
            2,
            7,
            3, // top
            4,
            0,
            1,
            4,
            1,
            5, // bottom
        ];
        var corners = new Vector3[16];
        for (var i = 0; i < 16; i++)
            corners[i] = (i < 8 ? size : hollow) / 2 * new Vector3((i & 1) == 0 ? -1 : 1, (i & 2) == 0 ? -1 : 1, (i & 4) == 0 ? -1 : 1);
        // In reverse order, the triangles of the hollow face inwards.
        return new CollisionMesh(corners, [.. triangles, .. triangles.Reverse().Select(corner => corner + 8)]);
    }

    public void Dispose() => World.Dispose();
}
