namespace Engine;

/// <summary>
/// A* search over the visibility graph of corners. Line of sight to the start and end is tested lazily, only for candidates of the shortest
/// path.
/// </summary>
sealed class PathSearch
{
    const int Start = -1;

    struct Mark
    {
        /// <summary>The previous corner on the shortest path.</summary>
        public int From;

        public bool IsReached;

        /// <summary>The length of the best known path to this corner. It is final once the corner is reached.</summary>
        public double CostSoFar;
    }

    readonly PriorityQueue<(int Corner, int From), double> _open = new();
    Mark[] _marks = [];

    /// <summary>Fills the list with the path's corners, including both ends. Returns false if there is no path.</summary>
    public bool Find(NavData ground, NavPlace start, NavPlace end, List<NavPlace> way)
    {
        way.Clear();
        if (ground.Fields[start.Field].Island != ground.Fields[end.Field].Island)
            return false;
        way.Add(start);
        // The corners are those of a simplified border. A place right beside a slanting wall can lie behind it, where no line to a corner
        // is a tangent.
        if (
            !ground.IsStraight(start, end)
            && !FindCorners(ground, start, end, way, onlyTangents: true)
            && !FindCorners(ground, start, end, way, onlyTangents: false)
        )
            return false;
        way.Add(end);
        return true;
    }

    /// <param name="onlyTangents">Leaves out first and last segments that no shortest path has.</param>
    bool FindCorners(NavData ground, NavPlace start, NavPlace end, List<NavPlace> way, bool onlyTangents)
    {
        var corners = ground.Corners;
        var goal = corners.Length;
        if (_marks.Length <= goal)
            _marks = new Mark[goal + 1];
        Array.Fill(_marks, new Mark { CostSoFar = double.PositiveInfinity }, 0, goal + 1);
        _open.Clear();
        for (var i = 0; i < corners.Length; i++)
            if (!onlyTangents || corners[i].IsTangentFrom(start))
                _open.Enqueue((i, Start), NavPlace.Distance(start, corners[i].At) + NavPlace.Distance(corners[i].At, end));

        while (_open.TryDequeue(out var next, out var whole))
        {
            var (here, from) = next;
            if (here == goal)
            {
                if (!ground.IsStraight(corners[from].At, end))
                    continue;
                for (; from != Start; from = _marks[from].From)
                    way.Add(corners[from].At);
                way.Reverse(1, way.Count - 1);
                return true;
            }
            ref readonly var corner = ref corners[here];
            if (_marks[here].IsReached || from == Start && !ground.IsStraight(start, corner.At))
                continue;
            var gone = whole - NavPlace.Distance(corner.At, end);
            _marks[here] = new Mark
            {
                From = from,
                IsReached = true,
                CostSoFar = gone,
            };
            if (!onlyTangents || corner.IsTangentFrom(end))
                _open.Enqueue((goal, here), whole);
            for (var i = corner.FirstWay; i < corner.FirstWay + corner.Edges; i++)
            {
                var to = ground.Edges[i];
                ref var mark = ref _marks[to.To];
                if (gone + to.Length >= mark.CostSoFar)
                    continue;
                mark.CostSoFar = gone + to.Length;
                _open.Enqueue((to.To, here), mark.CostSoFar + NavPlace.Distance(corners[to.To].At, end));
            }
        }
        return false;
    }
}
