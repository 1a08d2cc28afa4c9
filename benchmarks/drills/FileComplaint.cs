using System.Text.RegularExpressions;

namespace Benchmarks.Drills;

/// <summary>Judges what a process says about a file that it cannot use.</summary>
static partial class FileComplaint
{
    [GeneratedRegex(@"\. (Correct|Restore|Free|Check|Delete) ")]
    static partial Regex Advice { get; }

    /// <summary>Expects one line that names the file and says what to do.</summary>
    /// <param name="allowsTraces">The master also logs each failed statement, with its stack trace.</param>
    public static void ExpectOneLineAbout(this Site site, string file, Participant participant, string situation, bool allowsTraces = false)
    {
        participant.MayComplain = true;
        var lines = participant
            .Complaints.Where(line => line.Contains($"{site.Files}/{file}") && !line.EndsWith("Create default"))
            .ToList();
        var traceLines = participant.Complaints.Count(line => line.StartsWith("|    at "));
        site.Expect(
            $"{situation}: one line names the file and what to do",
            lines is [var only] && Advice.IsMatch(only) && (traceLines == 0 || allowsTraces),
            $"{(lines.Count == 1 ? "" : $"{lines.Count} lines, ")}{(traceLines == 0 ? "" : $"{traceLines} lines of stack traces, ")}\"{lines.FirstOrDefault()?.Replace($"{site.Files}/", "")}\""
        );
    }
}
