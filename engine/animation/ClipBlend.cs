using System.Numerics;

namespace Engine;

/// <summary>A blend space over one or two float parameters: a clip's weight grows as they approach its position.</summary>
public sealed class ClipBlend
{
    readonly List<(Vector2 Place, string Clip)> _clips = [];

    internal ClipBlend() { }

    /// <summary>Creates a blend over one or two float parameters, given by their names.</summary>
    public ClipBlend(string x, string? y = null)
    {
        X = x;
        Y = y;
    }

    internal string? X { get; }

    internal string? Y { get; }

    internal int XIndex { get; set; } = -1;

    internal int YIndex { get; set; } = -1;

    internal IReadOnlyList<(Vector2 Place, string Clip)> Clips => _clips;

    /// <summary>A clip that shows alone when the float has this value.</summary>
    public ClipBlend Add(float x, string clip) => Add(x, 0, clip);

    /// <summary>A clip that shows alone when the floats have these values.</summary>
    public ClipBlend Add(float x, float y, string clip)
    {
        _clips.Add((new Vector2(x, y), clip));
        return this;
    }

    /// <summary>Calculates the clips' weights, which sum to 1.</summary>
    internal void CalculateWeights(ReadOnlySpan<double> values, Span<float> weights)
    {
        var at = new Vector2(XIndex < 0 ? 0 : (float)values[XIndex], YIndex < 0 ? 0 : (float)values[YIndex]);
        var sum = 0f;
        for (var i = 0; i < weights.Length; i++)
        {
            // A clip's share falls from 1 at its own place to 0 at the place of each other clip.
            var weight = 1f;
            for (var j = 0; j < weights.Length && weight > 0; j++)
            {
                var way = _clips[j].Place - _clips[i].Place;
                if (j != i && way != Vector2.Zero)
                    weight = Math.Min(weight, 1 - Vector2.Dot(at - _clips[i].Place, way) / way.LengthSquared());
            }
            weights[i] = Math.Max(weight, 0);
            sum += weights[i];
        }
        for (var i = 0; i < weights.Length; i++)
            weights[i] =
                sum > 0 ? weights[i] / sum
                : i == 0 ? 1
                : 0;
    }
}
