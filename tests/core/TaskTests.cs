/*
 * Runs tasks through managers in their sequence, parallel and immediate modes, and single tasks on
 * the scheduler, and checks the order of everything they report. Manager builds a task manager
 * whose error callback and completion events write into the shared story; Job writes its own
 * begin, work and end lines and calls the hooks a test supplies. Ticks writes the tick number and
 * then updates the clock, which lets the scheduler advance. Adding tasks only queues them, and Run
 * starts the work. Later tests cover releasing by owner, progress and tasks taken from a pool.
 */
using System.Collections;
using Core.ErrorHandling;
using Core.Logging;
using Core.StateMachine;
using EngineCore.CoroutineSystem;
using EngineCore.Pool;
using EngineCore.TaskSystem;

namespace Tests.Core;

public class TaskTests
{
    readonly TimeProviderManual _time = new(0.1f);
    readonly CoroutineManager _scheduler;
    readonly List<string> _story = [];
    int _tick;

    public TaskTests() => _scheduler = new() { TimeProvider = _time };

    [Fact]
    public void ASequenceIsPerformedOneTickAfterAnother()
    {
        var manager = Manager(TaskPerformingMode.Sequence);
        // A job with steps 1 works twice, in ticks 2 and 3. The following task waits for a fresh
        // tick even though the previous one has ended.
        manager.AddTasks([new Job("wake", _story), new Job("eat", _story, steps: 1), new Job("leave", _story)]);
        manager.Run();
        // Running a manager that is already running changes nothing; wake begins just once in the
        // story.
        manager.Run();
        Ticks(5);
        Assert.Equal(
            [
                "tick 1",
                "wake begins",
                "wake works",
                "wake ends",
                "wake: Finished, 2 left",
                "tick 2",
                "eat begins",
                "eat works",
                "tick 3",
                "eat works",
                "eat ends",
                "eat: Finished, 1 left",
                "tick 4",
                "leave begins",
                "leave works",
                "leave ends",
                "leave: Finished, 0 left",
                "all done",
                "tick 5",
            ],
            _story
        );

        _story.Clear();
        // A finished manager can be run again with the same tasks: all three are back, so 2 are
        // left after the first.
        manager.Run();
        Ticks(1);
        Assert.Equal(["tick 6", "wake begins", "wake works", "wake ends", "wake: Finished, 2 left"], _story);
    }

    [Fact]
    public void ParallelTasksRunSideBySideAndLateOnesKeepTheirPlace()
    {
        var manager = Manager(TaskPerformingMode.Parallel);
        var last = new Job("last", _story, steps: 2);
        manager.AddTasks([new Job("first", _story), last]);
        manager.Run();
        Ticks(1);
        // Placed before a task already under way, the newcomer starts in tick 2 ahead of that
        // task's next step, without disturbing it.
        manager.AddTaskBefore(new Job("late", _story), last);
        Ticks(2);
        Assert.Equal(
            [
                "tick 1",
                "first begins",
                "first works",
                "first ends",
                "first: Finished, 1 left",
                "last begins",
                "last works",
                "tick 2",
                "late begins",
                "late works",
                "late ends",
                "late: Finished, 1 left",
                "last works",
                "tick 3",
                "last works",
                "last ends",
                "last: Finished, 0 left",
                "all done",
            ],
            _story
        );
    }

    [Theory]
    [InlineData(TaskPerformingMode.Sequence)]
    [InlineData(TaskPerformingMode.Parallel)]
    [InlineData(TaskPerformingMode.Immediately)]
    public void AFailureStopsTheManagerAndIsToldWithTheTasksName(TaskPerformingMode mode)
    {
        var manager = Manager(mode);
        manager.AddTasks([new Job("bad", _story, work: () => throw new IOException("no disk")), new Job("next", _story)]);
        manager.Run();
        Ticks(3);
        Assert.Equal(
            ["bad: Exception, 2 left", "owner hears TaskException: In task: bad msg: no disk", "all done: no disk"],
            _story.Where(line => line.Contains(':'))
        );
        Assert.DoesNotContain("next begins", _story);
        Assert.Empty(manager.AllTasks);
        Assert.Equal(TaskManagerState.NotWorking, manager.CurrentState);
    }

    [Fact]
    public void AFailureInANestedRoutineEndsTheTaskEmptyHandedWhileTheManagerGetsTheError()
    {
        static IEnumerator Fails()
        {
            yield return null;
            throw new IOException("no net");
        }
        // The exception comes from the yielded routine and bypasses the task, which therefore ends
        // without one. The owner hears the bare IOException, not a TaskException, and the manager
        // tells no task completion.
        var task = new DoIEnumeratorTask().SetContent(Fails);
        task.OnComplete += (_, args) => _story.Add($"task ends with {args.Exception?.Message ?? "nothing"}");
        var manager = Manager(TaskPerformingMode.Sequence);
        manager.AddTask(task);
        manager.Run();
        Ticks(2);
        Assert.Equal(["tick 1", "tick 2", "task ends with nothing", "owner hears IOException: no net", "all done: no net"], _story);
    }

