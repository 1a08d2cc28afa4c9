/*
 * Plays every skill at every rating in _places against the bots that a master picks for that
 * rating, 488 matches in all, and draws its reports from that one array. Play plans everything
 * first and then runs the plans in parallel. ReportRating and ReportBots take the figures for
 * their limits from the regulars; ReportSettling needs the visitors too, since its line through
 * the rating changes takes results from several ratings. ReportDodging looks at 1100, where the
 * clumsy and the average player are both regulars.
 */
using Game.Core;

namespace Benchmarks.Balance;

/// <summary>Whether every player settles at a rating that fits his skill and meets equals there, and whether dodging pays.</summary>
static class Ratings
{
    /// <summary>Shared by those who belong at a rating. By chance alone, their share of victories is off by 7 %.</summary>
    const int MatchesOfRegulars = 48;

    /// <summary>Of everybody else. They only tell where he would climb and where he would fall.</summary>
    const int MatchesOfVisitor = 8;

    /// <summary>
    /// With the two modes this makes 8 pairs, and 48, 24 and 8 matches per skill are multiples of
    /// that. So a skill meets each pair equally often at a rating: seeds 1 to 3 play levels 2 to 4
    /// as team fights, seeds 4 to 7 levels 1 to 4 for capture points, and seed 8 level 1 as a team
    /// fight.
    /// </summary>
    const int Arenas = 4;

    /// <summary>Who belongs at a rating, and the level that his gun has reached by then.</summary>
    static readonly (int Rating, PlayerSkill[] Regulars, int GunLevel)[] _places =
    [
        (500, [PlayerSkill.Novice], 1),
        (700, [PlayerSkill.Novice, PlayerSkill.Clumsy], 2),
        (900, [PlayerSkill.Clumsy], 3),
        (1100, [PlayerSkill.Clumsy, PlayerSkill.Average], 4),
        (1400, [PlayerSkill.Average], 6),
        (2000, [PlayerSkill.Strong], 8),
        (3000, [PlayerSkill.Strong], 10),
    ];

    readonly record struct Played(int Rating, PlayerSkill Skill, bool IsRegular, MatchOutcome Outcome);

    public static void Run()
    {
        var matches = Play();
        foreach (var (rating, _, _) in _places)
            ReportRating(rating, [.. matches.Where(match => match.Rating == rating)]);
        ReportBots(matches);
        ReportSettling(matches);
        ReportDodging(matches);
    }

    static Played[] Play()
    {
        // Asked once per rating before the threads start; the matches at a rating share these
        // bots.
        var lineups = Lineup.Ask(_places.Select(place => place.Rating));
        var plans = (
            from place in _places
            from skill in PlayerSkill.All
            let isRegular = place.Regulars.Contains(skill)
            from seed in Enumerable.Range(1, isRegular ? MatchesOfRegulars / place.Regulars.Length : MatchesOfVisitor)
            let map = $"SceneGame_level_{1 + seed % Arenas}"
            let mode = seed / Arenas % 2 == 0 ? Constants.Matches.TEAM_FIGHT : Constants.Matches.CAPTURE_POINT
            select (place.Rating, isRegular, Match: new MatchPlan(skill, lineups[place.Rating], map, mode, seed, Level: place.GunLevel))
        ).ToArray();
        var matches = new Played[plans.Length];
        Parallel.For(
            0,
            plans.Length,
            new() { MaxDegreeOfParallelism = Environment.ProcessorCount },
            i => matches[i] = new(plans[i].Rating, plans[i].Match.Skill, plans[i].isRegular, MatchOutcome.Of(plans[i].Match))
        );
        return matches;
    }

