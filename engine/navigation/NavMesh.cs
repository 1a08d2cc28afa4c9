using System.Numerics;
using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace Engine;

/// <summary>A place on a field, in cells.</summary>
readonly record struct NavPlace(double X, double Z, int Field)
{
    public static double Distance(NavPlace a, NavPlace b) => Math.Sqrt((a.X - b.X) * (a.X - b.X) + (a.Z - b.Z) * (a.Z - b.Z));

    /// <summary>Above 0 if one turns left at the second place to reach the third.</summary>
    public static double Turn(NavPlace a, NavPlace b, NavPlace c) => (b.X - a.X) * (c.Z - a.Z) - (b.Z - a.Z) * (c.X - a.X);
}

/// <summary>A rectangle of cells that one can cross in every direction. Sides are counted in cells, heights in metres.</summary>
struct NavField
{
    public const int Nowhere = -1;

    public int Left, Back, Right, Front;
    public float Low, High;
    public int FirstDoor, Doors;
    public bool IsSafe; // whether a walker has room there; else straight ways may brush it, but end elsewhere
    public int Island; // fields that one can walk between share it; or nowhere
}

/// <summary>A stretch of a field's side that leads on to another field.</summary>
struct NavDoor
{
    public int To;
    public int Side; // of the field, as in GroundScan.Sides
    public int From, Until; // along the side
}

/// <summary>A corner that a way can bend around, between two stretches of border.</summary>
struct NavBend
{
    public NavPlace At, Before, After;
    public int FirstWay, Ways;

    /// <summary>True if a straight way from a place only brushes the corner there, as the shortest ways do.</summary>
    public readonly bool IsBrushed(NavPlace from)
    {
        var (before, after) = (NavPlace.Turn(from, At, Before), NavPlace.Turn(from, At, After));
        var slack = NavPlace.Distance(from, At);
        return before >= -slack && after >= -slack || before <= slack && after <= slack;
    }
}

/// <summary>A straight way from a corner to another.</summary>
readonly record struct NavWay(int To, float Length);

/// <summary>The walkable ground of a level: fields and the doors between them, corners and the straight ways between those, and the level itself for exact heights. Never changes.</summary>
sealed class NavMesh
{
    const float FeetOffGround = 0.05f;

    readonly Obstacle[] _level;
    readonly BoundsTree _tree;
    readonly BoundsTree _fieldTree = new();
    readonly Walker _walker;

    public NavMesh(Obstacle[] level, BoundsTree tree, Walker walker, NavData data)
    {
        (_level, _tree, _walker, Data) = (level, tree, walker, data);
        var boxes = new Bounds[data.Fields.Length];
        for (var i = 0; i < boxes.Length; i++)
        {
            ref readonly var field = ref data.Fields[i];
            boxes[i] = new Bounds(At(field.Left, field.Back, field.Low), At(field.Right, field.Front, field.High));
        }
        _fieldTree.Build(boxes);
    }

    public NavData Data { get; }

    Vector3 At(double x, double z, float y) => new((float)(Data.Origin.X + x * Data.Cell), y, (float)(Data.Origin.Y + z * Data.Cell));

    /// <summary>Where a place lies in the world, on the ground of the level.</summary>
    public Vector3 OnGround(NavPlace place)
    {
        ref readonly var field = ref Data.Fields[place.Field];
        // A field is less high than a storey, so the highest ground within its reach is its own.
        var above = At(place.X, place.Z, field.High + _walker.StepHeight);
        var down = new Vector3(0, field.Low - 2 * _walker.StepHeight - above.Y, 0);
        var middle = above + new Vector3(0, _walker.Radius, 0);
        var (ground, feet) = (1f, 1f); // parts of the way down
        var walk = _tree.Within(Bounds.Of(above + down, middle).Grown(_walker.Radius));
        while (walk.MoveNext())
        {
            ref readonly var piece = ref _level[walk.Current];
            ground = MathF.Min(ground, piece.Cast(above, -Vector3.UnitY) / -down.Y);
            feet = MathF.Min(feet, piece.Stop(middle, middle, down, _walker.Radius, 1, out _, out _));
        }
        // Round feet rest a little above the middle of slopes and edges. Whoever walks here compares them with this point.
        return above + down * MathF.Min(ground, feet + FeetOffGround / -down.Y);
    }

