/*
 * Runs the listed tasks one at a time, taking the head of _allTasks as the current one while the
 * manager is working. Run and ContinueRun start that head. When a task completes, the handler
 * passes it to CompleteTask, then looks at the head again and either schedules the next start by
 * coroutine or completes the whole manager.
 */
namespace EngineCore.TaskSystem;

/// <summary>Performs its tasks one after another, each from the tick after the one that ended the task before it.</summary>
public class SequenceTaskManager : AbstractTaskManager
{
    public override BaseTask? CurrentTask => CurrentState == TaskManagerState.Working ? _allTasks.FirstOrDefault() : null;

    public override void Run()
    {
        base.Run();
        StartCurrentTask();
    }

    protected override void TaskCompleteHandler(BaseTask task)
    {
        if (task != CurrentTask)
            throw new InvalidOperationException(
                "Somehow finished one of task, that wasn't started by manager. It seems, that something started it outside manager. It has to be fixed"
            );
        // The finally block moves the queue on even when CompleteTask throws; the exception still
        // reaches the caller afterwards.
        try
        {
            CompleteTask(task);
        }
        finally
        {
            // A listener may have stopped the manager.
            if (CurrentTask is not null)
                _coroutineManager!.StartCoroutine(StartPendingTask(), HandleError);
            else if (CurrentState == TaskManagerState.Working)
                CompleteAll();
        }
    }

    protected override void RegisterTask(BaseTask task, int insertIndex)
    {
        if (insertIndex == 0 && _allTasks.Count > 0)
            throw new TaskOrderException(task, "Inserting task before current. It will never be started");
        base.RegisterTask(task, insertIndex);
    }

    protected override void ContinueRun()
    {
        base.ContinueRun();
        try
        {
            StartCurrentTask();
        }
        catch (Exception exception)
        {
            HandleError(this, exception);
        }
    }

    IEnumerator StartPendingTask()
    {
        // The manager may be stopped during this wait, so the current task is looked up only
        // afterwards.
        yield return null;
        StartCurrentTask();
    }

    void StartCurrentTask()
    {
        // A task already in _processors is passed over, so overlapping calls from Run, ContinueRun
        // and the pending coroutine do not start it twice.
        if (CurrentTask is { } task && !_processors.ContainsKey(task))
            StartTask(task, null);
    }
}
