/*
 * Drives a CoroutineManager by hand and compares the order in which routines take their steps.
 * Ticks raises the tick number and updates the manual clock, which makes the manager advance its
 * routines; Tell stamps each line with that number, so an expected story fixes both order and
 * time. The clock, the story and the number belong to one test instance. Routines take no step
 * when started, but in the next tick, which is why several tests can assign a handle first and use
 * it inside the routine.
 */
using System.Collections;
using EngineCore.CoroutineSystem;

namespace Tests.Core;

public class RoutineTests
{
    /// <summary>
    /// One update is a tenth of a second, and the waits below lie between multiples of it, so
    /// rounding can't shift the tick in which they end.
    /// </summary>
    readonly TimeProviderManual _time = new(0.1f);
    readonly CoroutineManager _manager;
    readonly List<string> _story = [];
    int _tick;

    public RoutineTests() => _manager = new() { TimeProvider = _time };

    [Fact]
    public void ADayInTheLifeOfTheScheduler()
    {
        // One wait object is yielded twice with different lengths. The tick in which a wait begins
        // counts too: 0.25 is passed in tick 3 (0.3), and 0.05 in the tick after.
        var wait = new CoroutineSystemWaitForSeconds(0.25);

        IEnumerator Cook()
        {
            Tell("cook lights the fire");
            // Started in the middle of a tick, the helper joins behind the guest and still takes
            // its first step in that same tick.
            _manager.StartCoroutine(Helper());
            yield return wait;
            Tell("cook serves");
            // The length is read anew at the next yield, so a wait object can be reused once its
            // previous wait is over.
            wait.Seconds = 0.05;
            yield return wait;
            Tell("cook sits down");
        }
        IEnumerator Helper()
        {
            Tell("helper arrives");
            // A nested routine costs no tick of its own: it starts in the tick of the yield, and
            // the caller goes on in the tick in which it ends.
            yield return Wash();
            Tell("helper leaves");
        }
        IEnumerator Wash()
        {
            Tell("helper washes");
            yield return null;
            Tell("helper dries");
        }
        IEnumerator Guest()
        {
            Tell("guest waits");
            yield return "a word is no reason to wait longer than a tick";
            Tell("guest eats");
        }

        _manager.StartCoroutine(Cook());
        _manager.StartCoroutine(Guest());
        Ticks(5);

        Assert.Equal(
            [
                "1 cook lights the fire",
                "1 guest waits",
                "1 helper arrives",
                "1 helper washes",
                "2 guest eats",
                "2 helper dries",
                "2 helper leaves",
                "3 cook serves",
                "4 cook sits down",
            ],
            _story
        );
    }

    [Fact]
    public void ARoutineStartedBeforeAnotherGoesAheadOfIt()
    {
        var first = _manager.StartCoroutine(Says("first"));
        var second = _manager.StartCoroutine(Says("second"));
        _manager.StartCoroutineBefore(Says("between"), second);
        Ticks(1);
        Assert.Equal(["1 first", "1 between", "1 second"], _story);

        // Says yields after its word, so it takes this second tick for the routine to complete and
        // become useless as an anchor.
        Ticks(1);
        var late = Assert.Throws<ArgumentException>(() => _manager.StartCoroutineBefore(Says("late"), first));
        Assert.Equal("before", late.ParamName);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(true, true)]
    public void ARoutineEndedOrPausedByWhatItCallsTakesNoFurtherStep(bool nested, bool deeper)
    {
        // Filled in after the routines are declared; the first step waits for Ticks, so none of
        // them sees the null.
        ICoroutineProcessorPausable processor = null!;
        IEnumerator Stops()
        {
            yield return null;
            processor.Stop();
        }
        IEnumerator Pauses()
        {
            yield return null;
            // The inner routine ends right after this call, yet Outer must not continue in the
            // same tick.
            processor.Pause();
        }
        IEnumerator Calls(IEnumerator routine)
        {
            yield return routine;
        }
        IEnumerator Outer()
        {
            if (nested)
                yield return Pauses();
            else
                processor.Pause();
            yield return null;
            Tell("resumed");
            if (nested)
                yield return Stops();
            else
                processor.Stop();
            // The nested case reaches this point with the handle already stopped, so neither the
            // yielded routine nor the line below may run.
            yield return Says("never");
            Tell("never");
        }

        processor = _manager.StartCoroutine(deeper ? Calls(Outer()) : Outer());
        Ticks(3);
        Assert.Empty(_story);

        processor.Resume();
        Ticks(4);
        // Cutting off the digit and the space lets one assertion serve the four cases, whatever
        // tick each resumes in.
        Assert.Equal("resumed", Assert.Single(_story)[2..]);
        Assert.True(processor.IsCompleted);
    }

    [Fact]
    public void APausedWaitStandsStill()
    {
        IEnumerator Waits()
        {
            // Tick 1 uses up 0.1 of the wait, the five paused ticks add nothing, and tick 7 brings
            // it to 0.2, past 0.15.
            yield return new CoroutineSystemWaitForSeconds(0.15);
            Tell("awake");
        }
        var processor = _manager.StartCoroutine(Waits());
        Ticks(1);
        processor.Pause();
        Ticks(5);
        processor.Resume();
        Ticks(2);
        Assert.Equal(["7 awake"], _story);

        // A completed routine can't be paused any more, and the message names both states.
        var late = Assert.Throws<CoroutineWrongStateException>(processor.Pause);
        Assert.Equal("Can't change coroutine state from Completed to Paused", late.Message);
    }

