using System.Numerics;

namespace Engine;

/// <summary>Finds paths over the <see cref="WalkableArea"/>s of a world. It allocates nothing once its buffers have grown.</summary>
public sealed class Navigation
{
    const float Snap = 1;

    readonly PathSearch _search = new();
    readonly List<NavPlace> _way = [];

    internal Navigation() { }

    internal List<WalkableArea> Areas { get; } = [];

    /// <summary>
    /// Finds the shortest path, and returns true only if it is complete. Both ends may be up to 1 m off the mesh. The corners run from
    /// start to end and lie on the ground to within 5 cm.
    /// </summary>
    public bool FindPath(Vector3 from, Vector3 to, NavPath path)
    {
        path.Clear();
        foreach (var area in Areas)
        {
            if (area.Mesh is not { } mesh || mesh.Nearest(from, Snap) is not { } start || mesh.Nearest(to, Snap) is not { } end)
                continue;
            if (!_search.Find(mesh.Data, start.Place, end.Place, _way))
                continue;
            path.Add(start.Point);
            for (var i = 1; i < _way.Count - 1; i++)
                path.Add(mesh.OnGround(_way[i]));
            path.Add(end.Point);
            return true;
        }
        return false;
    }

    /// <summary>The walkable point nearest to another, if there is one within the radius.</summary>
    public bool Sample(Vector3 near, float radius, out Vector3 point)
    {
        point = default;
        var isFound = false;
        foreach (var area in Areas)
        {
            if (area.Mesh?.Nearest(near, radius) is not { } found)
                continue;
            isFound = true;
            point = found.Point;
            radius = Vector3.Distance(near, point);
        }
        return isFound;
    }
}
