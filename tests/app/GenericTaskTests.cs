/*
 * Runs tasks through task managers and checks the values, failures and waiting that result. Run
 * queues tasks in a sequence manager and starts it, but they progress as a test steps _world,
 * whose time drives the coroutine manager. Failures of tasks started through Run are collected in
 * _failures.
 */
using Core.ErrorHandling;
using EngineCore.CoroutineSystem;
using EngineCore.TaskSystem;

namespace Tests.Shell;

public class GenericTaskTests
{
    readonly World _world = new();
    readonly TaskManagersHolder _managers;
    readonly List<Exception> _failures = [];

    public GenericTaskTests() =>
        _managers = new(new CoroutineManager { TimeProvider = EngineComponentTimeProvider.Of(_world) }, new ErrorHandler());

    /// <summary>
    /// Failures go to _failures instead of being thrown here, so a test that expects one has to
    /// look there.
    /// </summary>
    ITaskManager Run(params BaseTask[] tasks)
    {
        var manager = _managers.GetTaskManager(this, TaskPerformingMode.Sequence, _failures.Add);
        manager.AddTasks(tasks);
        manager.Run();
        return manager;
    }

    [Fact]
    public void ATweenShowsItsStartEachFrameAndExactlyItsEnd()
    {
        List<float> values = [];
        var manager = Run(
            new TweenTask(_world, EaseType.Linear, duration: 1, from: 10, to: 20, values.Add, getSpeed: () => 2),
            new TweenTask(_world, EaseType.Linear, 0, 1, 2, values.Add)
        );
        // The limit of 8 frames ends the loop even if the manager never leaves Working; the
        // comparison below then fails.
        for (var frame = 0; frame < 8 && manager.CurrentState == TaskManagerState.Working; frame++)
            _world.Step(0.2);

        // At speed 2 a 0.2 s frame covers 0.4 of the way: 10, 14, 18, then 20 where 1.2 would give
        // 22, and 20 again as the end. The tween of zero duration still shows both 1 and 2.
        Assert.Equal([10, 14, 18, 20, 20, 1, 2], values);
    }

    [Fact]
    public void AFailedStepSaysWhichOneItWas()
    {
        Run(new DoCallbackTask().SetContent(() => throw new IOException("no disk"), "save"));
        _world.Step(0.1);

        // The reported exception must carry the task's description and keep the thrown one as its
        // innermost cause.
        var failure = _failures.Single();
        Assert.Contains("desc:save", failure.ToString());
        Assert.Equal("no disk", failure.GetBaseException().Message);
    }

    [Fact]
    public void AWholeSequenceAndAnUnconfirmedCommandAreWaitedFor()
    {
        var command = new SlExecutionResult(ExecutionResult.ExecuteInProgress);
        var inner = _managers.GetTaskManager(this, TaskPerformingMode.Sequence);
        inner.AddTask(new DoWaitSlExecutionResult().SetContent(command));
        var isDone = false;
        // The test doesn't run inner itself; the outer sequence does, and may go on to "done" once
        // inner has finished.
        Run(new DoTaskManagerWork().SetContent(inner), new DoCallbackTask().SetContent(() => isDone = true, "done"));

        for (var frame = 0; frame < 5; frame++)
            _world.Step(0.1);
        // Five frames pass while the command is in progress, which proves that the sequence waits
        // for the result and not merely for a frame.
        Assert.False(isDone);
        command.SetResult(ExecutionResult.Done);
        for (var frame = 0; frame < 5; frame++)
            _world.Step(0.1);
        Assert.True(isDone);
    }
}
