namespace Benchmarks.Client;

/// <param name="Delay">One way, in seconds.</param>
readonly record struct Line(string Name, double Delay, double Jitter = 0, double Loss = 0);

/// <summary>
/// How often a minute something stands still, leaps or flickers on the player's screen. Some of it is meant, since bots stop and turn
/// abruptly and hits flash, so the limits lie a little above what was measured when the picture was even.
/// </summary>
static class Evenness
{
    const double Minutes = 10;

    static readonly int[] _frameRates = [30, 60, 144];

    static readonly Line[] _lines = [new("good line", 0.03), new("bad line", 0.06, 0.02, 0.03)];

    /// <summary>The limits are those of the good and of the bad line.</summary>
    static readonly (Sight Sight, string What, double[] Limits)[] _sights =
    [
        (Sight.OwnSteps, "own steps that are not for the next tick", [0.5, 0.5]),
        (Sight.OwnView, "own view stumbles", [7, 8]),
        (Sight.OwnSoldier, "own soldier stumbles in third person", [4, 5]),
        (Sight.CameraBehindHim, "camera leaps away from him", [0.5, 0.5]),
        (Sight.DeathCamera, "death camera jerks", [17, 26]),
        (Sight.OthersWays, "others stumble", [40, 220]),
        (Sight.OthersTurns, "others turn in jerks", [300, 850]),
        (Sight.RunningFeet, "feet leap", [1, 1]),
        (Sight.StandingFeet, "feet of those who stand twitch", [5, 12]),
        (Sight.TheDead, "the dead fall in jerks", [90, 90]),
        (Sight.MarksBehindWalls, "characters behind walls are marked after a respawn", [0.5, 0.5]),
        (Sight.Nameplates, "nameplates leap", [0.5, 0.5]),
        (Sight.Hud, "parts of the HUD flicker", [13, 13]),
    ];

    public static void Run()
    {
        var matches = _lines.SelectMany(line => _frameRates.Select(rate => (Line: line, Rate: rate))).ToArray();
        var counts = new double[matches.Length][];
        Parallel.For(0, matches.Length, i => counts[i] = RecordedMatch.Play(matches[i].Rate, matches[i].Line, Minutes));
        for (var line = 0; line < _lines.Length; line++)
        {
            Console.WriteLine($"{_lines[line].Name}, at {string.Join(", ", _frameRates)} frames a second:");
            foreach (var (sight, what, limits) in _sights)
            {
                var found = counts.Skip(line * _frameRates.Length).Take(_frameRates.Length).Select(match => match[(int)sight]).ToArray();
                Limits.AtMost(
                    $"{what} ({string.Join(", ", found.Select(count => $"{count:0.#}"))})",
                    found.Max(),
                    limits[line],
                    "a minute"
                );
            }
        }
    }
}
