/*
 * Plays a given number of bot matches one after the other and judges both the bots and the cost of
 * the server's steps. Run picks arena, mode and seed for each match, Play runs it to its end and
 * adds its outcome to the fields, and Report compares the sums over all matches with limits.
 * Report needs at least one match, since it takes percentiles of the collected steps.
 */
using System.Diagnostics;
using Game.Core;
using Game.Match;
using Tests.Bots;
using Tests.Simulation;

namespace Benchmarks.Match;

/// <summary>
/// Plays matches of ten bots on every arena in both modes, faster than real time. Four in five are between equal teams; in the rest
/// the hardest bots meet the most harmless.
/// </summary>
sealed class BotMatches
{
    const int Hardest = 3000;
    const int Harmless = 0;

    /// <summary>In its first two seconds a battle fills its ring of snapshots, about 5 MB that it keeps and reuses.</summary>
    const int WarmUpSeconds = 3;

    static readonly int[] _ratings = [500, 1000, 1800];
    static readonly string[] _modes = [Constants.Matches.TEAM_FIGHT, Constants.Matches.CAPTURE_POINT];

    readonly List<double> _stepMilliseconds = [];
    /// <summary>
    /// Sets, because a point counts as taken by a side if that happened in any match on its arena.
    /// </summary>
    readonly HashSet<(string Map, string Point, TeamNumber Team)> _expectedCaptures = [];
    readonly HashSet<(string Map, string Point, TeamNumber Team)> _captures = [];
    readonly List<TeamNumber> _equalWinners = [];
    readonly List<bool> _hardWins = [];
    long _garbage;
    int _garbageSteps;
    int _stuck;
    int _unfinished;
    float _longestIdle;

    public static void Run(int matches)
    {
        var maps = ServerBattle.Library.Paths.Where(path => path.StartsWith("levels/SceneGame_level_")).Select(Path.GetFileName).ToArray();
        var run = new BotMatches();
        for (var i = 0; i < matches; i++)
        {
            // One round covers each arena in both modes. With three arenas that is six matches:
            // match 7 is in round 1, on the first arena and in the second mode.
            var round = i / (maps.Length * _modes.Length);
            run.Play(seed: i * 2 + round, maps[i / _modes.Length % maps.Length]!, _modes[i % _modes.Length], round);
        }
        run.Report();
    }

    void Play(int seed, string map, string mode, int round)
    {
        // The third round of every five is the unequal one. Within it the seed decides which side
        // is hard, so both sides get their turn: seed 26 gives First, 28 gives Second.
        var hardSide =
            round % 5 != 2 ? TeamNumber.Default
            : seed / 4 % 2 == 0 ? TeamNumber.First
            : TeamNumber.Second;
        var (first, second) = hardSide switch
        {
            TeamNumber.First => (Hardest, Harmless),
            TeamNumber.Second => (Harmless, Hardest),
            _ => (_ratings[round % _ratings.Length], _ratings[round % _ratings.Length]),
        };
        using var match = new BotMatch(seed, map, mode, BotMatch.Team(first, -10), BotMatch.Team(second, -20));
        while (!match.IsOver)
        {
            var allocated = GC.GetAllocatedBytesForCurrentThread();
            var start = Stopwatch.GetTimestamp();
            match.Battle.Step();
            var elapsed = Stopwatch.GetElapsedTime(start);
            // Only garbage leaves out the warm-up; the times below include every step.
            if (match.Seconds > WarmUpSeconds)
            {
                _garbage += GC.GetAllocatedBytesForCurrentThread() - allocated;
                _garbageSteps++;
            }
            _stepMilliseconds.Add(elapsed.TotalMilliseconds);
            // Stays outside the measured span, so watching the bots costs the step nothing.
            match.Observe();
        }

        // A draw becomes Default. It then counts for neither equal team, and against the hard side
        // in an unequal match.
        var winner = match.Result.IsDraw ? TeamNumber.Default : match.Result.WinnerTeam;
        if (hardSide == TeamNumber.Default)
            _equalWinners.Add(winner);
        else
            _hardWins.Add(winner == hardSide);
        _unfinished += match.Result.MatchIsCompleted.Value ? 0 : 1;
        // Each point is expected to fall to both sides at some time, so it adds two entries.
        _expectedCaptures.UnionWith(
            match.Points.SelectMany(point => new[] { (map, point, TeamNumber.First), (map, point, TeamNumber.Second) })
        );
        _captures.UnionWith(match.Captures.Select(capture => (map, capture.Point, capture.Team)));
        // Only the bot that stood idle longest matters for the limit and for the line printed
        // below.
        var idlest = match.Watches.MaxBy(watch => watch.LongestIdle)!;
        _longestIdle = Math.Max(_longestIdle, idlest.LongestIdle);
        var kills = match.Result.Players.Values.Sum(row => row.FragCount);
        Console.WriteLine(
            $"{map} {mode, -13}{first, 5} :{second, 5}  {winner, -8}{match.Seconds, 4:f0} s {kills, 4} kills, idle {idlest.LongestIdle:f1} s at {idlest.LongestIdleAt:f1}"
        );
        foreach (var place in match.Watches.SelectMany(watch => watch.StuckAt))
        {
            _stuck++;
            Console.WriteLine($"    stuck at {place:f1}");
        }
    }

    void Report()
    {
        Limits.AtMost("bots stuck", _stuck, 0, "times");
        Limits.AtMost("longest stay within a metre without fighting", _longestIdle, 12, "s");
        Limits.AtMost("matches that did not end", _unfinished, 0, "matches");
        // In fewer than three rounds over all arenas no match is between unequal teams, and the others are too few to judge by.
        if (_hardWins.Count > 0)
        {
            Limits.AtMost("capture points that a side never took", _expectedCaptures.Except(_captures).Count(), 0, "points");
            foreach (var team in new[] { TeamNumber.First, TeamNumber.Second })
            {
                // Draws stay in the divisor, so the two shares need not add up to 100: four wins
                // each and two draws give 40 % for both.
                var share = 100.0 * _equalWinners.Count(winner => winner == team) / _equalWinners.Count;
                Limits.AtLeast($"wins of {team} between equal teams", share, 35, "%");
                Limits.AtMost($"wins of {team} between equal teams", share, 65, "%");
            }
            // The hard side's wins count whichever team it was.
            Limits.AtLeast("wins of hard bots over harmless ones", 100.0 * _hardWins.Count(won => won) / _hardWins.Count, 90, "%");
        }
        // Both percentiles below are read by position and need the sorted list.
        _stepMilliseconds.Sort();
        Limits.AtMost("step, median", _stepMilliseconds[_stepMilliseconds.Count / 2], 0.3, "ms");
        Limits.AtMost("step, 99th percentile", _stepMilliseconds[(int)(_stepMilliseconds.Count * 0.99)], 1.5, "ms");
        // Divides by the steps after the warm-up, the same ones whose garbage was added.
        Limits.AtMost("garbage", (double)_garbage / _garbageSteps, 1024, "bytes a step");
    }
}
