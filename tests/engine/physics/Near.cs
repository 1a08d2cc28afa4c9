using System.Numerics;

namespace Tests.EngineLayer;

/// <summary>Takes two points for equal that lie within a distance.</summary>
sealed class Near(float distance) : IEqualityComparer<Vector3>
{
    public bool Equals(Vector3 a, Vector3 b) => Vector3.Distance(a, b) <= distance;

    public int GetHashCode(Vector3 point) => 0;
}
