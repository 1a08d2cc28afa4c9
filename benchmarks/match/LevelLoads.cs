using System.Diagnostics;
using Engine;
using Game.Match;

namespace Benchmarks.Match;

/// <summary>
/// Measures how long it takes to read each level's file and create its objects. The first one also pays for compiling the code.
/// </summary>
static class LevelLoads
{
    public static void Run()
    {
        var library = new Library(Library.FindContentFolder());
        MatchContent.Register(library);
        foreach (var path in library.Paths.Where(path => path.StartsWith("levels/")))
        {
            using var world = new World(new Host { Clock = new ManualClock(), Library = library });
            var watch = Stopwatch.StartNew();
            library.Load<Model>(path)!.AddTo(world.Create("Map"));
            Limits.AtMost(path, watch.Elapsed.TotalSeconds, 2, "s");
        }
    }
}
