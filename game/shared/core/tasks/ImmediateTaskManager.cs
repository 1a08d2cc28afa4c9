/*
 * Run takes the first task, drives its processor to the end on the spot, completes it and repeats
 * until the list is empty. StartTask sets _currentTask and only a successful end clears it, so a
 * value left after the drive signals failure.
 */
namespace EngineCore.TaskSystem;

/// <summary>Performs its tasks to their end inside <see cref="Run"/>. They can't wait for anything from outside.</summary>
public class ImmediateTaskManager : AbstractTaskManager
{
    BaseTask? _currentTask;

    public override BaseTask? CurrentTask => _currentTask;

    public override void Run()
    {
        // A task that calls Run on its own manager returns here instead of starting a second loop.
        if (CurrentState == TaskManagerState.Working)
            return;
        base.Run();
        while (_allTasks.Count > 0)
        {
            var task = _allTasks[0];
            StartTask(task, null);
            if (_processors.TryGetValue(task, out var processor))
                _coroutineManager!.StartProcessorImmediate(processor, HandleError);
            if (_currentTask is not null)
            {
                // It failed, and the manager has stopped.
                _currentTask = null;
                return;
            }
            CompleteTask(task);
        }
        // Skipped if base.Run found no tasks and has already reported completion.
        if (CurrentState == TaskManagerState.Working)
            CompleteAll();
    }

    protected override void StartTask(BaseTask task, BaseTask? before)
    {
        _currentTask = task;
        _processors[task] = _coroutineManager!.CreateProcessor(task.Run());
        FireTaskStartedEvent(task);
    }

    protected override void TaskCompleteHandler(BaseTask task) => _currentTask = null;
}
