/*
 * Plays matches between bots, or between bots and a simulated player, to measure and adjust the
 * balance of bots, weapons and ratings. The first argument picks the mode: economy and bots return
 * early, while sides, guns, log and ratings first need the lineups and look them up by rating. The
 * last three build their matches with Plan and play them through MatchOutcome.Of; sides and bots
 * step a BotMatch themselves. The matches started here run on at most Cores workers, so results go
 * to a slot of their own or are written under a lock.
 */
using System.Diagnostics;

namespace Benchmarks.Balance;

static class Tuning
{
    /// <summary>
    /// These ratings are the keys the lineups are asked for, so a rating used later must be among
    /// them. RATINGS="500,900" limits a run to two; an entry that is no integer fails before any
    /// mode starts.
    /// </summary>
    public static readonly int[] Ratings =
    [
        .. (Environment.GetEnvironmentVariable("RATINGS") ?? "500,700,900,1100,1400,2000,3000").Split(',').Select(int.Parse),
    ];
    /// <summary>
    /// Passed as MaxDegreeOfParallelism: a positive number caps the matches played at once, -1
    /// lifts the cap and 0 throws.
    /// </summary>
    public static int Cores = int.Parse(Environment.GetEnvironmentVariable("CORES") ?? "3");

    /// <summary>
    /// Expects at least the mode in args[0]. A word that matches no mode still asks for the lineups
    /// and prints them with the time taken.
    /// </summary>
    public static void Run(string[] args)
    {
        var w = Stopwatch.StartNew();
        if (args[0] == "economy")
        {
            Economy.Run();
            return;
        }
        if (args[0] == "bots")
        {
            Bots(args);
            return;
        }
        var lineups = Lineup.Ask(Ratings);
        Console.WriteLine($"lineups {w.Elapsed.TotalSeconds:0.0} s");
        foreach (var (r, l) in lineups)
            Console.WriteLine($"{r}: " + string.Join(" ", l.Select(a => $"{a.Seconds:0}:{(int)a.Team}:{a.Bot.id}({a.Bot.BaseMMR})")));
        if (args[0] == "sides")
        {
            // Arguments: sides MATCHES. Each rating gets that many, so seven ratings and 8 matches
            // make 56 jobs.
            var n = int.Parse(args[1]);
            var all = Game.Match.DefinitionBotsBalance.LoadAuthored(Tests.Simulation.ServerBattle.Library).bots;
            var jobs = (from r in Ratings from i in Enumerable.Range(0, n) select (r, i)).ToArray();
            var res = new (double Win, Dictionary<int, (int, int)> Rows)[jobs.Length];
            Parallel.For(
                0,
                jobs.Length,
                new ParallelOptions { MaxDegreeOfParallelism = Cores },
                j =>
                {
                    var (r, i) = jobs[j];
                    var l = lineups[r];
                    var extra = all.Where(b => l.All(a => a.Bot.id != b.id)).MinBy(b => Math.Abs(b.BaseMMR - r))!;
                    // a copy of the nearest bot stands for the player
                    var near = all.MinBy(b => Math.Abs(b.BaseMMR - r))!;
                    // The JSON round trip makes a separate object, with IncludeFields because
                    // fields are skipped by default. Setting the id on the bot itself would change
                    // it for the other jobs, which share the list.
                    var me = System.Text.Json.JsonSerializer.Deserialize<Game.Match.DefinitionParamsAi>(
                        System.Text.Json.JsonSerializer.Serialize(
                            near,
                            new System.Text.Json.JsonSerializerOptions { IncludeFields = true }
                        ),
                        new System.Text.Json.JsonSerializerOptions { IncludeFields = true }
                    )!;
                    // Results are keyed by id, and the copied bot may be in the lineup too, so the
                    // copy needs an id of its own.
                    me.id = -100;
                    // The map changes with each i and the mode shifts after four, so eight matches
                    // cover the four maps in both modes: i = 0 is a TeamFight on level_1, i = 4 a
                    // CapturePoint there.
                    using var match = new Tests.Bots.BotMatch(
                        i * 7 + r,
                        $"SceneGame_level_{1 + i % 4}",
                        (i / 4 + i) % 2 == 0 ? "TeamFight" : "CapturePoint",
                        [me, .. l.Where(a => (int)a.Team == 1).Select(a => a.Bot)],
                        [.. l.Where(a => (int)a.Team == 2).Select(a => a.Bot)]
                    );
                    while (!match.IsOver)
                    {
                        match.Battle.Step();
                        match.Observe();
                    }
                    // Each job writes only its own slot, so no lock is needed, and the results
                    // stay in the order of the jobs for the Zip below. A draw counts as half a
                    // win.
                    res[j] = (
                        match.Result.IsDraw ? 0.5
                        : match.Result.WinnerTeam == Game.Match.TeamNumber.First ? 1
                        : 0,
                        match.Result.Players.ToDictionary(p => p.Key, p => ((int)p.Value.FragCount, (int)p.Value.DeadCount))
                    );
                }
            );
            // Kills and deaths are summed over the matches of a rating before dividing, so long
            // matches weigh more than short ones. Math.Max(1, ...) keeps a player who never died
            // from dividing by zero.
            foreach (var g in jobs.Zip(res).GroupBy(x => x.First.r))
                Console.WriteLine(
                    $"{g.Key}: first wins {g.Average(x => x.Second.Win):0.00}  "
                        + string.Join(
                            " ",
                            g.SelectMany(x => x.Second.Rows)
                                .GroupBy(x => x.Key)
                                .OrderByDescending(x => x.Key)
                                .Select(x => $"{x.Key}:{(double)x.Sum(y => y.Value.Item1) / Math.Max(1, x.Sum(y => y.Value.Item2)):0.0}")
                        )
                );
        }
        if (args[0] == "guns")
        {
            // Arguments: guns RATING REPS SKILL [GUNS]. The rating must be one of Ratings, since
            // its lineup is looked up.
            var rating = int.Parse(args[1]);
            var reps = int.Parse(args[2]);
            var guns = new[]
            {
                "Def_Weapon_Separator",
                "Def_Weapon_Thompson",
                "Def_Weapon_Hawk",
                "Def_Weapon_AK47",
                "Def_Weapon_Splitter",
                "Def_Weapon_GrandpaCarabine",
                "Def_Weapon_Nightmare",
            };
            // Names are given without the prefix, as in "AK47,Hawk". The prefix must stay 11
            // characters long, because the report cuts that many off.
            if (args.Length > 4)
                guns = args[4].Split(',').Select(g => "Def_Weapon_" + g).ToArray();
            var skill = PlayerSkill.All.First(s => s.Name == args[3]);
            // i starts again for each gun and level, so they all meet the same maps, modes and
            // seeds and differ only in the weapon. Three guns with 8 repetitions make 3 * 2 * 8 =
            // 48 matches.
            var plans = (
                from g in guns
                from l in new[] { 1, 10 }
                from i in Enumerable.Range(0, reps)
                select Plan(skill, lineups[rating], i, g, l)
            ).ToArray();
            var outs = All(plans);
            foreach (var g in plans.Zip(outs).GroupBy(x => (x.First.Gun, x.First.Level)))
                Console.WriteLine(
                    $"{g.Key.Gun[11..], -17}{g.Key.Level, 3}: kills {g.Average(x => x.Second.Kills):0.0} deaths {g.Average(x => x.Second.Deaths):0.0} k/d {(double)g.Sum(x => x.Second.Kills) / g.Sum(x => x.Second.Deaths):0.00} wins {g.Average(x => x.Second.Share):0.00}"
                );
        }
        if (args[0] == "log")
        {
            // log SKILLS REPS SEED [LEVELS BY RATING]; a skill is a name or reaction:error:strafing
            var skills = args[1]
                .Split(',')
                .Select(n =>
                    PlayerSkill.All.FirstOrDefault(s => s.Name == n)
                    ?? new PlayerSkill(n, double.Parse(n.Split(':')[0]), float.Parse(n.Split(':')[1]), float.Parse(n.Split(':')[2]))
                )
                .ToArray();
            // Added to i, it shifts map and mode as well as the seed. A run of 8 from 0 and
            // another of 8 from 8 therefore join up without repeating a match.
            var seed = int.Parse(args[3]);
            // Levels are matched to Ratings by position, so there must be one for each rating;
            // without the argument the level is 1.
            var levels = args.Length > 4 ? args[4].Split(',').Select(int.Parse).ToArray() : [.. Ratings.Select(_ => 1)];
            // Repetitions form the outer loop, so a run that is stopped early has covered the
            // skills and ratings about evenly.
            var plans = (
                from i in Enumerable.Range(0, int.Parse(args[2]))
                from s in skills
                from r in Ratings
                select (r, Plan(s, lineups[r], i + seed, MatchPlan.FirstGun, levels[Array.IndexOf(Ratings, r)]))
            ).ToArray();
            // NoBuffering hands out one plan at a time. Workers taking whole chunks would break
            // the order above and could leave one of them with a long tail.
            Parallel.ForEach(
                System.Collections.Concurrent.Partitioner.Create(
                    plans,
                    System.Collections.Concurrent.EnumerablePartitionerOptions.NoBuffering
                ),
                new ParallelOptions { MaxDegreeOfParallelism = Cores },
                p =>
                {
                    // Rows appear as matches finish, not in plan order, so each carries its
                    // rating, skill, level, map number, mode and seed.
                    var o = MatchOutcome.Of(p.Item2);
                    lock (plans)
                        Console.WriteLine(
                            $"M,{p.r},{p.Item2.Skill.Name},{p.Item2.Level},{p.Item2.Map[^1]},{p.Item2.Mode},{p.Item2.Seed},{o.Share},{o.Kills},{o.Deaths},{o.RatingChange},{o.Seconds:0},{string.Join(' ', o.Bots.Select(b => $"{b.Key}:{b.Value.Kills}:{b.Value.Deaths}"))}"
                        );
                }
            );
        }
        if (args[0] == "ratings")
        {
            var reps = int.Parse(args[1]);
            // Arguments: ratings REPS [SKILLS]. A skill is taken if its name occurs anywhere in
            // the third argument, so any separator will do; without it all skills play.
            var skills = PlayerSkill.All.Where(s => args.Length < 3 || args[2].Contains(s.Name)).ToArray();
            var plans = (
                from s in skills
                from r in Ratings
                from i in Enumerable.Range(0, reps)
                select (r, Plan(s, lineups[r], i))
            ).ToArray();
            var outs = All([.. plans.Select(p => p.Item2)]);
            foreach (var g in plans.Zip(outs).GroupBy(x => (x.First.Item2.Skill.Name, x.First.r)))
                Console.WriteLine(
                    $"{g.Key.Name, -8}{g.Key.r, 5}: k/d {g.Average(x => x.Second.Kills):0.0}/{g.Average(x => x.Second.Deaths):0.0} wins {g.Average(x => x.Second.Share):0.00} change {g.Average(x => x.Second.RatingChange):0}"
                );
            // The same outcomes again, now pooled over the skills, to show how each bot of the
            // lineup fared at that rating.
            foreach (var g in plans.Zip(outs).GroupBy(x => x.First.r))
            {
                Console.WriteLine(
                    $"{g.Key}: wins {g.Average(x => x.Second.Share):0.00}  "
                        + string.Join(
                            " ",
                            lineups[g.Key]
                                .OrderByDescending(a => a.Bot.id)
                                .Select(a =>
                                    $"{a.Bot.id}:{(double)g.Sum(x => x.Second.Bots.GetValueOrDefault(a.Bot.id).Kills) / Math.Max(1, g.Sum(x => x.Second.Bots.GetValueOrDefault(a.Bot.id).Deaths)):0.0}"
                                )
                        )
                );
            }
        }
        Console.WriteLine($"{w.Elapsed.TotalSeconds:0} s");
    }