    /// <summary>The walkable place nearest to a point of the world; null if there is none within the radius.</summary>
    public (NavPlace Place, Vector3 Point)? Nearest(Vector3 point, float radius)
    {
        (NavPlace, Vector3)? best = null;
        var x = (point.X - Data.Origin.X) / (double)Data.Cell;
        var z = (point.Z - Data.Origin.Y) / (double)Data.Cell;
        var walk = _fieldTree.Within(new Bounds(point, point).Grown(radius));
        while (walk.MoveNext())
        {
            ref readonly var field = ref Data.Fields[walk.Current];
            if (!field.IsSafe || field.Island == NavField.Nowhere)
                continue;
            var place = new NavPlace(Math.Clamp(x, field.Left, field.Right), Math.Clamp(z, field.Back, field.Front), walk.Current);
            // The least it can be, before the exact height is looked up.
            if (Vector3.Distance(point, At(place.X, place.Z, Math.Clamp(point.Y, field.Low, field.High))) > radius + _walker.StepHeight)
                continue;
            var on = OnGround(place);
            var distance = Vector3.Distance(point, on);
            if (distance > radius)
                continue;
            radius = distance;
            best = (place, on);
        }
        return best;
    }
}

/// <summary>What is baked and kept of a <see cref="NavMesh"/>.</summary>
sealed record NavData(float Cell, Vector2 Origin, NavField[] Fields, NavDoor[] Doors, NavBend[] Corners, NavWay[] Ways)
{
    const int Version = 1;
    const double Tiny = 1e-6;
    const float StoreyApart = 0.4f;

    /// <summary>True if one can walk straight from a place to another.</summary>
    public bool IsStraight(NavPlace from, NavPlace to)
    {
        var (wayX, wayZ) = (to.X - from.X, to.Z - from.Z);
        var (perX, perZ) = (1 / wayX, 1 / wayZ);
        var at = from.Field;
        var gone = 0.0;
        for (var steps = 0; steps < Fields.Length; steps++)
        {
            if (at == to.Field)
                return true;
            ref readonly var field = ref Fields[at];
            var (partX, partZ) = (Leaves(from.X, perX, field.Left, field.Right), Leaves(from.Z, perZ, field.Back, field.Front));
            gone = Math.Max(gone, Math.Min(partX, partZ));
            if (gone >= 1 - Tiny && IsBeside(field, Fields[to.Field]))
                return true;
            var next = GroundScan.None;
            if (partX <= partZ + Tiny)
                next = Through(field, wayX > 0 ? 0 : 2, from.Z + wayZ * Math.Min(partX, 1));
            if (next < 0 && partZ <= partX + Tiny)
                next = Through(field, wayZ > 0 ? 1 : 3, from.X + wayX * Math.Min(partZ, 1));
            if (next < 0 || gone > 1 + Tiny)
                return false;
            at = next;
        }
        return false;
    }

    /// <summary>True if two fields that share a place there are on the same storey.</summary>
    static bool IsBeside(in NavField one, in NavField other) => one.Low < other.High + StoreyApart && other.Low < one.High + StoreyApart;

    /// <summary>The part of the way after which it leaves a stretch, by the parts it takes for one cell.</summary>
    static double Leaves(double from, double perCell, int low, int high) =>
        Math.Abs(perCell) > 1 / Tiny ? double.PositiveInfinity : ((perCell > 0 ? high : low) - from) * perCell;

    int Through(in NavField field, int side, double along)
    {
        for (var i = field.FirstDoor; i < field.FirstDoor + field.Doors; i++)
            if (Doors[i].Side == side && along >= Doors[i].From - Tiny && along <= Doors[i].Until + Tiny)
                return Doors[i].To;
        return GroundScan.None;
    }

    /// <summary>All of it as bytes, behind their checksum.</summary>
    public byte[] Save()
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        writer.Write(Version);
        writer.Write(Cell);
        writer.Write(Origin.X);
        writer.Write(Origin.Y);
        Write(writer, Fields);
        Write(writer, Doors);
        Write(writer, Corners);
        Write(writer, Ways);
        var content = stream.ToArray();
        return [.. SHA256.HashData(content), .. content];
    }

    /// <summary>What <see cref="Save"/> kept, or null if it is damaged or of another version.</summary>
    public static NavData? Load(byte[] saved)
    {
        const int Sum = SHA256.HashSizeInBytes;
        if (saved.Length <= Sum || !SHA256.HashData(saved.AsSpan(Sum)).AsSpan().SequenceEqual(saved.AsSpan(0, Sum)))
            return null;
        using var reader = new BinaryReader(new MemoryStream(saved, Sum, saved.Length - Sum));
        return reader.ReadInt32() != Version ? null : new NavData(
            reader.ReadSingle(), new Vector2(reader.ReadSingle(), reader.ReadSingle()),
            Read<NavField>(reader), Read<NavDoor>(reader), Read<NavBend>(reader), Read<NavWay>(reader));
    }

    static void Write<T>(BinaryWriter writer, T[] items) where T : unmanaged
    {
        writer.Write(items.Length);
        writer.Write(MemoryMarshal.AsBytes(items.AsSpan()));
    }

    static T[] Read<T>(BinaryReader reader) where T : unmanaged
    {
        var items = new T[reader.ReadInt32()];
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(items.AsSpan()));
        return items;
    }
}
