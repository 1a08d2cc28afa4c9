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
        if (names.FirstOrDefault(name => !_parts.ContainsKey(name)) is { } unknown)
        {
            Console.Error.WriteLine($"The balance has no part \"{unknown}\". Choose from: {string.Join(", ", _parts.Keys)}.");
            Environment.ExitCode = 1;
            return;
        }
        foreach (var name in names.Length > 0 ? names : [.. _parts.Keys])
            _parts[name]();
    }
}