    [Fact]
    public void ATaskFailsWithTheOneInsideIt()
    {
        var broken = false;
        // The flag is switched between two runs of the same job, so the second run also shows that
        // an inner task can be used again.
        var call = new Job(
            "call",
            _story,
            steps: 1,
            work: () =>
            {
                if (broken)
                    throw new IOException("no line");
            }
        );
        var manager = Manager(TaskPerformingMode.Sequence);
        manager.AddTask(new Errand(call));
        manager.Run();
        Ticks(3);
        // Set after the first run has finished in tick 2. The failure in tick 4 is reported under
        // the outer task's name, and the inner job writes no end line because a throwing task
        // skips its exit.
        broken = true;
        manager.Run();
        Ticks(2);
        Assert.Equal(
            [
                "tick 1",
                "call begins",
                "call works",
                "tick 2",
                "call works",
                "call ends",
                "Errand: Finished, 0 left",
                "all done",
                "tick 3",
                "tick 4",
                "call begins",
                "call works",
                "Errand: Exception, 1 left",
                "owner hears TaskException: In task: Errand msg: no line",
                "all done: no line",
                "tick 5",
            ],
            _story
        );
    }

    [Fact]
    public void ATaskThatCannotBeStartedIsAFailureToo()
    {
        var manager = Manager(TaskPerformingMode.Sequence);
        // A listener that throws while a task is being started counts as a failure of the run. The
        // exception reaches the owner unwrapped, unlike one thrown by the task's own work.
        manager.OnTaskStarted += (_, args) =>
        {
            if (args.Task!.Name == "second")
                throw new InvalidOperationException("refused");
        };
        manager.AddTasks([new Job("first", _story), new Job("second", _story)]);
        manager.Run();
        Ticks(3);
        Assert.Equal(
            ["owner hears InvalidOperationException: refused", "all done: refused"],
            _story.Where(line => line.Contains("refused"))
        );
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void RemovingTheRunningTaskOfASequenceStartsTheNext(bool exitFails)
    {
        var manager = Manager(TaskPerformingMode.Sequence);
        manager.AddTasks([
            new Job("long", _story, steps: 9, exit: exitFails ? () => throw new IOException() : null),
            new Job("short", _story),
        ]);
        manager.Run();
        Ticks(1);
        // The argument is an index. A failing exit comes back to the caller of RemoveTask, but
        // only after the manager has put itself in order, so the next task still starts in tick 2.
        Assert.Equal(exitFails, Record.Exception(() => manager.RemoveTask(0)) is IOException);
        Ticks(1);
        Assert.Equal(
            [
                "tick 1",
                "long begins",
                "long works",
                "long: Canceled, 2 left",
                "long ends",
                "tick 2",
                "short begins",
                "short works",
                "short ends",
                "short: Finished, 0 left",
                "all done",
            ],
            _story
        );
    }

    [Theory]
    [InlineData(TaskPerformingMode.Sequence, 0)]
    [InlineData(TaskPerformingMode.Sequence, 1)]
    [InlineData(TaskPerformingMode.Parallel, 0)]
    [InlineData(TaskPerformingMode.Parallel, 1)]
    public void AManagerThatLosesItsLastTaskIsDone(TaskPerformingMode mode, int tick)
    {
        var manager = Manager(mode);
        manager.AddTasks([new Job("a", _story, steps: 9, exit: () => throw new IOException()), new Job("b", _story, steps: 9)]);
        manager.Run();
        Ticks(tick);
        // The exit hook runs just for a task that has begun, so the IOException is expected after
        // one tick and not after none.
        Assert.Equal(tick > 0, Record.Exception(() => manager.RemoveTask(0)) is IOException);
        // The other job has moved up to index 0. Removing it empties the manager, which has to
        // report completion although nothing ran to its end.
        manager.RemoveTask(0);
        Assert.Equal("all done", _story[^1]);
        Assert.Equal(TaskManagerState.NotWorking, manager.CurrentState);
    }

    [Fact]
    public void ATaskStoppedWhileItBeginsExitsWithoutWork()
    {
        var manager = Manager(TaskPerformingMode.Parallel);
        // Stop is called from inside the task's own beginning. The exit still runs to match the
        // entry, but no work line appears and no completion is told.
        manager.AddTask(new Job("hasty", _story, enter: manager.Stop));
        manager.Run();
        Ticks(2);
        Assert.Equal(["tick 1", "hasty begins", "hasty ends", "tick 2"], _story);
    }

    [Fact]
    public void AStoppedManagerStaysStoppedThoughAnExitRunsIt()
    {
        var manager = Manager(TaskPerformingMode.Sequence);
        manager.AddTask(
            new Job(
                "stubborn",
                _story,
                steps: 9,
                exit: () =>
                {
                    // Both calls happen while the manager is stopping. The stop has the last word:
                    // the successor never begins and the state is NotWorking.
                    manager.AddTask(new Job("successor", _story));
                    manager.Run();
                }
            )
        );
        manager.Run();
        Ticks(1);
        manager.Stop();
        Ticks(1);
        Assert.Equal(["tick 1", "stubborn begins", "stubborn works", "stubborn ends", "tick 2"], _story);
        Assert.Equal(TaskManagerState.NotWorking, manager.CurrentState);
    }

    /// <summary>
    /// The holder releases by owner, here the test object itself. The first job of each round
    /// throws from its exit, yet the remaining jobs must get theirs.
    /// </summary>
    [Fact]
    public void AReleaseStopsEverybodyThoughSomeExitsFail()
    {
        var errors = new ErrorHandler();
        var holder = new TaskManagersHolder(_scheduler, errors);
        foreach (var name in new[] { "a", "b" })
        {
            var manager = holder.GetTaskManager(this, TaskPerformingMode.Parallel);
            manager.AddTasks([
                new Job($"{name}1", _story, steps: 9, exit: () => throw new IOException(name)),
                new Job($"{name}2", _story, steps: 9),
            ]);
            manager.Run();
        }
        Ticks(1);
        _story.Clear();

        // Of the two failures the first one is thrown, after all four exits have run; tick 2 then
        // shows that nothing is left running.
        Assert.Equal("a", Assert.Throws<IOException>(() => holder.DisposeTaskManagers(this)).Message);
        Ticks(1);
        Assert.Equal(["a1 ends", "a2 ends", "b1 ends", "b2 ends", "tick 2"], _story);
    }

    [Fact]
    public void ATaskTellsHowItEnded()
    {
        var log = new MemoryLogHandler();
        // The log manager is shared by the whole process, so the handler is taken out again near
        // the end of the test.
        LogManager.Instance.RegisterLogHandler(log);
        var job = new Job("job", _story, steps: 9);
        // The first listener throws on each ending, and the second must still be called. Its
        // exceptions go to the log, two of them for the two endings.
        job.OnComplete += (_, _) => throw new InvalidOperationException("a listener's trouble is its own");
        job.OnComplete += (_, args) => _story.Add($"{job.Status} {args.Exception?.Message}");

        _scheduler.StartCoroutine(job.Run());
        Ticks(1);
        // Terminating skips the exit and is told in the next tick; stopping, further down, runs
        // the exit and is told at once.
        job.Terminate();
        Ticks(1);
        _scheduler.StartCoroutine(job.Run());
        Ticks(1);
        job.Stop();
        // A second stop adds neither an exit nor another completion.
        job.Stop();
        Ticks(1);

        // A failed entry skips work and exit. The exception stays within the task: the scheduler
        // has no handler here, so one that escaped would come out of Ticks.
        _scheduler.StartCoroutine(new Job("closed", _story, enter: () => throw new IOException("locked")).Run());
        Ticks(1);
        Assert.Equal(
            [
                "tick 1",
                "job begins",
                "job works",
                "tick 2",
                "TERMINATED ",
                "tick 3",
                "job begins",
                "job works",
                "job ends",
                "STOPPED ",
                "tick 4",
                "tick 5",
                "closed begins",
            ],
            _story
        );
        LogManager.Instance.UnregisterLogHandler(log);
        Assert.Equal(2, log.LogRecords.Count(record => record.Message.Contains("a listener's trouble is its own")));
    }

    [Fact]
    public void ProgressOnlyRises()
    {
        var job = new Job("job", _story);
        var manager = Manager(TaskPerformingMode.Parallel);
        manager.AddTasks([job, new Job("other", _story)]);
        var heard = new List<float>();
        manager.OnProgress += (_, args) => heard.Add(args.Progress);
        // The manager reports the average of its two tasks. 0.5 gives 0.25; 0.3 and the repeated
        // 0.5 raise nothing; 7 is cut to 1 and gives 0.5.
        foreach (var progress in new[] { 0.5f, 0.3f, 0.5f, 7 })
            job.Advance(progress);
        Assert.Equal([0.25f, 0.5f], heard);

        var all = new ProgressTrackersAggregator();
        all.OnProgress += (_, args) => _story.Add($"{args.Progress}");
        var late = new Job("late", _story);
        // The trackers stand at 1 and 0, and adding them together gives one report of 0.5, not one
        // for each.
        all.Trackers.AddRange([job, late]);
        late.Advance(0.5f);
        // Removing a tracker changes the average as well: from (1 + 0.5) / 2 = 0.75 to 1. What the
        // removed one does afterwards is not heard.
        all.Trackers.Remove(late);
        late.Advance(1);
        Assert.Equal(["0.5", "0.75", "1"], _story);
    }

    [Fact]
    public void APooledTaskTakesItsStepsInOrder()
    {
        var pool = new GenericPool<DoUpdateTask>();
        var task = pool.GetItem();
        // Between leaving the pool and Init the task can't be returned, and Init itself needs
        // content first.
        Assert.Throws<InvalidOperationException>(task.Dispose);
        Assert.Throws<InvalidOperationException>(task.Init);

        var broken = false;
        task.SetContent(() => _story.Add(broken ? throw new IOException("lost") : "update"));
        // Content can be set once per use; replacing it needs a return to the pool.
        Assert.Throws<InvalidOperationException>(() => task.SetContent(() => { }));
        task.Init();
        Assert.Throws<InvalidOperationException>(task.Init);

        _scheduler.StartCoroutine(task.Run());
        Ticks(2);
        broken = true;
        // Tick 3 throws and ends the task, so tick 4 brings no further update. The exception is
        // kept in the completion arguments, wrapped, and not thrown at the scheduler.
        Ticks(2);
        Assert.Equal(["tick 1", "update", "tick 2", "update", "tick 3", "tick 4"], _story);
        Assert.Equal("lost", task.EventArgsComplete?.Exception.GetStartTaskException()?.Message);

        task.Dispose();
        Assert.Same(task, pool.GetItem());
        // Both steps are accepted again, which shows that the return has cleared the content and
        // the initialised mark.
        task.SetContent(() => { }).Init();
    }

    [Fact]
    public void AnErrorKeepsItsFirstCause()
    {
        var job = new Job("job", _story);
        var cause = new ArgumentException("cause");
        // Peels off each TaskException layer down to the first exception of another kind. The case
        // below has an inner exception too, but as it is no TaskException it is returned as it is.
        Assert.Same(cause, new TaskException(job, new TaskException(job, cause)).GetStartTaskException());
        var other = new IOException("other", cause);
        Assert.Same(other, other.GetStartTaskException());
    }

    ITaskManager Manager(TaskPerformingMode mode)
    {
        var manager = TaskManagerFactory.CreateTaskManager(
            _scheduler,
            exception => _story.Add($"owner hears {exception.GetType().Name}: {exception.Message}"),
            mode
        );
        // The count is read when the event fires, so the story shows whether the task has already
        // left the list.
        manager.OnTaskCompleted += (_, args) => _story.Add($"{args.Task!.Name}: {args.CompleteReason}, {manager.AllTasks.Count} left");
        manager.OnAllTasksCompleted += (_, args) => _story.Add(args.Exception is null ? "all done" : $"all done: {args.Exception.Message}");
        return manager;
    }

    void Ticks(int count)
    {
        for (var i = 0; i < count; i++)
        {
            _story.Add($"tick {++_tick}");
            _time.Update();
        }
    }

    class Errand(BaseTask call) : NestedTaskBase
    {
        protected override IEnumerator Execute()
        {
            // Runs the inner task as part of this one, so its failure becomes this task's failure.
            yield return NestedTask(call).Run();
        }
    }

    /// <summary>
    /// The number of steps is how many ticks the job lasts beyond its first; with 0 it begins,
    /// works and ends within one tick.
    /// </summary>
    class Job(string name, List<string> story, int steps = 0, Action? enter = null, Action? work = null, Action? exit = null) : BaseTask
    {
        public override string Name => name;

        /// <summary>
        /// Opens the task's progress to the tests, which could not set it from outside.
        /// </summary>
        public void Advance(float progress) => Progress = progress;

        protected override void Enter()
        {
            story.Add($"{name} begins");
            enter?.Invoke();
        }

        protected override IEnumerator Execute()
        {
            for (var step = 0; ; step++)
            {
                story.Add($"{name} works");
                work?.Invoke();
                // Checked after the work, so the last step works as well and a hook may still
                // throw in it.
                if (step == steps)
                    yield break;
                yield return null;
            }
        }

        protected override void Exit()
        {
            story.Add($"{name} ends");
            // Done before the hook, because a throwing hook would otherwise skip the base class's
            // own exit.
            base.Exit();
            exit?.Invoke();
        }
    }
}
