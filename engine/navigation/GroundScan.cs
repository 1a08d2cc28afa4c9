using System.Numerics;

namespace Engine;

/// <summary>The dimensions of the agent that a navigation mesh is baked for.</summary>
readonly record struct Walker(float Radius, float Height, float StepHeight, float SlopeLimit);

/// <summary>
/// A voxel scan of where an agent can stand. Each column holds its spots from low to high, each linked to its neighbours.
/// </summary>
sealed class GroundScan
{
    public const int None = -1;

    /// <summary>Steps to the sides: right, forward, left, back.</summary>
    public static readonly (int X, int Z)[] Sides = [(1, 0), (0, 1), (-1, 0), (0, -1)];

    const int MaxColumns = 3_000_000;
    const float Slack = 0.02f;

    /// <summary>Smaller differences in height do not count as steps.</summary>
    const float MinStep = 0.06f;

    /// <summary>A surface that a column crosses. An underside has a zero normal.</summary>
    readonly record struct Surface(float Height, Vector3 Face);

    /// <summary>The ground in one cell. Its fall points downhill, and its length is the steepness.</summary>
    readonly record struct Spot(float Height, bool HasRoom, Vector2 Fall);

    readonly Obstacle[] _level;
    readonly BoundsTree _tree;
    readonly Walker _walker;
    readonly float _flat;

    /// <summary>The height below which obstacles are stepped over.</summary>
    readonly float _lift;

    /// <summary>The clearance that keeps a cell's corners one walker radius away from walls.</summary>
    readonly float _reach;

    /// <summary>The index of each column's first spot, followed by the total number of spots.</summary>
    readonly int[] _columns;

    readonly Spot[] _spots;
    readonly int[] _links;

    public GroundScan(Obstacle[] level, BoundsTree tree, Walker walker)
    {
        _level = level;
        _tree = tree;
        _walker = walker;
        _flat = MathF.Cos(float.DegreesToRadians(walker.SlopeLimit));
        _lift = walker.StepHeight + Slack;
        var size = tree.Box.Max - tree.Box.Min;
        Cell = MathF.Max(walker.Radius / 3.5f, MathF.Sqrt(size.X * size.Z / MaxColumns));
        _reach = walker.Radius + Cell * 0.71f;
        Origin = new Vector2(tree.Box.Min.X, tree.Box.Min.Z);
        Width = (int)(size.X / Cell) + 1;
        Depth = (int)(size.Z / Cell) + 1;

        var rows = new (int[] Ends, List<Spot> Spots)[Depth];
        Parallel.For(0, Depth, z => rows[z] = Scan(z));
        _columns = new int[Width * Depth + 1];
        var count = 0;
        for (var z = 0; z < Depth; z++)
        {
            for (var x = 0; x < Width; x++)
                _columns[z * Width + x + 1] = count + rows[z].Ends[x];
            count += rows[z].Spots.Count;
        }
        _spots = new Spot[count];
        for (var z = 0; z < Depth; z++)
            rows[z].Spots.CopyTo(_spots, _columns[z * Width]);

        IsSafe = new bool[count];
        IsOpen = new bool[count];
        _links = new int[count * 4];
        var isBlocked = new bool[count];
        ForEachSpot((x, z, spot) => BlockBesideLowWalls(x, z, spot, isBlocked));
        // Paths keep away from edges: safe spots by two cells, open spots by one.
        var isInner = new bool[count];
        ForEachSpot((x, z, spot) => isInner[spot] = CountAround(x, z, HeightOf(spot), null) == 9);
        ForEachSpot(
            (x, z, spot) => IsSafe[spot] = _spots[spot].HasRoom && !isBlocked[spot] && CountAround(x, z, HeightOf(spot), isInner) == 9
        );
        ForEachSpot((x, z, spot) => IsOpen[spot] = isInner[spot] && CountAround(x, z, HeightOf(spot), IsSafe) > 0);
        ForEachSpot(Link);
    }

    /// <summary>Metres from one cell to the next.</summary>
    public float Cell { get; }

