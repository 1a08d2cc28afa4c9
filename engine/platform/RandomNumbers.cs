namespace Engine;

/// <summary>A pseudo-random number generator. The same seed gives the same sequence on every machine.</summary>
public sealed class RandomNumbers
{
    ulong _state;

    /// <summary>Creates a generator with a fixed seed.</summary>
    public RandomNumbers(ulong seed) => _state = seed;

    /// <summary>Creates a generator with a random seed.</summary>
    public RandomNumbers()
        : this((ulong)System.Random.Shared.NextInt64()) { }

    /// <summary>A whole number from <paramref name="from"/> up to, but without, <paramref name="below"/>; <paramref name="from"/> if there is none between.</summary>
    public int Int(int from, int below)
    {
        var span = (long)below - from;
        return span <= 0 ? from : (int)(from + (long)(((UInt128)Next() * (ulong)span) >> 64));
    }

    /// <summary>A number between two others, both included.</summary>
    public float Float(float from, float to) => from + (to - from) * ((Next() >> 40) / (float)((1 << 24) - 1));

    // A Weyl sequence, well mixed: small, fast and the same everywhere.
    ulong Next()
    {
        _state += 0x9E3779B97F4A7C15;
        var mixed = _state;
        mixed = (mixed ^ mixed >> 30) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ mixed >> 27) * 0x94D049BB133111EB;
        return mixed ^ mixed >> 31;
    }
}
