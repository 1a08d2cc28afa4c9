using Tests.ClientMatch;

namespace Benchmarks.Match;

/// <summary>Measures how much of the soldier and the zombie on a player's screen his shots can hit, and how much air beside them.</summary>
static class DrawnBodies
{
    public static void Run()
    {
        Measure("soldier", isZombie: false);
        Measure("zombie", isZombie: true);
    }

    static void Measure(string who, bool isZombie)
    {
        using var target = new DrawnTarget(isZombie);
        Console.WriteLine($"{who, -14}{"from", -8}{"head", 7}{"torso", 7}{"arms", 7}{"legs", 7}{"air by head", 13}{"air by body", 13}");
        foreach (var pose in TargetPose.All)
        foreach (var ((side, _), hits) in DrawnTarget.Sides.Zip(target.Measure(pose)))
            Console.WriteLine(
                $"{pose.Name, -14}{side, -8}{hits.Head, 7:p0}{hits.Torso, 7:p0}{hits.Arms, 7:p0}{hits.Legs, 7:p0}{hits.HeadAir * 100, 10:0} cm{hits.BodyAir * 100, 10:0} cm"
            );
    }
}
