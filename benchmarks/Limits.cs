/*
 * Each check passes its comparison to Report, which prints one line and, on a miss, sets the exit
 * code; nothing here sets it back, so one miss marks the whole run.
 */
namespace Benchmarks;

/// <summary>Prints measured figures beside their limits. After a miss the program exits with 1.</summary>
static class Limits
{
    /// <summary>
    /// A figure of NaN fails each of these comparisons and so counts as missed.
    /// </summary>
    public static void AtMost(string what, double figure, double limit, string unit) =>
        Report(what, figure, "at most", limit, unit, figure <= limit);

    public static void AtLeast(string what, double figure, double limit, string unit) =>
        Report(what, figure, "at least", limit, unit, figure >= limit);

    public static void Between(string what, double figure, double least, double most, string unit) =>
        Report(what, figure, $"{least:0.###} to", most, unit, figure >= least && figure <= most);

    static void Report(string what, double figure, string bound, double limit, string unit, bool holds)
    {
        Console.WriteLine($"{(holds ? "ok    " : "MISSED")} {what}: {figure:0.###} {unit} ({bound} {limit:0.###})");
        if (!holds)
            Environment.ExitCode = 1;
    }
}
