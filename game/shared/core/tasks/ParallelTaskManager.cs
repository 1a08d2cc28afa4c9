/*
 * Starts the listed tasks together in Run; each one that finishes is dropped, and the base class
 * ends the run once the list is empty.
 */
namespace EngineCore.TaskSystem;

/// <summary>Performs its tasks side by side. One that is added meanwhile starts at once.</summary>
public class ParallelTaskManager : AbstractTaskManager
{
    public override BaseTask? CurrentTask => _allTasks.FirstOrDefault();

    public override void Run()
    {
        base.Run();
        // Listeners may add or remove tasks during the loop, hence the copy and both checks: added
        // tasks were already started by RegisterTask.
        foreach (var task in _allTasks.ToArray())
            if (_allTasks.Contains(task) && !_processors.ContainsKey(task))
                StartTask(task, null);
    }

    protected override void TaskCompleteHandler(BaseTask task)
    {
        try
        {
            CompleteTask(task);
        }
        finally
        {
            ContinueRun();
        }
    }

    protected override void RegisterTask(BaseTask task, int insertIndex)
    {
        // Read before the insertion, after which this index holds the new task.
        var before = insertIndex < _allTasks.Count ? _allTasks[insertIndex] : null;
        base.RegisterTask(task, insertIndex);
        if (CurrentState == TaskManagerState.Working)
            StartTask(task, before);
    }
}
