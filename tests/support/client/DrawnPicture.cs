using Client.Views;

namespace Tests.ClientMatch;

public enum DrawnPart
{
    Nothing,
    Head,
    Torso,
    Arms,
    Legs,
}

/// <summary>A character's skin as its bones have it now, drawn from one side without perspective. Each cell knows what it shows.</summary>
sealed class DrawnPicture
{
    public const int Cells = Side * Side;

    /// <summary>The width of a cell in metres.</summary>
    const float Cell = 0.015f;

    /// <summary>In cells.</summary>
    const int Side = 160;

    readonly DrawnPart[] _parts = new DrawnPart[Cells];
    readonly float[] _depths = new float[Cells];
    Vector3 _corner,
        _right;

    public DrawnPart this[int cell] => _parts[cell];

    /// <param name="feet">They are in the middle, a little above the lower edge.</param>
    /// <param name="ahead">The level direction in which the observer looks.</param>
    public void Draw(SkinnedMeshRenderer skin, Vector3 feet, Vector3 ahead)
    {
        Array.Clear(_parts);
        Array.Fill(_depths, float.PositiveInfinity);
        _right = Vector3.Cross(Vector3.UnitY, ahead);
        _corner = feet - _right * (Side * Cell / 2) - Vector3.UnitY * 0.2f;
        var mesh = skin.Mesh!;
        var bones = mesh.Bones.ToArray().Select(bone => skin.Root.GetPart(bone.Name)).ToArray();
        var parts = mesh.Bones.ToArray().Select(bone => FindPart(bone.Name)).ToArray();
        var points = new Vector3[mesh.Positions.Length];
        var shown = new DrawnPart[points.Length];
        for (var i = 0; i < points.Length; i++)
        {
            var place = -_corner;
            var heaviest = 0f;
            for (var joint = 0; joint < 4; joint++)
            {
                var weight = mesh.Weights.Span[i][joint];
                if (weight == 0)
                    continue;
                var bone = mesh.Joints.Span[4 * i + joint];
                place += weight * bones[bone].ToWorld(Vector3.Transform(mesh.Positions.Span[i], mesh.Bones.Span[bone].ToBone));
                if (weight <= heaviest)
                    continue;
                heaviest = weight;
                shown[i] = parts[bone];
            }
            points[i] = new(Vector3.Dot(place, _right) / Cell, place.Y / Cell, Vector3.Dot(place, ahead));
        }
        var corners = mesh.Triangles.Span;
        for (var i = 0; i < corners.Length; i += 3)
            Fill(points[corners[i]], points[corners[i + 1]], points[corners[i + 2]], shown[corners[i]]);
    }

    /// <summary>The middle of a cell, in the plane through the feet.</summary>
    public Vector3 GetPlace(int cell) => _corner + _right * ((cell % Side + 0.5f) * Cell) + Vector3.UnitY * ((cell / Side + 0.5f) * Cell);

    /// <summary>The distance in metres from a cell to the nearest one that shows something.</summary>
    public float DistanceToDrawn(int cell)
    {
        var nearest = int.MaxValue;
        for (var other = 0; other < Cells; other++)
        {
            if (_parts[other] == DrawnPart.Nothing)
                continue;
            var x = other % Side - cell % Side;
            var y = other / Side - cell / Side;
            nearest = Math.Min(nearest, x * x + y * y);
        }
        return MathF.Sqrt(nearest) * Cell;
    }

    /// <summary>Draws a triangle, given in cells and metres of depth, wherever nothing nearer is.</summary>
    void Fill(Vector3 a, Vector3 b, Vector3 c, DrawnPart part)
    {
        var area = Cross(a, b, c);
        if (area == 0)
            return;
        var low = Vector3.Max(Vector3.Min(a, Vector3.Min(b, c)), Vector3.Zero);
        var high = Vector3.Min(Vector3.Max(a, Vector3.Max(b, c)), new(Side - 1));
        for (var row = (int)low.Y; row <= (int)high.Y; row++)
        for (var column = (int)low.X; column <= (int)high.X; column++)
        {
            var center = new Vector3(column + 0.5f, row + 0.5f, 0);
            var ofA = Cross(center, b, c) / area;
            var ofB = Cross(a, center, c) / area;
            var ofC = 1 - ofA - ofB;
            var depth = ofA * a.Z + ofB * b.Z + ofC * c.Z;
            var cell = row * Side + column;
            if (ofA < 0 || ofB < 0 || ofC < 0 || depth >= _depths[cell])
                continue;
            _depths[cell] = depth;
            _parts[cell] = part;
        }
    }

    static float Cross(Vector3 a, Vector3 b, Vector3 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);

    static DrawnPart FindPart(string bone) =>
        bone switch
        {
            "Head" or "Neck" => DrawnPart.Head,
            _ when bone.Contains("Arm") || bone.Contains("Hand") || bone.Contains("Fingers") => DrawnPart.Arms,
            _ when bone.Contains("Leg") || bone.Contains("Foot") || bone.Contains("Toes") => DrawnPart.Legs,
            _ => DrawnPart.Torso,
        };
}
