namespace Tests.EngineLayer;

/// <summary>Takes two points for equal that lie within a distance.</summary>
sealed class Near(float distance) : IEqualityComparer<Vector3>, IEqualityComparer<Vector2>
{
    public bool Equals(Vector3 a, Vector3 b) => Vector3.Distance(a, b) <= distance;

    public bool Equals(Vector2 a, Vector2 b) => Vector2.Distance(a, b) <= distance;

    public int GetHashCode(Vector3 point) => 0;

    public int GetHashCode(Vector2 point) => 0;
}
