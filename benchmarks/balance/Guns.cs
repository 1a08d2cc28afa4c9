/*
 * Judges the main guns in two ways. CountHits computes from damage and health how many hits a kill
 * takes at each level, without playing; CompareInMatches plays matches against bots and compares
 * kills per death between rarities. Run loads the definitions, sorts the guns by rarity and passes
 * the same array to both. GetDamageShare also serves ScriptedPlayer, which uses it to work out how
 * long to charge a shot.
 */
using ApplicationSystems.DataModels;
using Engine;
using Game.Core;
using Game.Definitions;
using Game.Match;
using Tests.Simulation;

namespace Benchmarks.Balance;

/// <summary>Whether every gun is worth having: its last level saves a hit, and no rarer gun is a step back.</summary>
static class Guns
{
    const int LastLevel = 10;
    const int Rating = 1100;

    /// <summary>For each gun at each level.</summary>
    const int Matches = 40;

    /// <summary>By so much, the comparison of two equal guns is typically off after these matches.</summary>
    const double Scatter = 0.08;

    static readonly string[] _modes = [Constants.Matches.TEAM_FIGHT, Constants.Matches.CAPTURE_POINT];

    public static void Run()
    {
        using var world = new World(new Host { Library = ServerBattle.Library });
        var definitions = world.Resources.Load<DefinitionHolderProject>("DefinitionHolder")!;
        var guns = definitions
            .Select(entry => entry.Value)
            .OfType<DefinitionWeapon>()
            .Where(weapon => weapon.itemType == TypeItem.Main)
            .OrderBy(gun => gun.rarity)
            .ToArray();
        CountHits(definitions, guns);
        CompareInMatches(guns);
    }

    static void CountHits(IDefinitionHolder definitions, DefinitionWeapon[] guns)
    {
        var health = ((DefinitionCharacter)definitions[Constants.Definitions.DEF_CHARACTER]).health;
        var calculator = new UpgradeWeaponCalculator();
        calculator.SetContent(definitions);
        foreach (var gun in guns)
        {
            var saved = 0;
            foreach (var (place, share) in GetPlaces(gun))
            {
                // A hit that leaves any health calls for another one, hence the ceiling: 100
                // health against 30 damage at a share of 1 takes 4 hits, against 34 it takes 3.
                var hits = Enumerable
                    .Range(1, LastLevel)
                    .Select(level => (int)MathF.Ceiling(health / (calculator.GetWeaponInfo(gun.DefinitionId, level).Damage * share)))
                    .ToArray();
                Console.WriteLine($"{gun.DefinitionId, -27}{place, -18}hits to kill at levels 1 to {LastLevel}: {string.Join(' ', hits)}");
                // Compares level 9 with level 10. One place where the last level saves a hit is
                // enough, so the greatest saving counts.
                saved = Math.Max(saved, hits[^2] - hits[^1]);
            }
            Limits.AtLeast($"{gun.DefinitionId}, hits that the last level saves", saved, 1, "hits");
        }
    }

    /// <summary>Where a gun can hit, and what share of its damage it does there.</summary>
    static IEnumerable<(string Place, float Share)> GetPlaces(DefinitionWeapon gun)
    {
        yield return ("head", gun.HeadDamageModifier);
        // This also stands for a fully charged hit, which is why the loop below starts one step
        // lower.
        yield return ("body", 1);
        if (gun is DefinitionWeaponSplitter charged)
            for (var step = charged.PowerSteps - 1; step > 0; step--)
                yield return ($"body, charge {step}/{charged.PowerSteps}", GetDamageShare(charged, step));
    }

    /// <summary>
    /// Linear in the charge: with a LowPowerModifier of 0.4 and 4 steps, charge 1 gives 0.55 and
    /// charge 4 gives 1.
    /// </summary>
    public static float GetDamageShare(DefinitionWeaponSplitter gun, int charge) =>
        float.Lerp(gun.LowPowerModifier, 1, (float)charge / gun.PowerSteps);

    static void CompareInMatches(DefinitionWeapon[] guns)
    {
        var bots = Lineup.Ask([Rating])[Rating];
        // The 40 matches go five times through the 8 pairs of map and mode. Seeds, bots and skill
        // are the same for every gun and level, so that the results can be compared.
        var plans = (
            from gun in guns
            from level in new[] { 1, LastLevel }
            from match in Enumerable.Range(0, Matches)
            select new MatchPlan(
                PlayerSkill.Average,
                bots,
                $"SceneGame_level_{1 + match % 4}",
                _modes[match / 4 % 2],
                match + 1,
                gun.DefinitionId,
                level
            )
        ).ToArray();
        // Each match writes to its own index, so the threads need no lock and Zip can pair plans
        // with outcomes afterwards.
        var outcomes = new MatchOutcome[plans.Length];
        Parallel.For(
            0,
            plans.Length,
            new() { MaxDegreeOfParallelism = Environment.ProcessorCount },
            i => outcomes[i] = MatchOutcome.Of(plans[i])
        );

        var played = plans.Zip(outcomes).ToLookup(match => (match.First.Gun, match.First.Level), match => match.Second);
        foreach (var gun in guns)
        {
            var (first, last) = (KillsPerDeath(gun, 1), KillsPerDeath(gun, LastLevel));
            Console.WriteLine($"{gun.DefinitionId, -27}{gun.rarity, -10}kills per death: {first:0.00}, at level {LastLevel} {last:0.00}");
            var common = guns.Where(other => other.rarity < gun.rarity).ToArray();
            if (common.Length == 0)
                continue;
            // The mean of the gains at levels 1 and 10: 1.1 and 0.9 times the less rare guns make
            // 1.0, which passes the limit of 0.92.
            var gain =
                (first / common.Average(other => KillsPerDeath(other, 1)) + last / common.Average(other => KillsPerDeath(other, LastLevel)))
                / 2;
            Limits.AtLeast($"{gun.DefinitionId}, kills per death compared with the less rare guns", gain, 1 - Scatter, "times");
        }

        double KillsPerDeath(DefinitionWeapon gun, int level)
        {
            // Adds up before dividing, as a single match may end without a death.
            var matches = played[(gun.DefinitionId, level)].ToArray();
            return (double)matches.Sum(match => match.Kills) / matches.Sum(match => match.Deaths);
        }
    }
}