    [Fact]
    public void AFailureEndsItsRoutineAndFindsTheNearestHandler()
    {
        IEnumerator Fails()
        {
            yield return Throws();
        }
        IEnumerator Throws()
        {
            yield return null;
            throw new InvalidOperationException("broken");
        }

        // The failure arises one level down and travels through Fails to the handler given for the
        // whole routine.
        _manager.StartCoroutine(Fails(), (_, exception) => Tell($"own handler: {exception.Message}"));
        var unheard = _manager.StartCoroutine(Fails());
        _manager.StartCoroutine(Says("neighbor", times: 3));

        Ticks(1);
        // With neither an own handler nor a listener on the manager, the exception leaves Update.
        // That cuts tick 2 short, so the neighbor, next in line, speaks again in tick 3.
        Assert.Throws<InvalidOperationException>(() => Ticks(1));
        Assert.True(unheard.IsCompleted);
        _manager.OnError += (sender, exception) => Tell($"manager: {exception.Message}");
        // Started after tick 2, it fails in tick 4, behind the neighbor's last word because it was
        // queued later.
        _manager.StartCoroutine(Fails());
        Ticks(2);

        Assert.Equal(["1 neighbor", "2 own handler: broken", "3 neighbor", "4 neighbor", "4 manager: broken"], _story);
    }

    [Fact]
    public void AListenerThatThrowsIsCalledOnceAndHoldsUpNoOtherRoutine()
    {
        IEnumerator Fails()
        {
            yield return null;
            throw new InvalidOperationException("broken");
        }

        // Both ways of ending are covered. The routine that completes reports just the listener's
        // exception; the one that fails reports the listener's first and then its own, in the same
        // tick.
        foreach (var routine in (IEnumerator[])[Says("completed"), Fails()])
            _manager.StartCoroutine(routine, (_, exception) => Tell($"handler: {exception.Message}")).OnComplete += _ =>
            {
                Tell("listener");
                throw new InvalidOperationException("listener broken");
            };
        _manager.StartCoroutine(Says("neighbor", times: 3));
        Ticks(2);

        Assert.Equal(
            [
                "1 completed",
                "1 neighbor",
                "2 listener",
                "2 handler: listener broken",
                "2 listener",
                "2 handler: listener broken",
                "2 handler: broken",
                "2 neighbor",
            ],
            _story
        );
    }

    [Fact]
    public void ARoutineRunsOnceAtATimeAndNeverWaitsOnAHandle()
    {
        var routine = Says("once");
        var processor = _manager.StartCoroutine(routine);
        processor.Stop();
        // A stopped routine stays registered until the next tick clears it, so starting the same
        // enumerator before then is refused.
        Assert.Throws<DuplicateEnumeratorException>(() => _manager.StartCoroutine(routine));
        Ticks(1);
        _manager.StartCoroutine(routine);

        IEnumerator WaitsOnAHandle()
        {
            // A handle is not something to wait on; nesting is done by yielding the enumerator
            // itself. The refusal reaches the routine's error handler.
            yield return _manager.StartCoroutine(Says("other"));
        }
        Exception? refusal = null;
        _manager.StartCoroutine(WaitsOnAHandle(), (_, exception) => refusal = exception);
        Ticks(1);
        Assert.IsType<UsingCoroutineProcessorInYieldingException>(refusal);
    }

    [Fact]
    public void ARoutineWaitsUntilAnEngineOperationIsDone()
    {
        var operation = new Operation();
        IEnumerator Waits()
        {
            yield return operation;
            Tell("done");
            // Already done by now, yet the yield still costs one tick, hence 5 and not 4.
            yield return operation;
            Tell("done again");
        }
        _manager.StartCoroutine(Waits());
        Ticks(3);
        operation.IsDone = true;
        Ticks(2);
        Assert.Equal(["4 done", "5 done again"], _story);
    }

    [Fact]
    public void AYieldedDotNetTaskIsRefused()
    {
        IEnumerator Waits()
        {
            // Refused although the task is complete from the start: the type decides, not the
            // state.
            yield return Task.Delay(0);
        }
        Exception? refusal = null;
        _manager.StartCoroutine(Waits(), (_, exception) => refusal = exception);
        Ticks(1);
        Assert.IsType<EngineYieldInstructionNotSupportedException>(refusal);
        Assert.EndsWith("Use analogue EngineCore.CoroutineSystem.CustomWait", refusal.Message);
    }

    [Fact]
    public void StoppingAllSparesWhatStartsBecauseOfIt()
    {
        // Stopping raises OnComplete as well, and the routine started from there must not fall to
        // the same sweep. Nine words keep both routines from ending by themselves.
        _manager.StartCoroutine(Says("a", times: 9)).OnComplete += _ => _manager.StartCoroutine(Says("successor"));
        _manager.StartCoroutine(Says("b", times: 9));
        Ticks(1);
        _manager.StopAllCoroutines();
        Ticks(1);
        Assert.Equal(["1 a", "1 b", "2 successor"], _story);
    }

    sealed class Operation : IAsyncOperation
    {
        public bool IsDone { get; set; }
    }

    /// <summary>
    /// Yields after each word, the last included, so it completes one tick after it has finished
    /// speaking.
    /// </summary>
    IEnumerator Says(string word, int times = 1)
    {
        for (var i = 0; i < times; i++)
        {
            Tell(word);
            yield return null;
        }
    }

    void Tell(string what) => _story.Add($"{_tick} {what}");

    void Ticks(int count)
    {
        for (var i = 0; i < count; i++)
        {
            // Raised before the update, so the steps of the first tick are stamped 1 and anything
            // told before it would carry 0.
            _tick++;
            _time.Update();
        }
    }
}
