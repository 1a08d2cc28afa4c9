using Tests.Simulation;

namespace Benchmarks.Match;

/// <summary>Measures lag compensation: the share of hits on the shooter's screen that the server confirms, by latency.</summary>
static class Fairness
{
    const int Shots = 600;

    public static void Run()
    {
        Console.WriteLine("one way   shown   confirmed   undeserved");
        foreach (var delay in new[] { 0, 0.05, 0.1, 0.15, 0.2 })
        {
            using var duel = new Duel();
            duel.Run(Shots, delay, loss: 0.1, jitter: 0.03);
            Console.WriteLine(
                $"{delay * 1000, 4} ms {duel.Shown, 8} {(double)duel.Confirmed / duel.Shown, 11:p1} {(double)duel.Undeserved / Shots, 12:p1}"
            );
            Limits.AtLeast("confirmed hits", 100.0 * duel.Confirmed / duel.Shown, 99, "%");
        }
    }
}
