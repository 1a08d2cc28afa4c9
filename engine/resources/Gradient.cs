namespace Engine;

/// <summary>A colour gradient from 0 to 1, interpolated linearly between keys.</summary>
public sealed class Gradient
{
    readonly (float At, Color Color)[] _keys;

    /// <summary>A gradient of one colour or more, each at its place, in their order.</summary>
    public Gradient(params (float At, Color Color)[] keys)
    {
        if (keys.Length == 0)
            throw new ArgumentException("A gradient needs at least one colour.", nameof(keys));
        _keys = keys;
    }

    /// <summary>Creates a gradient between two colours.</summary>
    public Gradient(Color from, Color to)
        : this((0, from), (1, to)) { }

    /// <summary>The colour at a position. Outside the keys, it is that of the nearest one.</summary>
    public Color At(float place)
    {
        var next = 0;
        while (next < _keys.Length && _keys[next].At <= place)
            next++;
        if (next == 0)
            return _keys[0].Color;
        if (next == _keys.Length)
            return _keys[^1].Color;
        var before = _keys[next - 1];
        var after = _keys[next];
        return Color.Lerp(before.Color, after.Color, (place - before.At) / (after.At - before.At));
    }
}
