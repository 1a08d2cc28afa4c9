using System.Numerics;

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

    public int Left,
        Back,
        Right,
        Front;
    public float Low,
        High;
    public int FirstPortal,
        Portals;

    /// <summary>Whether a walker has room here. Straight segments may touch an unsafe field but never end in one.</summary>
    public bool IsSafe;

    /// <summary>The connected component that the field belongs to, or <see cref="Nowhere"/>.</summary>
    public int Island;
}

/// <summary>
/// An immutable navigation mesh: rectangular fields with portals, a visibility graph of corners, and the level geometry for exact heights.
/// </summary>
sealed class NavMesh
{
    const float FeetOffGround = 0.05f;

    readonly Obstacle[] _level;
    readonly BoundsTree _tree;
    readonly BoundsTree _fieldTree = new();
    readonly Walker _walker;

    public NavMesh(Obstacle[] level, BoundsTree tree, Walker walker, NavData data)
    {
        _level = level;
        _tree = tree;
        _walker = walker;
        Data = data;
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
        var ground = 1f;
        // Both are fractions of the downward cast.
        var feet = 1f;
        var walk = _tree.Within(Bounds.Of(above + down, middle).Grown(_walker.Radius));
        while (walk.MoveNext())
        {
            ref readonly var piece = ref _level[walk.Current];
            ground = MathF.Min(ground, piece.Cast(above, -Vector3.UnitY) / -down.Y);
            var part = piece.Stop(middle, middle, down, _walker.Radius, 1, out _, out var contact);
            // What feet can't step onto is no ground: they stand beside it.
            if (contact.Y <= above.Y)
                feet = MathF.Min(feet, part);
        }
        // A capsule rests slightly above slopes and edges, and agents compare their position with this point.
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
            // A lower bound of the distance, which avoids looking up the exact height.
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
