namespace EngineCore.TaskSystem;

/// <summary>A task that performs others inside its own and fails as soon as one of them does.</summary>
public abstract class NestedTaskBase : BaseTask
{
    readonly List<BaseTask> _innerTasks = [];

    /// <summary>Registers a nested task; yield its <see cref="BaseTask.Run"/> next.</summary>
    public T NestedTask<T>(T task)
        where T : BaseTask
    {
        task.OnComplete += NestedTaskOnComplete;
        _innerTasks.Add(task);
        return task;
    }

    protected override void Exit()
    {
        base.Exit();
        foreach (var task in _innerTasks)
            task.OnComplete -= NestedTaskOnComplete;
        _innerTasks.Clear();
    }

    void NestedTaskOnComplete(object? sender, TaskSystemEventArgs e)
    {
        if (e.Exception is null)
            return;
        ForceSetTerminateStatus();
        FireOnComplete(e);
    }
}
