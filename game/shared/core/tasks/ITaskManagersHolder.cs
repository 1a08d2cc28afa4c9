namespace EngineCore.TaskSystem;

public interface ITaskManagersHolder
{
    /// <summary>A new manager, kept under its owner. Without a handler its failures go to the error handler.</summary>
    ITaskManager GetTaskManager(object owner, TaskPerformingMode mode, Action<Exception>? onException = null);

    /// <summary>A new manager that nobody but the caller stops.</summary>
    ITaskManager GetUnmanagedTaskManager(TaskPerformingMode mode, Action<Exception>? onException = null);

    void DisposeTaskManager(object owner, ITaskManager? taskManager);
    void DisposeTaskManagers(object owner);
}
