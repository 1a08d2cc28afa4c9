namespace Engine;

/// <summary>
/// Finds the shortest way over a mesh: from the start to corners in sight, along the straight ways between corners, and from
/// the first corner that sees the end to the end. What is in sight is only found out for what could be on the shortest way.
/// </summary>
sealed class PathSearch
{
    const int Start = -1;

    readonly PriorityQueue<(int Corner, int From, double Gone), double> _open = new();
    (int From, bool IsReached)[] _corners = [];

    /// <summary>Fills the list with the places between which the way is straight, both ends included. False if there is no way.</summary>
    public bool Find(NavData ground, NavPlace start, NavPlace end, List<NavPlace> way)
    {
        way.Clear();
        if (ground.Fields[start.Field].Island != ground.Fields[end.Field].Island)
            return false;
        if (ground.IsStraight(start, end))
        {
            way.Add(start);
            way.Add(end);
            return true;
        }

        var corners = ground.Corners;
        if (_corners.Length < corners.Length + 1)
            _corners = new (int, bool)[corners.Length + 1];
        Array.Clear(_corners, 0, corners.Length + 1);
        _open.Clear();
        var goal = corners.Length;
        for (var i = 0; i < corners.Length; i++)
            if (corners[i].IsBrushed(start))
            {
                var gone = NavPlace.Distance(start, corners[i].At);
                _open.Enqueue((i, Start, gone), gone + NavPlace.Distance(corners[i].At, end));
            }

        while (_open.TryDequeue(out var next, out _))
        {
            var (here, from, gone) = next;
            if (_corners[here].IsReached)
                continue;
            if (here == goal)
            {
                if (!ground.IsStraight(corners[from].At, end))
                    continue;
                way.Add(end);
                for (; from != Start; from = _corners[from].From)
                    way.Add(corners[from].At);
                way.Add(start);
                way.Reverse();
                return true;
            }
            ref readonly var corner = ref corners[here];
            if (from == Start && !ground.IsStraight(start, corner.At))
                continue;
            _corners[here] = (from, true);
            if (corner.IsBrushed(end))
            {
                var whole = gone + NavPlace.Distance(corner.At, end);
                _open.Enqueue((goal, here, whole), whole);
            }
            for (var i = corner.FirstWay; i < corner.FirstWay + corner.Ways; i++)
            {
                var to = ground.Ways[i];
                if (!_corners[to.To].IsReached)
                    _open.Enqueue((to.To, here, gone + to.Length), gone + to.Length + NavPlace.Distance(corners[to.To].At, end));
            }
        }
        return false;
    }
}
