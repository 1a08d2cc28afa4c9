using System.Numerics;

namespace Engine;

/// <summary>A reusable path, filled by <see cref="Navigation.FindPath"/>.</summary>
public sealed class NavPath
{
    Vector3[] _corners = new Vector3[16];
    int _count;

    /// <summary>The points to walk to one after the other, from the start to the end; empty if no way was found.</summary>
    public ReadOnlySpan<Vector3> Corners => _corners.AsSpan(0, _count);

    /// <summary>Metres from the first corner to the last.</summary>
    public float Length
    {
        get
        {
            var length = 0f;
            for (var i = 1; i < _count; i++)
                length += Vector3.Distance(_corners[i - 1], _corners[i]);
            return length;
        }
    }

    internal void Clear() => _count = 0;

    internal void Add(Vector3 corner)
    {
        if (_count == _corners.Length)
            Array.Resize(ref _corners, _count * 2);
        _corners[_count++] = corner;
    }
}
