using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Greedily merges the open spots of a scan into rectangular fields and finds the portals between them.</summary>
sealed class FieldBuilder
{
    const int None = GroundScan.None;

    /// <summary>The largest height difference within a field. It is less than a storey, so a height identifies the ground.</summary>
    const float MaxRise = 1;

    /// <summary>The longest side of a field, in cells.</summary>
    const int LargestField = 64;

    const int MinSquare = 8;

    /// <summary>An island that is this many times smaller than the largest is discarded.</summary>
    const int MinShare = 10;

    readonly GroundScan _scan;
    readonly int[] _squares;
    readonly List<int> _firstSpots = [];
    readonly List<NavField> _fields = [];
    readonly List<NavPortal> _portals = [];

    public FieldBuilder(GroundScan scan)
    {
        _scan = scan;
        FieldOf = new int[scan.IsOpen.Length];
        Array.Fill(FieldOf, None);
        _squares = new int[scan.IsOpen.Length];
        // Large ones first: a straight way then crosses few of them.
        for (var size = LargestField; size >= MinSquare; size /= 2)
            Lay(size);
        Lay(1);
        for (var i = 0; i < _fields.Count; i++)
            FindPortals(i);
        NumberIslands();
    }

    public NavField[] Fields => [.. _fields];

    public NavPortal[] Portals => [.. _portals];

    /// <summary>The field of each spot, or none.</summary>
    public int[] FieldOf { get; }

    /// <summary>True if an open spot belongs to an island that counts.</summary>
    public bool IsPlace(int spot) => _fields[FieldOf[spot]].Island != NavField.Nowhere;

    void Lay(int size)
    {
        MeasureSquares();
        for (var column = 0; column < _scan.Width * _scan.Depth; column++)
        for (var spot = _scan.FirstSpot(column); spot < _scan.FirstSpot(column + 1); spot++)
        {
            if (_squares[spot] < size || FieldOf[spot] != None)
                continue;
            var max = size > 1 ? size : int.MaxValue;
            var (width, depth) = Grow(spot, 0, max);
            var (otherDepth, otherWidth) = size > 1 ? default : Grow(spot, 1, max);
            if (otherDepth * otherWidth > width * depth)
            {
                width = otherWidth;
                depth = otherDepth;
            }
            // Fields laid since the squares were measured, or a slope, may have left less room.
            if (width * depth * 4 >= size * size)
                Lay(column % _scan.Width, column / _scan.Width, spot, width, depth);
        }
    }

    /// <summary>Finds the size of the largest free square to the right and front of each spot.</summary>
    void MeasureSquares()
    {
        for (var spot = _squares.Length - 1; spot >= 0; spot--)
        {
            _squares[spot] = 0;
            if (!_scan.IsOpen[spot] || FieldOf[spot] != None)
                continue;
            var right = _scan.Next(spot, 0);
            var front = _scan.Next(spot, 1);
            var across = right == None ? None : _scan.Next(right, 1);
            _squares[spot] =
                across == None || front == None || _scan.Next(front, 0) != across
                    ? 1
                    : 1 + Math.Min(_squares[across], Math.Min(_squares[right], _squares[front]));
        }
    }

    void Lay(int x, int z, int spot, int width, int depth)
    {
        var field = new NavField
        {
            IsSafe = _scan.IsSafe[spot],
            Left = x,
            Back = z,
            Right = x + width,
            Front = z + depth,
            Low = float.PositiveInfinity,
            High = float.NegativeInfinity,
        };
        for (var (row, j) = (spot, 0); j < depth; row = _scan.Next(row, 1), j++)
        for (var (at, i) = (row, 0); i < width; at = _scan.Next(at, 0), i++)
        {
            FieldOf[at] = _fields.Count;
            field.Low = MathF.Min(field.Low, _scan.HeightOf(at));
            field.High = MathF.Max(field.High, _scan.HeightOf(at));
        }
        _firstSpots.Add(spot);
        _fields.Add(field);
    }

