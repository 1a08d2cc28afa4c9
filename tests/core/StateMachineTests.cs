/*
 * Follows a state machine through entering, working, leaving and switching, by way of a written
 * story. Told is the state used nearly everywhere: it writes a line for each phase and then calls
 * the hook a test gave it, which may switch or stop the machine from inside. The machine runs its
 * states' routines on a coroutine manager that moves when Ticks updates the clock. Errors reported
 * to the handler become story lines too, so one list holds the order of everything. States have to
 * be registered before Launch, and Launch has to come before any other change.
 */
using System.Collections;
using Core.ErrorHandling;
using Core.EventSystem;
using EngineCore.CoroutineSystem;
using MiniFsm;

namespace Tests.Core;

public class StateMachineTests
{
    enum Door
    {
        Open,
        Closed,
        Locked,
    }

    readonly TimeProviderManual _time = new(0.1f);
    readonly List<string> _story = [];
    readonly Fsm _fsm;
    int _tick;

    public StateMachineTests()
    {
        var errors = new ErrorHandler();
        // Turns a reported error into a story line, so its place among the ticks can be checked.
        errors.OnErrorProcessStarted += (_, args) => _story.Add($"error: {args.Exception.Message}");
        _fsm = new(new CoroutineManager { TimeProvider = _time }, errors);
    }

    [Fact]
    public void ADoorThroughItsStates()
    {
        var key = new GameEvent<GameEventArgs>();
        var wind = false;
        _fsm.RegisterState(
            Door.Open,
            new Told(
                this,
                "open",
                work: state => state.ChangeState(Door.Closed),
                actions:
                [
                    FsmTransitionSettings.GetInThisState("Closed", () => _story.Add($"bang, between states: \"{_fsm.CurrentStateName}\"")),
                    FsmTransitionSettings.GetButThisState("Closed", () => _story.Add("never")),
                ]
            )
        );
        _fsm.RegisterState(Door.Closed, new Told(this, "closed"));
        _fsm.RegisterState(Door.Locked, new Told(this, "locked"));
        // Both transitions become true together, and the one registered first wins: in tick 3 the
        // door opens and is not locked.
        _fsm.RegisterTransition(Door.Closed, Door.Open, () => wind);
        _fsm.RegisterTransition(Door.Closed, Door.Locked, () => wind);
        // The third way out of Closed depends on an event and is not polled like the wind.
        _fsm.RegisterTransition(Door.Closed, Door.Locked, new EventCondition<GameEventArgs>("Closed", "Locked", key));

        _fsm.Launch(Door.Open);
        // Sent while the door is open, so it has to be lost. Were it remembered, the door would be
        // locked as soon as it closed.
        key.Dispatch(this, GameEventArgs.Empty);
        Ticks(2);
        wind = true;
        // The closed state still works once in this tick before the condition moves it, and the
        // open state has to wait for tick 4 to work.
        Ticks(1);
        wind = false;
        Ticks(1);
        // An event switches at once, outside any tick: the story has locked entered before tick 5.
        key.Dispatch(this, GameEventArgs.Empty);
        Ticks(1);
        // Locked is already current, so nothing is left or entered again.
        _fsm.TryLaunchState(Door.Locked);
        // Stopping leaves the current state properly, and tick 6 then stays empty.
        _fsm.Stop();
        Ticks(1);

        Assert.Equal(
            [
                "enter open",
                "tick 1",
                "open works",
                "leave open",
                "bang, between states: \"\"",
                "enter closed",
                "closed works",
                "tick 2",
                "closed works",
                "tick 3",
                "closed works",
                "leave closed",
                "enter open",
                "tick 4",
                "open works",
                "leave open",
                "bang, between states: \"\"",
                "enter closed",
                "closed works",
                "leave closed",
                "enter locked",
                "tick 5",
                "locked works",
                "leave locked",
                "tick 6",
            ],
            _story
        );
    }

    [Fact]
    public void AHookThatChangesTheStateHasTheLastWord()
    {
        // Lets the enter hook switch once; without it each entry would cause another.
        var again = true;
        _fsm.RegisterState(
            "eager",
            new Told(
                this,
                "eager",
                enter: state =>
                {
                    if (!again)
                        return;
                    again = false;
                    state.ChangeState("eager");
                },
                actions: [FsmTransitionSettings.GetInThisState("left", () => _fsm.LaunchState("right"))]
            )
        );
        _fsm.RegisterState("left", new Told(this, "left"));
        _fsm.RegisterState("right", new Told(this, "right"));

        _fsm.Launch("eager");
        Ticks(1);
        _fsm.LaunchState("left");
        Ticks(1);

        Assert.Equal(
            ["enter eager", "leave eager", "enter eager", "tick 1", "eager works", "leave eager", "enter right", "tick 2", "right works"],
            _story
        );
    }

