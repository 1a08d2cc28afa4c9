namespace Engine;

/// <summary>Steps a world at an even pace until it quits.</summary>
public sealed class Loop(Clock clock)
{
    /// <summary>
    /// Runs until the world quits. With a window, steps take the time they take, at most <paramref name="framesPerSecond"/> of
    /// them a second. Without one a step comes every half fixed step, so that every second one holds exactly one fixed step.
    /// </summary>
    public void Run(World world, int framesPerSecond, bool hasWindow)
    {
        if (hasWindow)
            RunByFrames(world, 1.0 / framesPerSecond);
        else
            RunByTicks(world);
    }

    void RunByFrames(World world, double frame)
    {
        var last = clock.Now;
        while (!world.IsQuitting)
        {
            clock.WaitUntil(last + frame);
            var now = clock.Now;
            world.Step(now - last);
            last = now;
        }
    }

    void RunByTicks(World world)
    {
        const double Half = World.FixedStep / 2;
        var start = clock.Now;
        var done = 0L;
        while (!world.IsQuitting)
        {
            clock.WaitUntil(start + (done + 1) * Half);
            // Whole halves only: measured times would beat against the fixed step and bring none, then two.
            var due = (long)((clock.Now - start) / Half + 1e-6);
            world.Step((due - done) * Half);
            done = due;
        }
    }
}
