/*
 * Creates task managers and records them by owner, so that those of one owner, or all recorded
 * ones, can be stopped together. GetTaskManager adds to the owner's list; DisposeTaskManager
 * removes from it and calls Stop, and the bulk methods repeat that until nothing is left. Without
 * a callback from the caller, a manager's exceptions go to the error handler with the owner's type
 * name.
 */
using Core.ErrorHandling;

namespace EngineCore.TaskSystem;

public class TaskManagersHolder(ICoroutineManager coroutineManager, IErrorHandler errorHandler) : ITaskManagersHolder, IDisposable
{
    readonly Dictionary<object, List<ITaskManager>> _taskManagers = [];

    internal bool IsEmpty => _taskManagers.Count == 0;

    public ITaskManager GetTaskManager(object owner, TaskPerformingMode mode, Action<Exception>? onException = null) =>
        GetTaskManager(owner, coroutineManager, mode, onException);

    public ITaskManager GetTaskManager(
        object owner,
        ICoroutineManager coroutineManager,
        TaskPerformingMode mode,
        Action<Exception>? onException = null
    )
    {
        var manager = CreateTaskManager(owner, coroutineManager, mode, onException);
        if (!_taskManagers.TryGetValue(owner, out var managers))
            _taskManagers[owner] = managers = [];
        managers.Add(manager);
        return manager;
    }

    /// <summary>
    /// Not recorded, so the bulk methods do not stop it and the caller has to.
    /// </summary>
    public ITaskManager GetUnmanagedTaskManager(TaskPerformingMode mode, Action<Exception>? onException = null) =>
        CreateTaskManager(this, coroutineManager, mode, onException);

    public void DisposeTaskManager(object owner, ITaskManager? taskManager)
    {
        if (taskManager is null)
            return;
        // Removal comes before Stop, so the bulk loops advance even when Stop throws. An emptied
        // list loses its key, which is why managers[0] exists for any list that is found.
        if (_taskManagers.TryGetValue(owner, out var managers) && managers.Remove(taskManager) && managers.Count == 0)
            _taskManagers.Remove(owner);
        taskManager.Stop();
    }

    public void DisposeTaskManagers(object owner)
    {
        // Anything started by a stop handler is stopped too.
        var release = new Release();
        while (_taskManagers.TryGetValue(owner, out var managers))
            release.Try(manager => DisposeTaskManager(owner, manager), managers[0]);
        release.RaiseFirstError();
    }

    public void Dispose()
    {
        var release = new Release();
        // The first key is fetched anew on each pass because the dictionary changes meanwhile. An
        // owner's managers are all stopped before its first error reaches this loop.
        while (_taskManagers.Count > 0)
            release.Try(DisposeTaskManagers, _taskManagers.Keys.First());
        release.RaiseFirstError();
    }

    ITaskManager CreateTaskManager(
        object owner,
        ICoroutineManager coroutineManager,
        TaskPerformingMode mode,
        Action<Exception>? onException
    ) => TaskManagerFactory.CreateTaskManager(coroutineManager, onException ?? (exception => HandleTaskException(owner, exception)), mode);

    void HandleTaskException(object owner, Exception exception) =>
        errorHandler.Process(new ArgumentException($"{owner.GetType().FullName}: Run Task manager exception!\n", exception));
}