    static void ReportRating(int rating, Played[] matches)
    {
        foreach (var (skill, played) in matches.GroupBy(match => match.Skill).Select(group => (group.Key, group.ToList())))
            Console.WriteLine(
                $"       {rating, 4} {skill.Name, -8}{CountKillsPerDeath(played), 5:f2} kills per death, {100 * played.Average(match => match.Outcome.Share), 3:f0} % victories, rating {played.Average(match => match.Outcome.RatingChange), 3:+0;-0;0}"
            );
        // A draw counts half. Where two skills belong, each played 24 matches, so they weigh the
        // same.
        var victories = 100 * matches.Where(match => match.IsRegular).Average(match => match.Outcome.Share);
        Limits.Between($"{rating}: victories of those who belong there", victories, 35, 65, "%");
    }

    static void ReportBots(Played[] matches)
    {
        // Grouped by the key that the bot had among the players of its match, and added up over
        // all ratings.
        var bots = matches
            .Where(match => match.IsRegular)
            .SelectMany(match => match.Outcome.Bots)
            .GroupBy(bot => bot.Key, bot => bot.Value)
            .Select(rows => (Id: rows.Key, Ratio: (double)rows.Sum(row => row.Kills) / rows.Sum(row => row.Deaths)))
            .OrderBy(bot => bot.Ratio)
            .ToArray();
        Console.WriteLine($"bots, kills per death: {string.Join(", ", bots.Select(bot => $"{bot.Id}: {bot.Ratio:f2}"))}");
        Limits.AtLeast("weakest bot among his neighbours", bots[0].Ratio, 0.7, "kills per death");
        Limits.AtMost("strongest bot among his neighbours", bots[^1].Ratio, 1.6, "kills per death");
    }

    static void ReportSettling(Played[] matches)
    {
        var ratings = PlayerSkill.All.Select(skill => FindSettlement([.. matches.Where(match => match.Skill == skill)])).ToArray();
        foreach (var (skill, rating) in PlayerSkill.All.Zip(ratings))
            Console.WriteLine($"the {skill.Name} player settles at {rating:f0}");
        // Relies on PlayerSkill.All going from the weakest to the strongest. A NaN from
        // FindSettlement makes Min return NaN, and the check then reports a miss.
        var steps = ratings.Skip(1).Zip(ratings, (next, last) => next / last);
        Limits.AtLeast("each player's rating, compared with that of the next weaker one", steps.Min(), 1.1, "times");
    }

    /// <summary>Where the line through the changes of the rating crosses zero. Ratings count by their logarithm.</summary>
    static double FindSettlement(Played[] matches)
    {
        var middle = matches.Average(match => Math.Log(match.Rating));
        // Least squares, with the logarithm of the rating as x and its change as y. For +30 at 500
        // and -10 at 2000, middle is ln 1000, the mean change 10 and the slope about -28.9, so the
        // line crosses zero at about 1414.
        var slope =
            matches.Sum(match => (Math.Log(match.Rating) - middle) * match.Outcome.RatingChange)
            / matches.Sum(match => Math.Pow(Math.Log(match.Rating) - middle, 2));
        // Only a falling line has a rating to settle at: below the crossing he gains and above it
        // he loses, which drives him back. Otherwise the result is NaN.
        return slope < 0 ? Math.Exp(middle - matches.Average(match => match.Outcome.RatingChange) / slope) : double.NaN;
    }

    static void ReportDodging(Played[] matches)
    {
        // Both skills played the same 24 seeds here, and thus the same maps, modes, bots and gun
        // level.
        var shared = matches.Where(match => match.Rating == 1100).ToLookup(match => match.Skill);
        Limits.AtLeast(
            "1100: average player, who dodges, against the clumsy one, who stands",
            CountKillsPerDeath(shared[PlayerSkill.Average]) / CountKillsPerDeath(shared[PlayerSkill.Clumsy]),
            1.1,
            "times the kills per death"
        );
    }

    static double CountKillsPerDeath(IEnumerable<Played> matches) =>
        (double)matches.Sum(match => match.Outcome.Kills) / matches.Sum(match => match.Outcome.Deaths);
}
