namespace Engine;

/// <summary>Steps a world that has no window, at an even pace.</summary>
public sealed class Loop(Clock clock)
{
    /// <summary>Runs until the world quits. A step comes every half fixed step, so that every second one holds exactly one fixed step.</summary>
    public void Run(World world)
    {
        const double Half = World.FixedStep / 2;
        var start = clock.Now;
        var done = 0L;
        while (!world.IsQuitting)
        {
            clock.WaitUntil(start + (done + 1) * Half);
            // Time advances in whole half steps; measured times would alias with the fixed step and give none, then two.
            var due = (long)((clock.Now - start) / Half + 1e-6);
            world.Step((due - done) * Half);
            done = due;
        }
    }
}