    [Fact]
    public void AnExitCannotChangeTheStateButMayStopTheMachine()
    {
        // Asking for a state while one is being left throws, and the exception comes out of the
        // LaunchState call that caused the exit.
        _fsm.RegisterState("stubborn", new Told(this, "stubborn", exit: state => state.ChangeState("stubborn")));
        _fsm.RegisterState("last", new Told(this, "last", exit: _ => _fsm.Stop()));

        _fsm.Launch("stubborn");
        Assert.Throws<InvalidOperationException>(() => _fsm.LaunchState("last"));
        // The failed attempt had already run the exit, so this one enters last directly; the story
        // shows stubborn left just once.
        _fsm.LaunchState("last");
        // Leaving last stops the machine, and that outweighs the requested state: stubborn is not
        // entered and the current name is empty.
        _fsm.LaunchState("stubborn");
        Ticks(1);

        Assert.Equal(["enter stubborn", "leave stubborn", "enter last", "leave last", "tick 1"], _story);
        Assert.Equal("", _fsm.CurrentStateName);
    }

    [Fact]
    public void AFailedRoutineLeavesItsStateCurrent()
    {
        var bell = new GameEvent<int>();
        // The routine dies in tick 1 and is not restarted in tick 2, but its state stays current
        // until something switches away.
        var broken = new Told(this, "broken", work: _ => throw new IOException("oops"));
        _fsm.RegisterState("broken", broken);
        // A state can also be made from a routine and an enter action. This routine ends by
        // itself, and tick 4 shows it is not repeated.
        _fsm.RegisterState("simple", _ => Once(), () => _story.Add("enter simple"));
        _fsm.Launch("broken");
        // The subscription belongs to the state: the first ring is still heard after the failure,
        // the second comes after the exit and is not.
        broken.SubscribeAggregator.ListenEvent(bell, (_, number) => _story.Add($"ring {number}"));
        Ticks(2);
        bell.Dispatch(this, 1);
        Assert.Equal("broken", _fsm.CurrentStateName);
        _fsm.LaunchState("simple");
        bell.Dispatch(this, 2);
        Ticks(2);

        Assert.Equal(
            [
                "enter broken",
                "tick 1",
                "broken works",
                "error: oops",
                "tick 2",
                "ring 1",
                "leave broken",
                "enter simple",
                "tick 3",
                "once",
                "tick 4",
            ],
            _story
        );
    }

    [Fact]
    public void AMachineIsLaunchedOnceBeforeItChanges()
    {
        _fsm.RegisterState("a", new Told(this, "a"));
        // The message tells the caller to use Launch, as no state has been started yet.
        var early = Assert.Throws<InvalidOperationException>(() => _fsm.LaunchState("a"));
        Assert.Equal("FsmProcess == null. Is you try first start fsm, please use 'Launch' method. State: a", early.Message);
        _fsm.Launch("a");
        var twice = Assert.Throws<InvalidOperationException>(() => _fsm.Launch("a"));
        Assert.Equal("FSM already started. State: a", twice.Message);
        // Stopping makes a new Launch legal again; without it this would be a third refusal.
        _fsm.Stop();
        _fsm.Launch("a");
        Assert.Throws<KeyNotFoundException>(() => _fsm.LaunchState("unknown"));
    }

    IEnumerator Once()
    {
        _story.Add("once");
        yield break;
    }

    void Ticks(int count)
    {
        for (var i = 0; i < count; i++)
        {
            // Written before the update, so whatever the tick causes stands below its number.
            _story.Add($"tick {++_tick}");
            _time.Update();
        }
    }

    /// <summary>
    /// Each phase writes its line before it calls the hook, so a hook that switches states adds its
    /// consequences after the cause. The base class provides the test as Context.
    /// </summary>
    class Told(
        StateMachineTests test,
        string name,
        Action<Told>? enter = null,
        Action<Told>? work = null,
        Action<Told>? exit = null,
        FsmTransitionSettings[]? actions = null
    ) : FsmContextedBaseState<StateMachineTests>(test)
    {
        public override IReadOnlyList<FsmTransitionSettings>? GetTransitionActions() => actions;

        protected override void CustomEnter()
        {
            Context._story.Add($"enter {name}");
            enter?.Invoke(this);
        }

        protected override IEnumerator CustomExecute()
        {
            // Works once per tick without end; being left or throwing is what finishes it.
            while (true)
            {
                Context._story.Add($"{name} works");
                work?.Invoke(this);
                yield return null;
            }
        }

        protected override void CustomExit()
        {
            Context._story.Add($"leave {name}");
            exit?.Invoke(this);
        }
    }
}
