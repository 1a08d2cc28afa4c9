namespace Engine;

/// <summary>A key of a curve: its time, value and incoming and outgoing tangents.</summary>
public readonly record struct CurveKey(float Time, float Value, float In = 0, float Out = 0);

/// <summary>A smooth line through some keys. The same numbers give the same bits on every machine.</summary>
public sealed class Curve
{
    readonly CurveKey[] _keys;

    /// <summary>A curve through keys in the order of their times; without any, straight from (0, 0) to (1, 1).</summary>
    public Curve(params CurveKey[] keys)
    {
        for (var i = 1; i < keys.Length; i++)
            if (!(keys[i].Time >= keys[i - 1].Time))
                throw new ArgumentException(
                    $"The key at {keys[i].Time} comes after the one at {keys[i - 1].Time}; a curve's keys must be sorted by time.",
                    nameof(keys)
                );
        _keys = keys.Length > 0 ? keys : [new CurveKey(0, 0, 1, 1), new CurveKey(1, 1, 1, 1)];
    }

    /// <summary>The keys in the order of their times.</summary>
    public IReadOnlyList<CurveKey> Keys => _keys;

    /// <summary>A curve that goes straight from point to point.</summary>
    public static Curve Straight(params (float Time, float Value)[] points)
    {
        var keys = new CurveKey[points.Length];
        for (var i = 0; i < keys.Length; i++)
            keys[i] = new CurveKey(points[i].Time, points[i].Value, Slope(points, i - 1), Slope(points, i));
        return new Curve(keys);
    }

    static float Slope((float Time, float Value)[] points, int from)
    {
        if (from < 0 || from >= points.Length - 1)
            return 0;
        var width = points[from + 1].Time - points[from].Time;
        return width > 0 ? (points[from + 1].Value - points[from].Value) / width : 0;
    }

    /// <summary>The value at a time. Outside the keys, it is that of the nearest one.</summary>
    public float At(float time)
    {
        if (!(time > _keys[0].Time))
            return _keys[0].Value;
        if (time >= _keys[^1].Time)
            return _keys[^1].Value;
        var next = 1;
        while (_keys[next].Time <= time)
            next++;
        ref readonly var a = ref _keys[next - 1];
        ref readonly var b = ref _keys[next];
        var width = b.Time - a.Time;
        var s = (time - a.Time) / width;
        var s2 = s * s;
        var s3 = s * s * s;
        return (2 * s3 - 3 * s2 + 1) * a.Value + (s3 - 2 * s2 + s) * width * a.Out + (3 * s2 - 2 * s3) * b.Value + (s3 - s2) * width * b.In;
    }
}
