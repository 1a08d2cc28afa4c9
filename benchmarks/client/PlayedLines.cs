using System.Numerics;
using Game.Match;
using Tests.ClientMatch;

namespace Benchmarks.Client;

/// <summary>
/// Measures prediction and interpolation over links of different quality: how often and how far the own character is corrected, and
/// how far others jump between two frames. One client runs through the arena for half an hour while another watches.
/// </summary>
static class PlayedLines
{
    const double Minutes = 30;
    const float Speed = 5;

    public static void Run()
    {
        Console.WriteLine($"{"one way", -32}{"lead", 8}{"corrections", 18}{"mean", 9}{"largest", 9}{"wrong for", 11}{"largest leap", 14}");
        Measure("0 ms", 0, 0, 0);
        Measure("50 ms", 0.05, 0, 0);
        Measure("50 ms, 30 ms jitter, 5 % lost", 0.05, 0.03, 0.05);
        Measure("100 ms, 30 ms jitter, 5 % lost", 0.1, 0.03, 0.05);
        Measure("200 ms, 30 ms jitter, 10 % lost", 0.2, 0.03, 0.1);
    }

    static void Measure(string line, double delay, double jitter, double loss)
    {
        using var battle = new PlayedBattle();
        var runner = battle.Join(1, TeamNumber.First);
        var watcher = battle.Join(2, TeamNumber.Second);
        battle.Server.Network.Delay = delay;
        battle.Server.Network.Jitter = jitter;
        battle.Server.Network.Loss = loss;
        battle.Run(5);

        var errors = new PredictionErrors(battle, runner);
        var seen = watcher.Others.Single();
        var last = seen.Position;
        var largestLeap = 0f;
        battle.Framed += () =>
        {
            var way = new Vector2(seen.Position.X - last.X, seen.Position.Z - last.Z).Length();
            largestLeap = MathF.Max(largestLeap, way - Speed * battle.World.FrameTime);
            last = seen.Position;
        };
        var wanderer = new Wanderer(runner);
        for (var second = 0; second < Minutes * 60; second++)
        {
            // An inactive player would be dropped from the battle.
            watcher.Look = new(second % 2, 0, 1);
            wanderer.Wander(battle, 1);
        }
        var corrections = errors.Corrections;
        Console.WriteLine(
            $"{line, -32}{runner.Get<ManagerClientTicksServerOvertaking>().OvertakingValue, 2} ticks{corrections.Count / Minutes, 11:f1} a min"
                + $"{corrections.DefaultIfEmpty().Average(), 7:f2} m{corrections.DefaultIfEmpty().Max(), 7:f2} m{errors.LongestError, 9:f2} s{largestLeap, 12:f3} m"
        );
        Limits.AtMost("longest misprediction", errors.LongestError, 1, "s");
    }
}
