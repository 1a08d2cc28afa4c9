/*
 * Builds a fixed test level out of box colliders and one ground mesh under a given object. Build
 * lays the ground, then nine houses in a grid, then crates, then the four outer walls. One random
 * generator with a fixed seed feeds houses and crates in turn, so adding or reordering a draw
 * changes everything placed after it.
 */
using System.Numerics;
using Engine;

namespace Benchmarks.EngineLayer;

/// <summary>A level of 120 × 120 m for measurements: houses with an upper floor, ramps, stairs, crates at all angles, hilly ground.</summary>
static class ProvingGround
{
    public const int Level = 20;
    public const int Movers = 17;
    public const int HitBoxes = 12;

    const float Size = 120;

    public static void Build(SceneObject level)
    {
        var random = new Random(1);
        float Between(float from, float to) => from + (to - from) * random.NextSingle();

        Hills(level);
        for (var x = -1; x <= 1; x++)
        for (var z = -1; z <= 1; z++)
            House(level, new Vector3(x * 34, 0, z * 34), random.Next(4) * 90);
        for (var i = 0; i < 250; i++)
            Box(
                level,
                new(Between(-55, 55), 0.5f, Between(-55, 55)),
                new(Between(0.5f, 3), Between(0.6f, 2.5f), Between(0.5f, 3)),
                new(0, Between(0, 90), 0)
            );
        // One wall, 60 m out, is turned about the centre in quarter turns. It is 10 m high around
        // height 3, so it reaches from -2 to 8.
        for (var side = 0; side < 4; side++)
            Box(level, Vector3.Transform(new(0, 3, Size / 2), Rotations.FromEuler(0, side * 90)), new(Size, 10, 1), new(0, side * 90, 0));
    }

    static void House(SceneObject level, Vector3 at, float yaw)
    {
        var house = level.AddChild("House");
        house.Transform.Set(at, Rotations.FromEuler(0, yaw));
        Box(house, new(0, 0.1f, 0), new(14, 0.2f, 12), default);
        Box(house, new(1.5f, 3.1f, 0), new(11, 0.2f, 12), default); // upper floor, open above the stairs
        Box(house, new(0, 6.1f, 0), new(14, 0.2f, 12), default);
        // Each pair is a side of the house and the top of a floor. The two wall pieces cover -7 to
        // -1 and 1 to 7, which leaves a gap 2 m wide.
        foreach (var (z, floor) in new[] { (-6f, 0.2f), (6f, 0.2f), (-6f, 3.2f), (6f, 3.2f) })
        {
            Box(house, new(-4, floor + 1.45f, z), new(6, 2.9f, 0.2f), default); // a door between the two
            Box(house, new(4, floor + 1.45f, z), new(6, 2.9f, 0.2f), default);
        }
        Box(house, new(-7, 3.2f, 0), new(0.2f, 6, 12), default);
        Box(house, new(7, 3.2f, 0), new(0.2f, 6, 12), default);
        // Each step is a solid block from the floor up, so its centre rises by half of what its
        // height grows. The seventeenth is 17 × 0.1765 = 3 m high and ends at 3.2, level with the
        // upper floor.
        for (var i = 0; i < 17; i++)
            Box(house, new(-5.5f, 0.2f + 0.0882f * (i + 1), -4.2f + 0.3f * i), new(2.6f, 0.1765f * (i + 1), 0.3f), default);
        Box(house, new(-5.5f, 3.1f, 3.4f), new(3, 0.2f, 5), default);
        // At 15.3 degrees a length of 12 m climbs about 3.2 m.
        Box(house, new(0, 1.45f, 11.5f), new(3, 0.2f, 12), new(15.3f, 0, 0)); // a ramp to the upper door
    }

    static void Hills(SceneObject level)
    {
        const int Cells = 60;
        var corners = new Vector3[(Cells + 1) * (Cells + 1)];
        var triangles = new List<int>();
        for (var z = 0; z <= Cells; z++)
        for (var x = 0; x <= Cells; x++)
        {
            // Corner 0 lies at -60 m and corner 60 at 60 m, so they are 2 m apart.
            var at = new Vector2(x, z) / Cells * Size - new Vector2(Size / 2);
            corners[z * (Cells + 1) + x] = new(at.X, 0.1f * MathF.Sin(at.X * 0.4f) * MathF.Cos(at.Y * 0.3f), at.Y);
            // The last row and column only close the cells before them and start none of their
            // own.
            if (x == Cells || z == Cells)
                continue;
            var first = z * (Cells + 1) + x;
            // Splits the cell into two triangles with the same winding. Cell 0 gives 0, 61, 1 and
            // 1, 61, 62.
            triangles.AddRange([first, first + Cells + 1, first + 1, first + 1, first + Cells + 1, first + Cells + 2]);
        }
        var ground = level.AddChild("Ground");
        ground.Add<MeshCollider>().Mesh = new CollisionMesh(corners, triangles.ToArray());
    }

    static void Box(SceneObject under, Vector3 at, Vector3 size, Vector3 euler)
    {
        var made = under.AddChild("Box");
        made.Transform.LocalPosition = at;
        made.Transform.LocalEuler = euler;
        made.Add<BoxCollider>().Size = size;
    }
}
