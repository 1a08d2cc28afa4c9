/*
 * Plays a new duel of 600 shots for each combination of delay, loss and jitter, prints the rates
 * and holds the confirmed share against a limit of 99 %.
 */
using Tests.Simulation;

namespace Benchmarks.Match;

/// <summary>Measures lag compensation: the share of hits on the shooter's screen that the server confirms, by latency.</summary>
static class Fairness
{
    const int Shots = 600;

    public static void Run()
    {
        Console.WriteLine("one way   loss   jitter   shown   confirmed   undeserved");
        foreach (
            var (delay, loss, jitter) in new[]
            {
                (0, 0.1, 0.03),
                (0.05, 0.1, 0.03),
                (0.1, 0.1, 0.03),
                (0.15, 0.1, 0.03),
                (0.2, 0.1, 0.03),
                (0.3, 0.05, 0.1),
            }
        )
        {
            using var duel = new Duel();
            duel.Run(Shots, delay, loss, jitter);
            // Confirmed hits are divided by the hits shown, undeserved ones by the shots fired.
            // The casts keep the integer division from cutting the shares to whole numbers.
            Console.WriteLine(
                $"{delay * 1000, 4} ms {loss, 6:p0} {jitter * 1000, 5} ms {duel.Shown, 7} "
                    + $"{(double)duel.Confirmed / duel.Shown, 11:p1} {(double)duel.Undeserved / Shots, 12:p1}"
            );
            Limits.AtLeast("confirmed hits", 100.0 * duel.Confirmed / duel.Shown, 99, "%");
        }
    }
}
