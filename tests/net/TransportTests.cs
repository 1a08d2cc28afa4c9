/*
 * Tests the state machine and the updater that drive the network code. Both tests write down what
 * is called, in order, and compare the whole list, so a call too many fails as well as a missing
 * one. Time comes from clocks that the test moves by hand.
 */
using App.Network;
using Core.ErrorHandling;
using EngineCore.CoroutineSystem;

namespace Tests.Net;

/// <summary>Tests the classes that all transports use.</summary>
public class TransportTests
{
    /// <summary>
    /// Enter adds "+name", Execute "name" and Exit "-name". xUnit creates an object for each test,
    /// so the list starts empty.
    /// </summary>
    readonly List<string> _steps = [];

    [Fact]
    public void AStateMayAskForTheNextWhileItIsEntered()
    {
        var fsm = new NetworkFsm();
        fsm.RegisterState("first", new State("first", _steps, next: "second"));
        fsm.RegisterState("second", new State("second", _steps));

        fsm.Launch("first");
        // "first" asks for "second" in its Enter, so it is left without ever being executed, and
        // this one Execute already reaches "second".
        fsm.Execute();
        Assert.Equal(["+first", "-first", "+second", "second"], _steps);
        Assert.True(fsm.TryGetCurrentStateName(out var name));
        Assert.Equal("second", name);
        Assert.Throws<InvalidOperationException>(() => fsm.Launch("first"));

        fsm.Stop();
        // A second Stop does nothing: the final list has "-second" only once.
        fsm.Stop();
        Assert.False(fsm.TryGetCurrentStateName(out _));
        // After Stop, Launch is allowed again and uses the registered state anew.
        fsm.Launch("second");
        Assert.Equal(["+first", "-first", "+second", "second", "-second", "+second"], _steps);
    }

    /// <summary>
    /// The first three rows have the same frames: a tick that takes no time runs in each of them,
    /// one of 5 ms in every third and one of 20 ms in every fifth. The last row also takes 20 ms
    /// but fails, and then it does not rest.
    /// </summary>
    [Theory]
    [InlineData(0.02, 0, false, new[] { 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12 })]
    [InlineData(0.02, 0.005, false, new[] { 1, 4, 7, 10 })]
    [InlineData(0.02, 0.02, false, new[] { 1, 6, 11 })]
    [InlineData(0.13, 0.1, false, new[] { 1, 3, 5, 7, 9, 11 })]
    [InlineData(0.02, 0.02, true, new[] { 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12 })]
    public void TicksRestOnlyIfTheyTakeLongAndNeverForMoreThanFiveFramesOrAfterAFailure(
        double frameSeconds,
        double tickSeconds,
        bool fails,
        int[] expected
    )
    {
        var clock = new ManualClock();
        var frames = new TimeProviderManual(0);
        var updater = new NetworkUpdater(new CoroutineManager { TimeProvider = frames }, new BrokenErrorHandler(), clock);
        // Declared outside the loop because the handler captures it and notes the frame in which
        // it was called.
        var frame = 0;
        var ticks = new List<int>();
        updater.OnUpdate += () =>
        {
            ticks.Add(frame);
            // Moving the clock inside the handler makes the tick seem to take this long. It comes
            // before the exception, so a failing tick takes its time too.
            clock.Advance(tickSeconds);
            if (fails)
                throw new NotSupportedException();
        };

        for (frame = 1; frame <= 12; frame++)
        {
            clock.Advance(frameSeconds);
            frames.Update();
        }

        Assert.Equal(expected, ticks);
    }

    sealed class State(string name, List<string> steps, string? next = null) : NetworkState
    {
        public override void Enter()
        {
            steps.Add("+" + name);
            if (next is not null)
                ChangeState(next);
        }

        public override void Execute() => steps.Add(name);

        public override void Exit() => steps.Add("-" + name);
    }

    /// <summary>Fails itself, like a log on a full disk.</summary>
    sealed class BrokenErrorHandler : IErrorHandler
    {
        public void Process(Exception exception) => throw new IOException();
    }
}
