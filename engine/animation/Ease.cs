namespace Engine;

/// <summary>How a value moves from its start to its end.</summary>
public enum EaseType
{
    /// <summary>Constant speed.</summary>
    Linear = 0,

    /// <summary>Quadratic, slow start.</summary>
    QuadIn = 1,

    /// <summary>Quadratic, slow end.</summary>
    QuadOut = 2,

    /// <summary>Quadratic, slow start and end.</summary>
    QuadInOut = 3,

    /// <summary>Cubic, slow start.</summary>
    CubicIn = 4,

    /// <summary>Cubic, slow end.</summary>
    CubicOut = 5,

    /// <summary>Cubic, slow start and end.</summary>
    CubicInOut = 6,

    /// <summary>Fourth power, slow start.</summary>
    QuartIn = 7,

    /// <summary>Fourth power, slow end.</summary>
    QuartOut = 8,

    /// <summary>Fourth power, slow start and end.</summary>
    QuartInOut = 9,

    /// <summary>Along a sine, slow start.</summary>
    SineIn = 13,

    /// <summary>Along a sine, slow end.</summary>
    SineOut = 14,

    /// <summary>Along a sine, slow start and end.</summary>
    SineInOut = 15,

    /// <summary>Exponential, slow start.</summary>
    ExpoIn = 16,

    /// <summary>Exponential, slow end.</summary>
    ExpoOut = 17,

    /// <summary>Exponential, slow start and end.</summary>
    ExpoInOut = 18,

    /// <summary>Along a quarter circle, slow start.</summary>
    CircIn = 19,

    /// <summary>Along a quarter circle, slow end.</summary>
    CircOut = 20,

    /// <summary>Along two quarter circles, slow start and end.</summary>
    CircInOut = 21,

    /// <summary>Anticipates by moving below the start first.</summary>
    BackIn = 22,

    /// <summary>Overshoots the end and returns.</summary>
    BackOut = 23,

    /// <summary>Draws back first and overshoots the end.</summary>
    BackInOut = 24,

    /// <summary>Oscillates with growing amplitude at the start.</summary>
    ElasticIn = 25,

    /// <summary>Oscillates around the end.</summary>
    ElasticOut = 26,

    /// <summary>Oscillates at the start and around the end.</summary>
    ElasticInOut = 27,

    /// <summary>Bounces off the start, ever higher.</summary>
    BounceIn = 28,

    /// <summary>Bounces off the end, ever lower.</summary>
    BounceOut = 29,

    /// <summary>Bounces off the start, then off the end.</summary>
    BounceInOut = 30,
}

/// <summary>The easing functions. Each maps 0 to 0 and 1 to 1; some leave that range in between.</summary>
public static class Ease
{
    const float C1 = 1.70158f;
    const float C2 = C1 * 1.525f;
    const float C3 = C1 + 1;
    const float C4 = 2 * MathF.PI / 3;
    const float C5 = 2 * MathF.PI / 4.5f;

    /// <summary>
    /// The function of a type, always the same object. Throws a <see cref="NotSupportedException"/> for an undefined type.
    /// </summary>
    public static Func<float, float> GetFunc(EaseType type) =>
        type switch
        {
            EaseType.Linear => Linear,
            EaseType.QuadIn => QuadIn,
            EaseType.QuadOut => QuadOut,
            EaseType.QuadInOut => QuadInOut,
            EaseType.CubicIn => CubicIn,
            EaseType.CubicOut => CubicOut,
            EaseType.CubicInOut => CubicInOut,
            EaseType.QuartIn => QuartIn,
            EaseType.QuartOut => QuartOut,
            EaseType.QuartInOut => QuartInOut,
            EaseType.SineIn => SineIn,
            EaseType.SineOut => SineOut,
            EaseType.SineInOut => SineInOut,
            EaseType.ExpoIn => ExpoIn,
            EaseType.ExpoOut => ExpoOut,
            EaseType.ExpoInOut => ExpoInOut,
            EaseType.CircIn => CircIn,
            EaseType.CircOut => CircOut,
            EaseType.CircInOut => CircInOut,
            EaseType.BackIn => BackIn,
            EaseType.BackOut => BackOut,
            EaseType.BackInOut => BackInOut,
            EaseType.ElasticIn => ElasticIn,
            EaseType.ElasticOut => ElasticOut,
            EaseType.ElasticInOut => ElasticInOut,
            EaseType.BounceIn => BounceIn,
            EaseType.BounceOut => BounceOut,
            EaseType.BounceInOut => BounceInOut,
            _ => throw new NotSupportedException($"Unsupported {nameof(EaseType)}: [{type}]"),
        };

