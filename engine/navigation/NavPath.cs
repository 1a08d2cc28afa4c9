using System.Numerics;

namespace Engine;

/// <summary>A way found by <see cref="Navigation.FindPath"/>. Made once and filled again and again.</summary>
public sealed class NavPath
{
    /// <summary>The points to walk to one after the other, from the start to the end; empty if no way was found.</summary>
    public ReadOnlySpan<Vector3> Corners => throw new NotImplementedException();

    /// <summary>Metres from the first corner to the last.</summary>
    public float Length => throw new NotImplementedException();
}
