/*
 * Prints how much of the drawn soldier and zombie the hit boxes cover, and holds the worst rows
 * against fixed limits. Run measures one body at a time; Measure prints the table while it
 * collects the rows, and the limits then take the minimum or maximum over them. One bad pose from
 * one side is thus enough to miss a limit.
 */
using Tests.ClientMatch;

namespace Benchmarks.Match;

/// <summary>
/// Measures the hit boxes against the soldier and the zombie that a player sees: how much of them his shots can hit, and how far past
/// them a shot still counts.
/// </summary>
static class DrawnBodies
{
    public static void Run()
    {
        var soldier = Measure("soldier", isZombie: false);
        var zombie = Measure("zombie", isZombie: true);
        LimitHead("soldier", soldier);
        // Shares are fractions, so 0.93 becomes 93 %.
        Limits.AtLeast("soldier's torso that can be hit", 100 * soldier.Min(row => row.Hits.GetShare(DrawnPart.Torso)), 90, "%");
        var fromTheSides = soldier.Where(row => row.Side is "right" or "left");
        Limits.AtLeast("soldier's arms from the sides", 100 * fromTheSides.Min(row => row.Hits.GetShare(DrawnPart.Arms)), 80, "%");
        LimitHead("zombie", zombie);
    }

    static void LimitHead(string who, List<(string Side, DrawnHits Hits)> rows)
    {
        Limits.AtLeast($"{who}'s head that can be hit", 100 * rows.Min(row => row.Hits.GetShare(DrawnPart.Head)), 90, "%");
        // Air is in metres: 0.08 gives 8 cm and stays within the limit.
        Limits.AtMost($"air beside the {who}'s head", 100 * rows.Max(row => row.Hits.HeadAir), 10, "cm");
    }

    static List<(string Side, DrawnHits Hits)> Measure(string who, bool isZombie)
    {
        Console.WriteLine($"{who, -14}{"from", -8}{"head", 6}{"torso", 7}{"arms", 7}{"legs", 7}{"air by head", 13}{"by body", 9}");
        using var target = new DrawnTarget(isZombie);
        List<(string, DrawnHits)> rows = [];
        // Zip pairs by position, so the measured hits must come in the order of DrawnTarget.Sides,
        // or rows get the wrong side's name.
        foreach (var pose in TargetPose.All)
        foreach (var ((side, _), hits) in DrawnTarget.Sides.Zip(target.Measure(pose)))
        {
            rows.Add((side, hits));
            Console.Write($"{pose.Name, -14}{side, -8}{hits.GetShare(DrawnPart.Head), 6:p0}{hits.GetShare(DrawnPart.Torso), 7:p0}");
            Console.Write($"{hits.GetShare(DrawnPart.Arms), 7:p0}{hits.GetShare(DrawnPart.Legs), 7:p0}");
            Console.WriteLine($"{100 * hits.HeadAir, 10:0} cm{100 * hits.BodyAir, 6:0} cm");
        }
        return rows;
    }
}