    /// <summary>
    /// i alone decides map, mode and seed, so equal i give comparable matches. For i = 5 that is
    /// level_2, TeamFight (5 / 4 + 5 = 6 is even) and seed 6.
    /// </summary>
    static MatchPlan Plan(PlayerSkill s, Arrival[] l, int i, string gun = MatchPlan.FirstGun, int level = 1) =>
        new(s, l, $"SceneGame_level_{1 + i % 4}", (i / 4 + i) % 2 == 0 ? "TeamFight" : "CapturePoint", i + 1, gun, level);

    /// <summary>
    /// Outcomes keep the order of the plans whichever match ends first; callers rely on this when
    /// they zip the two.
    /// </summary>
    static MatchOutcome[] All(MatchPlan[] plans)
    {
        var outs = new MatchOutcome[plans.Length];
        Parallel.For(0, plans.Length, new ParallelOptions { MaxDegreeOfParallelism = Cores }, i => outs[i] = MatchOutcome.Of(plans[i]));
        return outs;
    }

    /// <summary>
    /// Repeatedly plays bots against their neighbours in the order of ids and scales their
    /// accuracies until kills per death follow the slope. Changes stay in the loaded objects, so
    /// each iteration starts from the previous one's result.
    /// </summary>
    static void Bots(string[] args)
    {
        var iterations = int.Parse(args[1]);
        var perWindow = int.Parse(args[2]);
        var slope = double.Parse(args[3]);
        var eta = double.Parse(args[4]);
        var levels = double.Parse(args[5]); // exponent for overall level anchoring
        var bots = Game
            .Match.DefinitionBotsBalance.LoadAuthored(Tests.Simulation.ServerBattle.Library)
            .bots.OrderByDescending(b => b.id)
            .ToArray();
        var n = bots.Length;
        for (var it = 0; it < iterations; it++)
        {
            var w = Stopwatch.StartNew();
            var kills = new double[n];
            var deaths = new double[n];
            var aim = new double[n];
            var games = new int[n];
            // A window is ten neighbours in the list, so at least ten bots are needed. With 12
            // bots there are 3 windows: the first bot plays in one, the sixth in all three.
            var jobs = (from start in Enumerable.Range(0, n - 9) from k in Enumerable.Range(0, perWindow) select (start, k)).ToArray();
            Parallel.For(
                0,
                jobs.Length,
                new ParallelOptions { MaxDegreeOfParallelism = Cores },
                j =>
                {
                    var (start, k) = jobs[j];
                    var team = new List<Game.Match.DefinitionParamsAi>[] { [], [] };
                    // A generator for each job, seeded from its number, gives the same teams
                    // however the threads are scheduled.
                    var r = new Random(it * 10007 + j);
                    var ten = Enumerable.Range(start, 10).ToArray();
                    r.Shuffle(ten);
                    var seed = it * 1000 + j;
                    for (var i = 0; i < 10; i++)
                        team[i % 2].Add(bots[ten[i]]);
                    using var match = new Tests.Bots.BotMatch(
                        seed,
                        $"SceneGame_level_{1 + (start + k + it) % 4}",
                        (start / 4 + k + it) % 2 == 0 ? "TeamFight" : "CapturePoint",
                        team[0],
                        team[1]
                    );
                    while (!match.IsOver)
                    {
                        match.Battle.Step();
                        match.Observe();
                    }
                    // One lock guards the four arrays, since windows overlap and several matches
                    // may add to the same bot.
                    lock (kills)
                        foreach (var i in ten)
                            if (match.Result.Players.TryGetValue(bots[i].id, out var row))
                            {
                                kills[i] += row.FragCount;
                                deaths[i] += row.DeadCount;
                                games[i]++;
                                // The aim is a logarithm of kills per death, zero at the middle of
                                // the window. With a slope of 0.1 the last of ten aims at 0.45, a
                                // ratio of about 1.57, and the first at 0.64.
                                aim[i] += slope * (i - (start + 4.5));
                            }
                }
            );
            var worst = 0.0;
            var line = new System.Text.StringBuilder();
            for (var i = 0; i < n; i++)
            {
                // Adding 3 to both keeps the logarithm finite at zero and pulls small samples
                // towards 1: 9 kills and 3 deaths count as 12 / 6 = 2.
                var kd = Math.Log((kills[i] + 3) / (deaths[i] + 3));
                var miss = kd - aim[i] / games[i];
                worst = Math.Max(worst, Math.Abs(miss));
                line.Append($"{bots[i].id}:{Math.Exp(kd):0.00}/{bots[i].AccuracyLowDistance:0}/{bots[i].AccuracyHighDistance:0} ");
                // A bot above its aim gets a factor below 1. At twice the aimed ratio and an eta
                // of 0.5 it is 0.71, so an accuracy of 60 falls to about 42.
                var factor = Math.Exp(-eta * miss);
                bots[i].AccuracyLowDistance = (float)Math.Min(bots[i].AccuracyLowDistance * factor, 97);
                bots[i].AccuracyHighDistance = (float)Math.Min(bots[i].AccuracyHighDistance * factor, 90);
            }
            Console.WriteLine($"{it}: worst {Math.Exp(worst):0.00} {w.Elapsed.TotalSeconds:0} s  {line}");
            // Rewritten after each iteration, so a stopped run leaves its latest accuracies. These
            // are the new values, while the console line shows those the matches were played with.
            File.WriteAllLines(
                "/tmp/balance-acc.txt",
                bots.Select(b => $"{b.id} {b.AccuracyLowDistance:0.0} {b.AccuracyHighDistance:0.0}")
            );
        }
    }
}
