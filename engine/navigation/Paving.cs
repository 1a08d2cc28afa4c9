using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Lays the open spots of a scan out in as few fields as it easily can, and finds the doors between them.</summary>
sealed class Paving
{
    const int None = GroundScan.None;
    const float MostRise = 1; // of a field: less than a storey, so that its height finds its ground
    const float LeastIsland = 4; // square metres: tops of crates are no place to go

    readonly GroundScan _scan;
    readonly List<int> _firstSpots = [];
    readonly List<Field> _fields = [];
    readonly List<Door> _doors = [];

    public Paving(GroundScan scan)
    {
        _scan = scan;
        FieldOf = new int[scan.IsOpen.Length];
        Array.Fill(FieldOf, None);
        for (var column = 0; column < scan.Width * scan.Depth; column++)
            for (var spot = scan.FirstSpot(column); spot < scan.FirstSpot(column + 1); spot++)
                if (scan.IsOpen[spot] && FieldOf[spot] == None)
                    Lay(column % scan.Width, column / scan.Width, spot);
        for (var i = 0; i < _fields.Count; i++)
            FindDoors(i);
        NumberIslands();
    }

    public Field[] Fields => [.. _fields];

    public Door[] Doors => [.. _doors];

    /// <summary>The field of each spot, or none.</summary>
    public int[] FieldOf { get; }

    void Lay(int x, int z, int spot)
    {
        // Long to the right first, or long forward first: whichever covers more.
        var one = Grow(spot, 0);
        var other = Grow(spot, 1);
        var (width, depth) = one.Along * one.Across >= other.Along * other.Across ? (one.Along, one.Across) : (other.Across, other.Along);
        var field = new Field { Left = x, Back = z, Right = x + width, Front = z + depth, Low = float.PositiveInfinity, High = float.NegativeInfinity };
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

    /// <summary>How far a field can reach from a spot: as far as possible to one side, then row by row to the other.</summary>
    (int Along, int Across) Grow(int spot, int side)
    {
        var (low, high) = (_scan.HeightOf(spot), _scan.HeightOf(spot));
        var along = 0;
        for (var at = spot; IsFree(at, ref low, ref high); at = _scan.Next(at, side))
            along++;
        var across = 1;
        for (var row = spot; ; across++)
        {
            var next = _scan.Next(row, 1 - side);
            var (beyond, at) = (next, row);
            for (var i = 0; i < along; i++)
            {
                if (!IsFree(beyond, ref low, ref high) || _scan.Next(at, 1 - side) != beyond)
                    return (along, across);
                if (i + 1 < along)
                    (beyond, at) = (_scan.Next(beyond, side), _scan.Next(at, side));
            }
            row = next;
        }
    }

    bool IsFree(int spot, ref float low, ref float high)
    {
        if (spot == None || FieldOf[spot] != None)
            return false;
        var height = _scan.HeightOf(spot);
        if (MathF.Max(high, height) - MathF.Min(low, height) > MostRise)
            return false;
        (low, high) = (MathF.Min(low, height), MathF.Max(high, height));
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
            for (var across = side switch { 0 => field.Right - field.Left, 1 => field.Front - field.Back, _ => 1 }; across > 1; across--)
                spot = _scan.Next(spot, side);
            var (from, until) = side % 2 == 0 ? (field.Back, field.Front) : (field.Left, field.Right);
            var door = new Door { To = None };
            for (var at = from; at < until; at++, spot = _scan.Next(spot, side % 2 == 0 ? 1 : 0))
            {
                var beyond = _scan.Next(spot, side);
                var to = beyond == None ? None : FieldOf[beyond];
                if (to == door.To)
                    continue;
                if (door.To != None)
                    _doors.Add(door with { Until = at });
                door = new Door { To = to, Side = side, From = at };
            }
            if (door.To != None)
                _doors.Add(door with { Until = until });
        }
        field.Doors = _doors.Count - field.FirstDoor;
        _fields[index] = field;
    }

    /// <summary>Numbers what hangs together; small islands count as none.</summary>
    void NumberIslands()
    {
        var fields = CollectionsMarshal.AsSpan(_fields);
        foreach (ref var field in fields)
            field.Island = None;
        var islands = 0;
        var reached = new List<int>();
        for (var i = 0; i < fields.Length; i++)
        {
            if (fields[i].Island != None)
                continue;
            reached.Clear();
            reached.Add(i);
            fields[i].Island = ++islands;
            var cells = 0L;
            for (var next = 0; next < reached.Count; next++)
            {
                ref readonly var field = ref fields[reached[next]];
                cells += (long)(field.Right - field.Left) * (field.Front - field.Back);
                for (var door = field.FirstDoor; door < field.FirstDoor + field.Doors; door++)
                {
                    if (fields[_doors[door].To].Island != None)
                        continue;
                    fields[_doors[door].To].Island = islands;
                    reached.Add(_doors[door].To);
                }
            }
            if (cells * _scan.Cell * _scan.Cell < LeastIsland)
                foreach (var field in reached)
                    fields[field].Island = Field.TooSmall;
        }
    }
}
