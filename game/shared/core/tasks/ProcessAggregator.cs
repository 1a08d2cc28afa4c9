/*
 * Keeps a list of started routines, a list of state machines and a holder for task managers, so
 * that Uninit can stop what was started through this object. Routines remove themselves on
 * completion through an event, and managers made by RunTasks are disposed when their run ends.
 * Managers from GetTaskManager and machines from GetFsm stay until they are released or Uninit is
 * called.
 */
using Core.ErrorHandling;
using EngineCore.TaskSystem;
using MiniFsm;

namespace EngineCore.Aggregators;

/// <summary>Runs routines, tasks and state machines on behalf of its owner and stops them all when the owner is released.</summary>
public class ProcessAggregator(IErrorHandler errorHandler, ICoroutineManager coroutineManager) : IProcessAggregator
{
    readonly IErrorHandler _errorHandler = errorHandler;
    readonly List<ICoroutineProcessor> _processors = [];
    readonly List<Fsm> _fsms = [];
    readonly TaskManagersHolder _taskManagersHolder = new(coroutineManager, errorHandler);

    public float DeltaTime => coroutineManager.TimeProvider!.deltaTime;

    public ICoroutineProcessor RegisterIEnumerateProcessor(IEnumerator routine)
    {
        var processor = coroutineManager.StartCoroutine(routine);
        processor.OnComplete += HandleCompleteCoroutineProcessor;
        _processors.Add(processor);
        return processor;
    }

    public bool UnregisterIEnumerateProcessor(ICoroutineProcessor processor)
    {
        // Taken off the list before the stop, so that Uninit's loop moves on even if Stop throws.
        // A routine that has already completed only needs to be taken off.
        var wasRegistered = _processors.Remove(processor);
        if (!processor.IsCompleted)
            processor.Stop();
        return wasRegistered;
    }

    public ITaskManager GetTaskManager(TaskPerformingMode mode, Action<Exception>? onException = null) =>
        _taskManagersHolder.GetTaskManager(this, mode, onException);

    public void DisposeTaskManager(ITaskManager taskManager) => _taskManagersHolder.DisposeTaskManager(this, taskManager);

    public void RunTask(TaskPerformingMode mode, BaseTask task, Action<Exception>? onException = null) =>
        RunTasks(mode, [task], onException);

    public void RunTasks(TaskPerformingMode mode, IEnumerable<BaseTask> tasks, Action<Exception>? onException = null)
    {
        var manager = GetTaskManager(mode, onException);
        // Subscribed before Run, because an immediate manager finishes inside that call. An empty
        // task list also raises the event, so that manager is disposed as well.
        manager.OnAllTasksCompleted += HandleTaskManagerAllTasksCompleted;
        manager.AddTasks(tasks);
        manager.Run();
    }

    public Fsm GetFsm(IErrorHandler? errorHandler = null)
    {
        var fsm = new Fsm(coroutineManager, errorHandler ?? _errorHandler);
        _fsms.Add(fsm);
        return fsm;
    }

    public void UnregisterFsm(Fsm fsm)
    {
        // Removed before Stop, for the same reason as the routines: a failing machine must not
        // stay first in the list and block Uninit.
        _fsms.Remove(fsm);
        fsm.Stop();
    }

    public void Uninit()
    {
        // Anything started by a stop handler is stopped too.
        var release = new Release();
        // State machines go last and their exits may start new routines or managers, so the
        // condition looks at those two; _fsms has just been emptied.
        do
        {
            while (_processors.Count > 0)
                release.Try(processor => UnregisterIEnumerateProcessor(processor), _processors[0]);
            release.Try(holder => holder.Dispose(), _taskManagersHolder);
            while (_fsms.Count > 0)
                release.Try(UnregisterFsm, _fsms[0]);
        } while (_processors.Count > 0 || !_taskManagersHolder.IsEmpty);
        release.RaiseFirstError();
    }

    void HandleCompleteCoroutineProcessor(ICoroutineProcessor processor) => UnregisterIEnumerateProcessor(processor);

    void HandleTaskManagerAllTasksCompleted(object? sender, TaskSystemEventArgs args)
    {
        var manager = (ITaskManager)sender!;
        // Detached first, so that disposal can't lead back into this handler.
        manager.OnAllTasksCompleted -= HandleTaskManagerAllTasksCompleted;
        DisposeTaskManager(manager);
    }
}
