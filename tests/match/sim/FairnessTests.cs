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
        Assert.InRange(duel.Shown, 80, 130);
        Assert.InRange(duel.Confirmed, duel.Shown * 0.99, duel.Shown);
        Assert.InRange(duel.Undeserved, 0, 2);
    }
}