    /// <summary>How far a field can reach from a spot, up to a size: as far as possible to one side, then row by row to the other.</summary>
    (int Along, int Across) Grow(int spot, int side, int max)
    {
        var isSafe = _scan.IsSafe[spot];
        var low = _scan.HeightOf(spot);
        var high = _scan.HeightOf(spot);
        var along = 0;
        for (var at = spot; along < max && IsFree(at, isSafe, ref low, ref high); at = _scan.Next(at, side))
            along++;
        var across = 1;
        for (var row = spot; across < max; across++)
        {
            var next = _scan.Next(row, 1 - side);
            var beyond = next;
            var at = row;
            for (var i = 0; i < along; i++)
            {
                if (!IsFree(beyond, isSafe, ref low, ref high) || _scan.Next(at, 1 - side) != beyond)
                    return (along, across);
                if (i + 1 < along)
                {
                    beyond = _scan.Next(beyond, side);
                    at = _scan.Next(at, side);
                }
            }
            row = next;
        }
        return (along, across);
    }

    bool IsFree(int spot, bool isSafe, ref float low, ref float high)
    {
        if (spot == None || FieldOf[spot] != None || _scan.IsSafe[spot] != isSafe)
            return false;
        var height = _scan.HeightOf(spot);
        if (MathF.Max(high, height) - MathF.Min(low, height) > MaxRise)
            return false;
        low = MathF.Min(low, height);
        high = MathF.Max(high, height);
        return true;
    }

    void FindPortals(int index)
    {
        var field = _fields[index];
        field.FirstPortal = _portals.Count;
        for (var side = 0; side < 4; side++)
        {
            // Walks along each side, to the right or forward. The left and back sides start at the field's first spot, the others at the
            // spot opposite.
            var spot = _firstSpots[index];
            for (
                var across = side switch
                {
                    0 => field.Right - field.Left,
                    1 => field.Front - field.Back,
                    _ => 1,
                };
                across > 1;
                across--
            )
                spot = _scan.Next(spot, side);
            var (from, until) = side % 2 == 0 ? (field.Back, field.Front) : (field.Left, field.Right);
            var portal = new NavPortal { To = None };
            for (var at = from; at < until; at++, spot = _scan.Next(spot, side % 2 == 0 ? 1 : 0))
            {
                var beyond = _scan.Next(spot, side);
                var to = beyond == None ? None : FieldOf[beyond];
                if (to == portal.To)
                    continue;
                if (portal.To != None)
                    _portals.Add(portal with { Until = at });
                portal = new NavPortal
                {
                    To = to,
                    Side = side,
                    From = at,
                };
            }
            if (portal.To != None)
                _portals.Add(portal with { Until = until });
        }
        field.Portals = _portals.Count - field.FirstPortal;
        _fields[index] = field;
    }

    /// <summary>
    /// Numbers the connected components. Those that are small beside the largest, like the tops of crates, are not walkable.
    /// </summary>
    void NumberIslands()
    {
        var fields = CollectionsMarshal.AsSpan(_fields);
        var sizes = new List<long> { 0 };
        var reached = new Stack<int>();
        for (var i = 0; i < fields.Length; i++)
        {
            if (fields[i].Island != 0)
                continue;
            var island = sizes.Count;
            sizes.Add(0);
            fields[i].Island = island;
            reached.Push(i);
            while (reached.TryPop(out var next))
            {
                ref readonly var field = ref fields[next];
                sizes[island] += (long)(field.Right - field.Left) * (field.Front - field.Back);
                for (var portal = field.FirstPortal; portal < field.FirstPortal + field.Portals; portal++)
                {
                    ref var beyond = ref fields[_portals[portal].To];
                    if (beyond.Island != 0)
                        continue;
                    beyond.Island = island;
                    reached.Push(_portals[portal].To);
                }
            }
        }
        var min = sizes.Max() / MinShare;
        foreach (ref var field in fields)
            if (sizes[field.Island] < min)
                field.Island = NavField.Nowhere;
    }
}
