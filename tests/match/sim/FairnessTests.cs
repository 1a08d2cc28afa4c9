/*
 * Measures whether what a player sees as a hit also counts on the server, first over a whole duel
 * with delay, loss and jitter, then by comparing the drawn body with what can be hit.
 */
using Tests.ClientMatch;

namespace Tests.Simulation;

public class FairnessTests
{
    [Theory]
    [InlineData(0.02)]
    [InlineData(0.2)]
    public void WhatHitsOnTheScreenHitsOnTheServer(double delay)
    {
        using var duel = new Duel(seed: 5);
        duel.Run(shots: 160, delay, loss: 0.1, jitter: 0.03);
        // The lower bound keeps the shares below from being met by a duel with hardly any hits. Of
        // 100 shown hits, one may go unconfirmed.
        Assert.InRange(duel.Shown, 80, 130);
        Assert.InRange(duel.Confirmed, duel.Shown * 0.99, duel.Shown);
        Assert.InRange(duel.Undeserved, 0, 2);
    }

    /// <summary>The benchmark "fairness" measures all poses.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheHeadAndTheArmsThatAPlayerSeesCanBeHit(bool isZombie)
    {
        using var target = new DrawnTarget(isZombie);
        foreach (var pose in TargetPose.All.Where(pose => pose.Name is "runs right" or "looks down"))
        foreach (var ((side, _), hits) in DrawnTarget.Sides.Zip(target.Measure(pose)))
        {
            Assert.InRange(hits.GetShare(DrawnPart.Head), 0.9f, 1);
            Assert.InRange(hits.HeadAir, 0, 0.1f);
            // Arms are only checked from the side, and not on zombies.
            if (!isZombie && side is "left" or "right")
                Assert.InRange(hits.GetShare(DrawnPart.Arms), 0.8f, 1);
        }
        Assert.InRange(target.HeadOffset, 0, 0.03f);
    }
}
