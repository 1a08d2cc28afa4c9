using System.Numerics;

namespace Engine;

static class Alignments
{
    /// <summary>The point of an area that an alignment names, 0 to 1 from the lower left.</summary>
    public static Vector2 Point(this Alignment alignment) => new((int)alignment % 3 / 2f, 1 - (int)alignment / 3 / 2f);
}
