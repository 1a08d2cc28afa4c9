using System.Diagnostics;

namespace MasterServer;

/// <summary>The real time that one kind of bulk work may take of a frame, so that thousands of sessions never stall the loop.</summary>
public readonly struct FrameBudget(double milliseconds)
{
    readonly long _start = Stopwatch.GetTimestamp();

    public bool IsSpent => Stopwatch.GetElapsedTime(_start).TotalMilliseconds >= milliseconds;

    /// <summary>A routine that does the work for every item and waits for the next frame whenever the budget is spent.</summary>
    public static IEnumerator Spread<T>(IEnumerable<T> items, double milliseconds, Action<T> work)
    {
        var budget = new FrameBudget(milliseconds);
        foreach (var item in items)
        {
            if (budget.IsSpent)
            {
                yield return null;
                budget = new(milliseconds);
            }
            work(item);
        }
    }
}
