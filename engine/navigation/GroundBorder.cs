namespace Engine;

/// <summary>Traces the border of the safe ground and finds the corners that shortest paths bend around.</summary>
sealed class GroundBorder
{
    const int None = GroundScan.None;

    /// <summary>In cells. A slanting wall is rasterised into steps of this size, which do not count as corners.</summary>
    const double StepSize = 1.1;

    readonly record struct Point(int X, int Z, int Spot);

    readonly GroundScan _scan;
    readonly FieldBuilder _fieldBuilder;
    readonly bool[] _isSeen;

    public GroundBorder(GroundScan scan, FieldBuilder fieldBuilder)
    {
        _scan = scan;
        _fieldBuilder = fieldBuilder;
        _isSeen = new bool[scan.IsSafe.Length * 4];
        for (var column = 0; column < scan.Width * scan.Depth; column++)
        for (var spot = scan.FirstSpot(column); spot < scan.FirstSpot(column + 1); spot++)
        for (var side = 0; side < 4; side++)
            if (scan.IsSafe[spot] && fieldBuilder.IsPlace(spot) && IsBorder(spot, side) && !_isSeen[spot * 4 + side])
                PickCorners(Follow(column % scan.Width, column / scan.Width, spot, side));
    }

    public List<NavBend> Corners { get; } = [];

    /// <summary>Builds the visibility graph: straight edges between corners that are tangent at both ends.</summary>
    public static NavEdge[] Connect(NavData ground)
    {
        var ways = new List<NavEdge>[ground.Corners.Length];
        Parallel.For(
            0,
            ways.Length,
            i =>
            {
                ways[i] = [];
                ref readonly var corner = ref ground.Corners[i];
                for (var j = 0; j < ways.Length; j++)
                {
                    ref readonly var other = ref ground.Corners[j];
                    if (
                        i != j
                        && ground.Fields[corner.At.Field].Island == ground.Fields[other.At.Field].Island
                        && corner.IsTangentFrom(other.At)
                        && other.IsTangentFrom(corner.At)
                        && ground.IsStraight(corner.At, other.At)
                    )
                        ways[i].Add(new NavEdge(j, (float)NavPlace.Distance(corner.At, other.At)));
                }
            }
        );
        var all = new List<NavEdge>();
        for (var i = 0; i < ways.Length; i++)
        {
            ground.Corners[i].FirstWay = all.Count;
            ground.Corners[i].Edges = ways[i].Count;
            all.AddRange(ways[i]);
        }
        return [.. all];
    }

    bool IsBorder(int spot, int side) => _scan.Next(spot, side) is var next && (next == None || !_scan.IsSafe[next]);

    /// <summary>Traces one border loop, with the safe ground on the left.</summary>
    List<Point> Follow(int x, int z, int spot, int side)
    {
        var points = new List<Point>();
        while (true)
        {
            if (!IsBorder(spot, side))
            {
                spot = _scan.Next(spot, side);
                x = x + GroundScan.Sides[side].X;
                z = z + GroundScan.Sides[side].Z;
                side = (side + 3) % 4;
                continue;
            }
            if (_isSeen[spot * 4 + side])
                return points;
            _isSeen[spot * 4 + side] = true;
            // The far end of this side of the cell.
            points.Add(new Point(x + (side is 0 or 3 ? 1 : 0), z + (side is 0 or 1 ? 1 : 0), spot));
            side = (side + 1) % 4;
        }
    }

    void PickCorners(List<Point> border)
    {
        // Simplifies the loop: keeps two distant points, then those between them that deviate from a straight line.
        var far = 0;
        for (var i = 1; i < border.Count; i++)
            if (Distance(border[0], border[i]) > Distance(border[0], border[far]))
                far = i;
        var first = 0;
        for (var i = 1; i < border.Count; i++)
            if (Distance(border[far], border[i]) > Distance(border[far], border[first]))
                first = i;
        if (first == far)
            return;
        var kept = new List<int>();
        Keep(border, first, far < first ? far + border.Count : far, kept);
        Keep(border, far, first < far ? first + border.Count : first, kept);

        for (var i = 0; i < kept.Count; i++)
        {
            var before = border[kept[(i + kept.Count - 1) % kept.Count]];
            var here = border[kept[i]];
            var after = border[kept[(i + 1) % kept.Count]];
            // The ground is on the left, so the border turns right at corners that jut into it.
            if (Turn(before, here, after) < 0)
                Corners.Add(
                    new NavBend
                    {
                        At = new NavPlace(here.X, here.Z, _fieldBuilder.FieldOf[here.Spot]),
                        Before = new NavPlace(before.X, before.Z, 0),
                        After = new NavPlace(after.X, after.Z, 0),
                    }
                );
        }
    }

    /// <summary>
    /// Simplifies the border between two points: keeps the first one, and those in between that are too far from a straight line.
    /// </summary>
    static void Keep(List<Point> border, int from, int to, List<int> kept)
    {
        var a = border[from % border.Count];
        var b = border[to % border.Count];
        var max = StepSize * Math.Max(Distance(a, b), 1e-9);
        var furthest = -1;
        for (var i = from + 1; i < to; i++)
        {
            var off = Math.Abs((double)Turn(a, b, border[i % border.Count]));
            if (off > max)
            {
                max = off;
                furthest = i;
            }
        }
        if (furthest < 0)
        {
            kept.Add(from % border.Count);
            return;
        }
        Keep(border, from, furthest, kept);
        Keep(border, furthest, to, kept);
    }

    static double Distance(Point a, Point b) => Math.Sqrt((double)(a.X - b.X) * (a.X - b.X) + (double)(a.Z - b.Z) * (a.Z - b.Z));

    static long Turn(Point a, Point b, Point c) => (long)(b.X - a.X) * (c.Z - a.Z) - (long)(b.Z - a.Z) * (c.X - a.X);
}