    static float Linear(float x) => x;

    static float QuadIn(float x) => x * x;

    static float QuadOut(float x) => 1 - (1 - x) * (1 - x);

    static float QuadInOut(float x) => x < 0.5f ? (x + x) * x : 1 + MathF.Pow(2 - 2 * x, 2) * -0.5f;

    static float CubicIn(float x) => x * x * x;

    static float CubicOut(float x) => 1 - MathF.Pow(1 - x, 3);

    static float CubicInOut(float x) => x < 0.5f ? 4 * x * x * x : 1 + MathF.Pow(2 - 2 * x, 3) * -0.5f;

    static float QuartIn(float x) => x * x * x * x;

    static float QuartOut(float x) => 1 - MathF.Pow(1 - x, 4);

    static float QuartInOut(float x) => x < 0.5f ? 8 * x * x * x * x : 1 + MathF.Pow(2 - 2 * x, 4) * -0.5f;

    static float SineIn(float x) => 1 - MathF.Cos(x * MathF.PI * 0.5f);

    static float SineOut(float x) => MathF.Sin(x * MathF.PI * 0.5f);

    static float SineInOut(float x) => (MathF.Cos(x * MathF.PI) - 1) * -0.5f;

    static float ExpoIn(float x) => x == 0 ? 0 : float.Exp2(10 * x - 10);

    static float ExpoOut(float x) => x == 1 ? 1 : 1 - float.Exp2(-10 * x);

    static float ExpoInOut(float x) =>
        x switch
        {
            0 => 0,
            1 => 1,
            < 0.5f => float.Exp2(20 * x - 10) * 0.5f,
            _ => (2 - float.Exp2(10 - 20 * x)) * 0.5f,
        };

    static float CircIn(float x) => 1 - MathF.Sqrt(1 - x * x);

    static float CircOut(float x) => MathF.Sqrt(1 - MathF.Pow(x - 1, 2));

    static float CircInOut(float x) =>
        x < 0.5f ? (1 - MathF.Sqrt(1 - MathF.Pow(2 * x, 2))) * 0.5f : (MathF.Sqrt(1 - MathF.Pow(2 - 2 * x, 2)) + 1) * 0.5f;

    static float BackIn(float x) => C3 * MathF.Pow(x, 3) - C1 * MathF.Pow(x, 2);

    static float BackOut(float x) => 1 + C3 * MathF.Pow(x - 1, 3) + C1 * MathF.Pow(x - 1, 2);

    static float BackInOut(float x)
    {
        if (x < 0.5f)
            return MathF.Pow(2 * x, 2) * (2 * (C2 + 1) * x - C2) * 0.5f;
        var a = 2 * x - 2;
        return (2 + MathF.Pow(a, 2) * (C2 + (C2 + 1) * a)) * 0.5f;
    }

    static float ElasticIn(float x) =>
        x switch
        {
            0 => 0,
            1 => 1,
            _ => -float.Exp2(10 * x - 10) * MathF.Sin((10 * x - 10.75f) * C4),
        };

    static float ElasticOut(float x) =>
        x switch
        {
            0 => 0,
            1 => 1,
            _ => 1 + float.Exp2(-10 * x) * MathF.Sin((10 * x - 0.75f) * C4),
        };

    static float ElasticInOut(float x)
    {
        if (x is 0 or 1)
            return x;
        var a = 20 * x;
        var s = MathF.Sin((a - 11.125f) * C5);
        return x < 0.5f ? float.Exp2(a - 10) * s * -0.5f : 1 + float.Exp2(10 - a) * s * 0.5f;
    }

    static float BounceIn(float x) => 1 - BounceOut(1 - x);

    static float BounceOut(float x)
    {
        const float n = 7.5625f;
        if (x < 1 / 2.75f)
            return n * x * x;
        if (x < 2 / 2.75f)
        {
            var y = x - 1.5f / 2.75f;
            return 0.75f + y * (y * n);
        }
        if (x < 2.5 / 2.75)
        {
            var y = x - 2.25f / 2.75f;
            return 0.9375f + y * (y * n);
        }
        else
        {
            var y = x - 2.625f / 2.75f;
            return 0.984375f + y * (y * n);
        }
    }

    static float BounceInOut(float x) => x < 0.5f ? (1 - BounceOut(1 - 2 * x)) * 0.5f : (BounceOut(2 * x - 1) + 1) * 0.5f;
}