    /// <summary>Where the corner of the first cell lies.</summary>
    public Vector2 Origin { get; }

    public int Width { get; }

    public int Depth { get; }

    /// <summary>For each spot, whether the walker has room there and ground all around.</summary>
    public bool[] IsSafe { get; }

    /// <summary>
    /// For each spot, whether a path may cross it: it is safe or next to a safe one. This lets paths run straight along diagonal walls.
    /// </summary>
    public bool[] IsOpen { get; }

    /// <summary>The lowest spot of a column. The others follow it, up to the first one of the next column.</summary>
    public int FirstSpot(int column) => _columns[column];

    public float HeightOf(int spot) => _spots[spot].Height;

    /// <summary>The open spot one step to a side of an open one, or none.</summary>
    public int Next(int spot, int side) => _links[spot * 4 + side];

    void ForEachSpot(Action<int, int, int> work) =>
        Parallel.For(
            0,
            Depth,
            z =>
            {
                for (var x = 0; x < Width; x++)
                for (var spot = _columns[z * Width + x]; spot < _columns[z * Width + x + 1]; spot++)
                    work(x, z, spot);
            }
        );

    (int[] Ends, List<Spot> Spots) Scan(int z)
    {
        var ends = new int[Width];
        var spots = new List<Spot>();
        var surfaces = new List<Surface>();
        for (var x = 0; x < Width; x++)
        {
            FindSurfaces(Origin.X + (x + 0.5f) * Cell, Origin.Y + (z + 0.5f) * Cell, surfaces);
            for (var i = 0; i < surfaces.Count; i++)
            {
                var (height, face) = surfaces[i];
                if (face.Y >= _flat && !IsCovered(surfaces, i))
                    spots.Add(
                        new Spot(
                            height,
                            HasRoom(new Vector3(Origin.X + (x + 0.5f) * Cell, height, Origin.Y + (z + 0.5f) * Cell)),
                            new Vector2(face.X, face.Z)
                        )
                    );
            }
            ends[x] = spots.Count;
        }
        return (ends, spots);
    }

    /// <summary>All tops and undersides over one another at a place, from low to high.</summary>
    void FindSurfaces(float x, float z, List<Surface> surfaces)
    {
        surfaces.Clear();
        var below = new Vector3(x, _tree.Box.Min.Y - 1, z);
        var above = new Vector3(x, _tree.Box.Max.Y + 1, z);
        var walk = _tree.Within(new Bounds(below, above));
        while (walk.MoveNext())
        {
            ref readonly var piece = ref _level[walk.Current];
            var top = above with { Y = above.Y - piece.Cast(above, -Vector3.UnitY) };
            if (float.IsFinite(top.Y))
                surfaces.Add(new Surface(top.Y, piece.FaceUnder(top)));
            var underside = below.Y + piece.Cast(below, Vector3.UnitY);
            if (float.IsFinite(underside))
                surfaces.Add(new Surface(underside, default));
        }
        surfaces.Sort(static (a, b) => a.Height.CompareTo(b.Height));
    }

    /// <summary>True if something stands on a surface, or so low above it that there is no room for legs.</summary>
    bool IsCovered(List<Surface> surfaces, int index)
    {
        var above = index + 1;
        while (above < surfaces.Count && surfaces[above].Face == default && surfaces[above].Height < surfaces[index].Height + Slack)
            above++;
        return above < surfaces.Count && (surfaces[above].Face != default || surfaces[above].Height < surfaces[index].Height + _lift);
    }

    /// <summary>True if the walker's body fits there, without the legs, which step over things.</summary>
    bool HasRoom(Vector3 feet)
    {
        var low = feet + new Vector3(0, _lift + _reach, 0);
        var high = feet + new Vector3(0, MathF.Max(_walker.Height - _walker.Radius, _lift + _reach), 0);
        var walk = _tree.Within(Bounds.Of(low, high).Grown(_reach));
        while (walk.MoveNext())
        {
            ref readonly var piece = ref _level[walk.Current];
            if (!piece.IsBehind(low, high) && piece.Gap(low, high, out _, out _) < _reach)
                return false;
        }
        return true;
    }

