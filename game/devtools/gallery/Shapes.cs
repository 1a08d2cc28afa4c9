/*
 * Makes a box and a ball once, in code, and shares those meshes among the bodies that Add creates.
 * Both measure 1 across and are centred on their origin, so a body's size is simply its scale. Add
 * gives each body a new material, which callers may change without affecting another body.
 */
namespace Game.DevTools;

/// <summary>Simple bodies for developer scenes, one metre across.</summary>
public static class Shapes
{
    public static Mesh Box { get; } = MakeBox();

    public static Mesh Ball { get; } = MakeBall();

    /// <summary>A body with a material of its own.</summary>
    public static MeshRenderer Add(SceneObject under, Mesh mesh, string color, Vector3 place, Vector3 size)
    {
        var body = under
            .AddChild(mesh.Name)
            .Add<MeshRenderer>(shown =>
            {
                shown.Mesh = mesh;
                shown.Material = new Material(Material.Lit) { Color = Color.Hex(color) };
            });
        body.Transform.LocalPosition = place;
        body.Transform.LocalScale = size;
        return body;
    }

    static Mesh MakeBox()
    {
        var corners = new List<Vector3>();
        var normals = new List<Vector3>();
        var triangles = new List<int>();
        foreach (var normal in new[] { Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ })
        {
            // Shifting the normal's parts gives an axis at right angles to it, and the cross
            // product gives the third. For (1, 0, 0) they are (0, 0, 1) and (0, -1, 0).
            var side = new Vector3(normal.Y, normal.Z, normal.X);
            var up = Vector3.Cross(normal, side);
            var first = corners.Count;
            foreach (var (x, y) in new[] { (-1, -1), (1, -1), (1, 1), (-1, 1) })
            {
                // Faces do not share corners, since each corner carries its face's normal and a
                // shared one would blur the edges. That makes 24 corners.
                corners.Add((normal + side * x + up * y) / 2);
                normals.Add(normal);
            }
            triangles.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }
        return new Mesh("Box", [.. corners], [.. triangles]) { Normals = normals.ToArray() };
    }

    static Mesh MakeBall()
    {
        const int Rings = 24;
        var corners = new List<Vector3>();
        var triangles = new List<int>();
        // Pitch runs from -90 to 90 and yaw from 0 to 360, both in steps of 7.5 degrees. The last
        // step repeats the place of the first to close the ball.
        for (var ring = 0; ring <= Rings; ring++)
        for (var step = 0; step <= Rings * 2; step++)
        {
            corners.Add(Vector3.Transform(Vector3.UnitZ, Rotations.FromEuler(ring * 180f / Rings - 90, step * 180f / Rings)));
            // The last ring and the last step only supply corners for the squares before them.
            if (ring == Rings || step == Rings * 2)
                continue;
            // A ring has 49 corners, so ring 1, step 2 is corner 51 and the one beyond it in the
            // next ring is 100.
            var first = ring * (Rings * 2 + 1) + step;
            triangles.AddRange([first, first + Rings * 2 + 1, first + 1, first + 1, first + Rings * 2 + 1, first + Rings * 2 + 2]);
        }
        // Corners of length 1 serve as normals as they are, and halved as positions.
        return new Mesh("Ball", [.. corners.Select(corner => corner / 2)], [.. triangles]) { Normals = corners.ToArray() };
    }
}
