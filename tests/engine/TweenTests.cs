/*
 * Checks curves, which turn a time into a value, and tweens, which a world moves forward in each
 * step. The tests start a tween on an object, advance the world by known amounts of time and
 * compare the values reached. Mostly the easing is linear, so that the expected numbers can be
 * worked out by hand.
 */
namespace Tests.EngineLayer;

public class TweenTests
{
    readonly World _world = new(new Host { Clock = new ManualClock() });

    /// <summary>
    /// A world counts only about a third of a second of one step, so longer spans have to be split
    /// into several.
    /// </summary>
    void Step(float seconds, int times = 1)
    {
        for (var i = 0; i < times; i++)
            _world.Step(seconds);
    }

    /// <summary>
    /// A curve without keys runs from 0 to 1 and holds its ends: time -1 gives 0, and time 7 gives
    /// 1.
    /// </summary>
    [Theory]
    [InlineData(-1, 0)]
    [InlineData(0.25, 0.25)]
    [InlineData(1, 1)]
    [InlineData(7, 1)]
    public void ACurveGoesStraightUnlessToldOtherwise(float time, float value) => Assert.Equal(value, new Curve().At(time), 1e-6);

    [Fact]
    public void ACurveFollowsItsTangentsAndHoldsItsEnds()
    {
        // A key holds time, value, and the slopes before and after it. Halfway between the first
        // two keys the cubic gives 0.5 + 0.5 + 1.5 + 0.25 = 2.75: half of each value, plus an
        // eighth of the span of 2 times the difference of the slopes, 2 and -1.
        var curve = new Curve(new CurveKey(0, 1, 0, 2), new CurveKey(2, 3, -1, 0), new CurveKey(2, 5), new CurveKey(3, 5));
        Assert.Equal(1, curve.At(0));
        Assert.Equal(1.02f, curve.At(0.01f), 0.001f);
        Assert.Equal(2.75f, curve.At(1), 1e-5f);
        // Two keys share the time 2, which makes a jump, and the later one wins there.
        Assert.Equal(5, curve.At(2));
        Assert.Equal(5, curve.At(float.PositiveInfinity));
        // NaN compares false with everything, so it needs a defined result: the first value.
        Assert.Equal(1, curve.At(float.NaN));
        // Equal times are allowed, but keys that go back in time are refused.
        Assert.Throws<ArgumentException>(() => new Curve(new CurveKey(1, 0), new CurveKey(0, 0)));
    }

    [Fact]
    public void ATweenStartsFromWhereItsObjectIsWhenTheDelayHasPassed()
    {
        var box = _world.Create("Box").Transform;
        var ended = 0;
        var tween = box.TweenPosition(new Vector3(10, 0, 0), 1).Delay(0.5f).Ease(EaseType.Linear).Then(() => ended++);
        Step(0.25f);
        // The box is moved while the delay still runs. The tween must take this as its start, not
        // the position it had when the tween was made.
        box.LocalPosition = new Vector3(4, 0, 0);
        Step(0.25f);
        Step(0.25f, 2);
        // Half of the second has passed since the delay: 4 + (10 - 4) × 0.5 = 7.
        Assert.Equal(7, box.LocalPosition.X, 1e-4f);
        Assert.True(tween.IsPlaying);
        // Two steps would be enough. The third shows that the tween neither overshoots its target
        // nor calls its callback again.
        Step(0.25f, 3);
        Assert.Equal(new Vector3(10, 0, 0), box.LocalPosition);
        Assert.False(tween.IsPlaying);
        Assert.Equal(1, ended);
    }

    [Fact]
    public void KillStopsCompleteJumpsAndADestroyedOwnerEndsItSilently()
    {
        var owner = _world.Create("Owner");
        var ended = "";
        var values = new float[3];
        var killed = _world.Tween(owner, 0, 8, 1, value => values[0] = value).Ease(EaseType.Linear).Then(() => ended += "killed");
        var completed = _world.Tween(owner, 0, 8, 1, value => values[1] = value).Then(() => ended += "completed");
        var orphan = _world.Tween(owner, 0, 8, 1, value => values[2] = value).Ease(EaseType.Linear).Then(() => ended += "orphan");
        Step(0.25f);
        killed.Kill();
        completed.Complete();
        // A second Complete on an ended tween must do nothing, or "completed" would be logged
        // twice.
        completed.Complete();
        Step(0.25f);
        owner.Destroy();
        Assert.False(orphan.IsPlaying);
        Step(0.25f, 5);
        // The first was killed after a quarter of its way, 8 × 0.25 = 2. The second jumped to its
        // end. The third stayed at 8 × 0.5 = 4 when its owner was destroyed.
        Assert.Equal([2, 8, 4], values);
        Assert.Equal("completed", ended);
    }

    [Fact]
    public void WhatBeginsDuringThePassMovesInTheNextAndAFailureStopsNobodyElse()
    {
        var owner = _world.Create("Owner");
        var errors = 0;
        _world.Error += (_, _) => errors++;
        var second = -1f;
        var third = -1f;
        // This tween ends within the first step, so its callback starts the next one while the
        // world is still going through its tweens.
        _world.Tween(owner, 0, 1, 0.1f, _ => { }).Then(() => _world.Tween(owner, 0, 1, 1, value => second = value));
        _world.Tween(owner, 0, 1, 1, _ => throw new InvalidOperationException());
        _world.Tween(owner, 0, 1, 1, value => third = value).Ease(EaseType.Linear);
        Step(0.2f);
        // -1 lies outside the range of the tween, so it proves that the setter has not been called
        // yet.
        Assert.Equal(-1, second);
        Step(0.2f);
        Assert.True(second > 0);
        Assert.Equal(0.4f, third, 1e-5f);
        // Two steps have passed but only one error was reported, so a tween whose setter throws is
        // not called again.
        Assert.Equal(1, errors);
    }

    [Fact]
    public void APunchSwingsAndEndsExactlyWhereItBegan()
    {
        var button = _world.Create("Button").Transform;
        var before = button.LocalScale = new Vector3(1.3f, 0.7f, 0.1f);
        var tween = button.PunchScale(Vector3.One, 0.3f);
        var least = float.MaxValue;
        var most = float.MinValue;
        while (tween.IsPlaying)
        {
            Step(0.016f);
            least = Math.Min(least, button.LocalScale.X - before.X);
            most = Math.Max(most, button.LocalScale.X - before.X);
        }
        // Compared without tolerance: the end has to restore the stored scale, since adding up
        // small changes would leave rounding errors.
        Assert.Equal(before, button.LocalScale);
        Assert.InRange(most, 0.5f, 1);
        Assert.InRange(least, -1, -0.2f);

        // The same holds if a second tween starts before the first has ended.
        button.PunchScale(Vector3.One, 0.3f);
        // After 0.048 s the button is in mid-swing. If the second punch took that scale as its
        // rest, the button would end up with the wrong size.
        Step(0.016f, 3);
        tween = button.PunchScale(Vector3.One, 0.3f);
        while (tween.IsPlaying)
            Step(0.016f);
        Assert.Equal(before, button.LocalScale);
    }

    [Fact]
    public void ARotationTurnsTheShortWay()
    {
        var door = _world.Create("Door").Transform;
        door.LocalEuler = new Vector3(0, 350, 0);
        door.TweenRotation(new Vector3(0, 10, 0), 1).Ease(EaseType.Linear);
        Step(0.25f, 2);
        // From 350° to 10° the short way leads through 0°, which is reached at half time. The long
        // way would be at 180° by then.
        Assert.Equal(0, door.LocalEuler.Y, 0.01f);
    }
}
