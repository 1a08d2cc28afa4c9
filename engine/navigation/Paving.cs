using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Greedily merges the open spots of a scan into rectangular fields and finds the portals between them.</summary>
sealed class Paving
{
    const int None = GroundScan.None;
    const float MaxRise = 1; // of a field: less than a storey, so that its height finds its ground
    const int LargestField = 64; // cells
    const int MinSquare = 8;
    const int MinShare = 10; // an island this many times smaller than the largest does not count

    readonly GroundScan _scan;
    readonly int[] _squares;
    readonly List<int> _firstSpots = [];
    readonly List<NavField> _fields = [];
    readonly List<NavDoor> _doors = [];

    public Paving(GroundScan scan)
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
            FindDoors(i);
        NumberIslands();
    }

    public NavField[] Fields => [.. _fields];

    public NavDoor[] Doors => [.. _doors];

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

    void FindDoors(int index)
    {
        var field = _fields[index];
        field.FirstDoor = _doors.Count;
        for (var side = 0; side < 4; side++)
        {
            // Each side is walked to the right or forward, from the field's first spot or from the one across.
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
            var door = new NavDoor { To = None };
            for (var at = from; at < until; at++, spot = _scan.Next(spot, side % 2 == 0 ? 1 : 0))
            {
                var beyond = _scan.Next(spot, side);
                var to = beyond == None ? None : FieldOf[beyond];
                if (to == door.To)
                    continue;
                if (door.To != None)
                    _doors.Add(door with { Until = at });
                door = new NavDoor
                {
                    To = to,
                    Side = side,
                    From = at,
                };
            }
            if (door.To != None)
                _doors.Add(door with { Until = until });
        }
        field.Doors = _doors.Count - field.FirstDoor;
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
                for (var door = field.FirstDoor; door < field.FirstDoor + field.Doors; door++)
                {
                    ref var beyond = ref fields[_doors[door].To];
                    if (beyond.Island != 0)
                        continue;
                    beyond.Island = island;
                    reached.Push(_doors[door].To);
                }
            }
        }
        var min = sizes.Max() / MinShare;
        foreach (ref var field in fields)
            if (sizes[field.Island] < min)
                field.Island = NavField.Nowhere;
    }
}