    void Link(int x, int z, int spot)
    {
        for (var side = 0; side < 4; side++)
        {
            var next = IsOpen[spot] ? Find(x + Sides[side].X, z + Sides[side].Z, HeightOf(spot)) : None;
            var isLinked =
                next != None
                && IsOpen[next]
                && Find(x, z, HeightOf(next)) == spot
                && !IsFlank(x, z, spot, next)
                && !IsFlank(x + Sides[side].X, z + Sides[side].Z, next, spot);
            _links[spot * 4 + side] = isLinked ? next : None;
        }
    }

    /// <summary>
    /// Keeps paths an agent's width away from low walls and the sides of ramps, where a capsule would seem to fit closer.
    /// </summary>
    void BlockBesideLowWalls(int x, int z, int spot, bool[] isBlocked)
    {
        var height = HeightOf(spot);
        var isBeside = false;
        for (var side = 0; side < 4; side++)
            isBeside |= Find(x + Sides[side].X, z + Sides[side].Z, height) is >= 0 and var next
                ? IsFlank(x, z, spot, next)
                : IsHigher(x + Sides[side].X, z + Sides[side].Z, height);
        if (!isBeside)
            return;
        var reach = (int)MathF.Ceiling(_reach / Cell);
        for (var dz = -reach; dz <= reach; dz++)
        for (var dx = -reach; dx <= reach; dx++)
            if (
                (dx * dx + dz * dz) * Cell * Cell <= _reach * _reach
                && Find(x + dx, z + dz, height) is >= 0 and var near
                && MathF.Abs(HeightOf(near) - height) < MinStep
            )
                isBlocked[near] = true;
    }

    /// <summary>True if a step leads onto the side of a ramp. Paths should enter a ramp at its foot.</summary>
    bool IsFlank(int x, int z, int lower, int upper)
    {
        const float MinSlope = 0.08f;
        var fall = _spots[upper].Fall;
        if (HeightOf(upper) - HeightOf(lower) < MinStep || fall.Length() < MinSlope)
            return false;
        // The direction to the higher ground around the step. At the foot of a ramp it runs along the slope, at the side across it.
        var towards = Vector2.Zero;
        for (var dz = -1; dz <= 1; dz++)
        for (var dx = -1; dx <= 1; dx++)
            if (IsHigher(x + dx, z + dz, HeightOf(lower) + MinStep))
                towards += new Vector2(dx, dz);
        return MathF.Abs(fall.X * towards.Y - fall.Y * towards.X) > MathF.Abs(Vector2.Dot(fall, towards));
    }

    bool IsHigher(int x, int z, float height)
    {
        if (x < 0 || z < 0 || x >= Width || z >= Depth)
            return false;
        for (var spot = _columns[z * Width + x]; spot < _columns[z * Width + x + 1]; spot++)
            if (HeightOf(spot) > height && HeightOf(spot) < height + _walker.Height / 2)
                return true;
        return false;
    }

    /// <summary>How many of the nine columns at and around a place have a spot within a step, of a certain kind if one is given.</summary>
    int CountAround(int x, int z, float height, bool[]? kind)
    {
        var count = 0;
        for (var dz = -1; dz <= 1; dz++)
        for (var dx = -1; dx <= 1; dx++)
            if (Find(x + dx, z + dz, height) is >= 0 and var spot && (kind is null || kind[spot]))
                count++;
        return count;
    }

    /// <summary>The spot of a column that a step from a height leads to, or none.</summary>
    int Find(int x, int z, float height)
    {
        if (x < 0 || z < 0 || x >= Width || z >= Depth)
            return None;
        var best = None;
        var min = _walker.StepHeight;
        for (var spot = _columns[z * Width + x]; spot < _columns[z * Width + x + 1]; spot++)
        {
            var climb = MathF.Abs(HeightOf(spot) - height);
            if (climb <= min)
            {
                best = spot;
                min = climb;
            }
        }
        return best;
    }
}
