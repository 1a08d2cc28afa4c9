using System.Numerics;

namespace Tests.Engine.UI;

/// <summary>Points that lie no more than a little apart count as equal.</summary>
sealed class Near(float most) : IEqualityComparer<Vector3>, IEqualityComparer<Vector2>
{
    public bool Equals(Vector3 a, Vector3 b) => Vector3.Distance(a, b) <= most;

    public bool Equals(Vector2 a, Vector2 b) => Vector2.Distance(a, b) <= most;

    public int GetHashCode(Vector3 vector) => 0;

    public int GetHashCode(Vector2 vector) => 0;
}
