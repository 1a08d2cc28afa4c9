/*
 * Checks how time providers drive coroutines in a World. Each test steps its worlds by hand and
 * records what ran and in which frame. Routines run on a CoroutineManager that is tied to one
 * provider, and a provider belongs to one world. The frame numbers in the expected stories thus
 * depend on the size and order of the steps.
 */
using System.Collections;
using Core.EventSystem;
using EngineCore.CoroutineSystem;

namespace Tests.Core;

public class EngineTimeTests
{
    [Fact]
    public void EachWorldTicksItsOwnRoutines()
    {
        using var world = new World();
        using var other = new World();
        var story = new List<string>();

        void Start(World of, ITimeProvider provider, string name) =>
            new CoroutineManager { TimeProvider = provider }.StartCoroutine(Counts(of, name));
        IEnumerator Counts(World of, string name)
        {
            while (true)
            {
                story.Add($"{name} {of.FrameCount}");
                yield return null;
            }
        }
        // Started out of order on purpose: the story must follow the order within a frame, which
        // is fixed, frame, late.
        Start(world, EngineComponentLateUpdateTimeProvider.Of(world), "late");
        Start(world, EngineComponentTimeProvider.Of(world), "frame");
        Start(world, EngineComponentFixedUpdateTimeProvider.Of(world), "fixed");
        Start(other, EngineComponentTimeProvider.Of(other), "other");
        Assert.Same(EngineComponentTimeProvider.Of(world), EngineComponentTimeProvider.Of(world));

        // A fixed tick comes in the first step and none in the second, so "fixed" appears once and
        // its time is one FixedDeltaTime.
        world.Step(0.04);
        world.Step(0.02);
        other.Step(0.02);

        Assert.Equal(["fixed 1", "frame 1", "late 1", "frame 2", "late 2", "other 1"], story);
        Assert.Equal(0.06f, EngineComponentTimeProvider.Of(world).time, 1e-6);
        Assert.Equal(World.FixedDeltaTime, EngineComponentFixedUpdateTimeProvider.Of(world).time);
    }

    [Fact]
    public void TimeGoesOnAfterAFailure()
    {
        using var world = new World();
        var errors = new List<string>();
        world.Error += (exception, _) => errors.Add($"world: {exception.Message}");
        var provider = EngineComponentTimeProvider.Of(world);
        provider.OnUpdate += () => throw new InvalidOperationException("broken");

        world.Step(0.1);
        // Until now the failure went to the world's Error. With a listener on OnError it goes
        // there instead, and the time counts on in both cases.
        provider.OnError += (_, exception) => errors.Add($"listener: {exception.Message}");
        world.Step(0.1);

        Assert.Equal(["world: broken", "listener: broken"], errors);
        Assert.Equal(0.2f, provider.time, 1e-6);
    }

    [Fact]
    public void ARoutineWaitsForScenesAndEvents()
    {
        using var world = new World();
        world.Host.Library.AddScene("Arena", _ => []);
        var bell = new GameEvent<string>();
        var story = new List<string>();

        IEnumerator Match()
        {
            yield return world.Load("Arena");
            story.Add($"{world.Scene.Name} at {world.FrameCount}");

            var rings = new WaitForGameEvents<string>(bell, bell);
            // The wait listens from its construction, so a ring before the yield counts, and one
            // ring serves both entries as they are the same event.
            bell.Dispatch(this, "rung before the wait");
            yield return rings;
            story.Add($"all rung at {world.FrameCount}");

            var ring = new WaitForGameEventWithTimeout<string>(world, bell, 0.15f);
            yield return ring;
            story.Add($"{ring.Args} at {world.FrameCount}, too late: {ring.FinishedByTimeout}");

            // A wait is used once, so the second needs a new object. Made in frame 5, it has
            // waited 0.1 in frame 6 and 0.2 in frame 7, which is past 0.15.
            ring = new(world, bell, 0.15f);
            yield return ring;
            story.Add($"silence at {world.FrameCount}, too late: {ring.FinishedByTimeout}");
        }
        new CoroutineManager { TimeProvider = EngineComponentTimeProvider.Of(world) }.StartCoroutine(Match());
        for (var frame = 1; frame <= 8; frame++)
        {
            // The ring comes before step 5, so the wait begun in frame 3 ends with its event,
            // although 0.2 has passed by then.
            if (frame == 5)
                bell.Dispatch(this, "ding");
            world.Step(0.1);
        }

        Assert.Equal(["Arena at 2", "all rung at 3", "ding at 5, too late: False", "silence at 7, too late: True"], story);
    }
}
