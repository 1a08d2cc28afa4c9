namespace Benchmarks.Balance;

/// <summary>Whether players meet equals, every gun is worth having, and rewards last. Each part prints its aims beside what it measured.</summary>
static class AllBalance
{
    static readonly Dictionary<string, Action> _parts = new()
    {
        ["ratings"] = Ratings.Run,
        ["guns"] = Guns.Run,
        ["sides"] = Sides.Run,
        ["economy"] = Economy.Run,
    };

    /// <summary>Runs the named parts, or all of them.</summary>
    public static void Run(string[] names)
    {
        foreach (var name in names.Length > 0 ? names : [.. _parts.Keys])
            _parts[name]();
    }
}
