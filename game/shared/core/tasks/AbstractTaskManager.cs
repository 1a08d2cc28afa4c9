/*
 * Keeps an ordered list of unfinished tasks and the routines started for them, and leaves to
 * subclasses when each task starts. SetContent comes first, then tasks are added and Run marks the
 * manager as working. StartTask wraps a task's routine in a processor; the end of the task comes
 * back through its OnComplete event to HandleTaskComplete. Success goes on to the subclass's
 * TaskCompleteHandler, while a failure goes to HandleError, which stops the remaining tasks and
 * informs the owner. Removal, completion and stopping meet in UnregisterTask.
 */
using EngineCore.Pool;

namespace EngineCore.TaskSystem;

public abstract class AbstractTaskManager : ITaskManager, IPoolable
{
    /// <summary>
    /// Unfinished tasks in order, each at most once. A task leaves the list when it completes or is
    /// removed.
    /// </summary>
    protected readonly List<BaseTask> _allTasks = [];
    /// <summary>
    /// Has an entry for a task from its start until it is unregistered, so a key here means the
    /// task was started.
    /// </summary>
    protected readonly Dictionary<BaseTask, ICoroutineProcessor> _processors = [];
    protected ICoroutineManager? _coroutineManager;

    // The tasks of the last run, kept for running them again.
    readonly List<BaseTask> _tasks = [];

    // Reused, because progress is raised often.
    readonly TaskProgressEventArgs _progressArgs = new(0);
    /// <summary>
    /// Also shared between events: a listener that keeps these args will see the task change at the
    /// next start.
    /// </summary>
    readonly TaskEventArgs _taskStartArgs = new(null);
    Action<Exception>? _onExecutionException;

    public event EventHandler<TaskProgressEventArgs>? OnProgress;
    public event EventHandler<TaskEventArgs>? OnTaskStarted;
    public event EventHandler<TaskCompletedEventArgs>? OnTaskCompleted;
    public event EventHandler<TaskSystemEventArgs>? OnAllTasksCompleted;
    public event Action<IPoolable>? OnDispose;

    public TaskManagerState CurrentState { get; private set; }
    public float Progress { get; private set; }
    public IEnumerable<BaseTask> RunningTasks => _processors.Keys;
    public IReadOnlyList<BaseTask> AllTasks => _allTasks;
    public abstract BaseTask? CurrentTask { get; }

    /// <summary>
    /// The pooled object is the manager itself, so there is no separate target to replace.
    /// </summary>
    object IPoolable.Target
    {
        get => this;
        set => throw new InvalidOperationException("Can't set target for this type of object");
    }

    /// <summary>
    /// Can be called once per use; only Dispose clears the coroutine manager and so allows another
    /// call.
    /// </summary>
    public void SetContent(ICoroutineManager coroutineManager, Action<Exception> onExecutionException)
    {
        if (_coroutineManager is not null)
            throw new InvalidOperationException($"{this} content already set for ");
        ArgumentNullException.ThrowIfNull(coroutineManager);
        ArgumentNullException.ThrowIfNull(onExecutionException);
        _coroutineManager = coroutineManager;
        _onExecutionException = onExecutionException;
    }

    public void AddTask(BaseTask task) => AddTask(task, _allTasks.Count);

    public void AddTask(BaseTask task, int insertIndex)
    {
        if (_coroutineManager is null)
            throw new InvalidOperationException("Content wasn't set to manager. Call SetContent() before any other methods");
        ArgumentNullException.ThrowIfNull(task);
        if (_allTasks.Contains(task))
            throw new ArgumentException($"Manager already contains task {task}", nameof(task));
        // An index equal to the count is valid and appends: with 3 tasks, 3 is accepted and 4 is
        // refused.
        if (insertIndex > _allTasks.Count)
            throw new ArgumentOutOfRangeException(nameof(insertIndex), insertIndex, $"Manager has only {_allTasks.Count} tasks");
        RegisterTask(task, insertIndex);
    }

    public void AddTaskBefore(BaseTask task, BaseTask target) => AddTask(task, IndexOf(target));

    public void AddTaskAfter(BaseTask task, BaseTask target) => AddTask(task, IndexOf(target) + 1);

    public void AddTasks(IEnumerable<BaseTask> queue)
    {
        ArgumentNullException.ThrowIfNull(queue);
        foreach (var task in queue)
            AddTask(task);
    }

    public bool RemoveTask(int taskIndex)
    {
        if (taskIndex < 0 || taskIndex >= _allTasks.Count)
            return false;
        // The task is held in a local because listeners of the event below may change the list and
        // shift its index.
        var task = _allTasks[taskIndex];
        OnTaskCompleted?.Invoke(this, new(TaskCompleteReason.Canceled, task));
        try
        {
            UnregisterTask(task);
        }
        finally
        {
            // Runs even if the task's exit throws, so that the removal of one task doesn't leave
            // the others waiting.
            ContinueRun();
        }
        return true;
    }

    /// <summary>
    /// An unknown task gives index -1, which the other overload answers with false.
    /// </summary>
    public bool RemoveTask(BaseTask task) => RemoveTask(_allTasks.IndexOf(task));

    public void RemoveTasks(IEnumerable<BaseTask> tasks)
    {
        ArgumentNullException.ThrowIfNull(tasks);
        // Copied first, because the caller may pass AllTasks, the live list that the loop shrinks.
        foreach (var task in tasks.ToArray())
            RemoveTask(task);
    }

    public virtual void Run()
    {
        if (_allTasks.Count > 0)
        {
            // Tasks leave _allTasks as they finish, so this copy is what a later Run with an empty
            // list adds again.
            _tasks.Clear();
            _tasks.AddRange(_allTasks);
        }
        else if (_tasks.Count > 0)
        {
            AddTasks(_tasks);
        }
        else
        {
            // No task was ever given, so completion is reported at once and the state never
            // becomes Working.
            CompleteAll();
            return;
        }
        // Set only after the tasks were added again, because ParallelTaskManager starts a task on
        // registration while the state is Working.
        CurrentState = TaskManagerState.Working;
    }

    public void Stop()
    {
        // Set before tasks are removed; otherwise ContinueRun would see an emptied list in a
        // working manager and report completion.
        CurrentState = TaskManagerState.NotWorking;
        var release = new Release();
        while (_allTasks.Count > 0)
        {
            release.Try(UnregisterTask, _allTasks[0]);
            // The task's exit may have run the manager again.
            CurrentState = TaskManagerState.NotWorking;
        }
        release.RaiseFirstError();
    }

    /// <summary>Forgets all tasks; their own progress stays.</summary>
    public void ResetProgress()
    {
        // Dispose passes through here too, so a working manager has to be stopped before it can be
        // disposed.
        if (CurrentState == TaskManagerState.Working)
            throw new TaskManagerException(this, "Reseting progress while executing tasks");
        while (_allTasks.Count > 0)
            UnregisterTask(_allTasks[^1]);
    }

    public void Use() { }

    /// <summary>Forgets everything; the manager can be given content again.</summary>
    public void Dispose()
    {
        ResetProgress();
        _coroutineManager = null;
        _tasks.Clear();
        OnDispose?.Invoke(this);
    }

    /// <summary>
    /// Starts the task's routine. In each tick it runs before the routines of <paramref name="before"/> and the tasks after that.
    /// </summary>
    protected virtual void StartTask(BaseTask task, BaseTask? before)
    {
        ICoroutineProcessor? anchor = null;
        // Looks from the given task onwards for the first routine still active. With tasks A, B,
        // C, only A and C active, and X inserted before B, B is passed over and X is placed before
        // C. A null argument starts the search at the end, so no anchor is found and the routine
        // is started without one.
        for (var i = before is null ? _allTasks.Count : _allTasks.IndexOf(before); i < _allTasks.Count && anchor is null; i++)
            if (_processors.TryGetValue(_allTasks[i], out var processor) && !processor.IsCompleted)
                anchor = processor;

        _processors[task] = anchor is null
            ? _coroutineManager!.StartCoroutine(task.Run(), HandleError)
            : _coroutineManager!.StartCoroutineBefore(task.Run(), anchor, HandleError);
        FireTaskStartedEvent(task);
    }

    protected abstract void TaskCompleteHandler(BaseTask task);

    protected virtual void RegisterTask(BaseTask task, int insertIndex)
    {
        _allTasks.Insert(insertIndex, task);
        task.OnProgress += HandleTaskProgress;
        task.OnComplete += HandleTaskComplete;
        UpdateProgress();
    }

    protected void UnregisterTask(BaseTask task)
    {
        // Read before anything changes. A task that ended by itself is no longer RUNNING here, so
        // its exit isn't run again and its caller decides how the run continues.
        var wasRunning = task.Status == BaseTask.PerformingStatus.RUNNING;
        if (_processors.Remove(task, out var processor))
            processor.Stop();
        _allTasks.Remove(task);
        // Detached before task.Stop, whose completion event would otherwise come back as a normal
        // finish of the task.
        task.OnProgress -= HandleTaskProgress;
        task.OnComplete -= HandleTaskComplete;
        if (wasRunning)
            task.Stop();
        UpdateProgress();
        if (wasRunning)
            ContinueRun();
    }

    /// <summary>Continues after a task was removed: starts the next one or completes the run.</summary>
    protected virtual void ContinueRun()
    {
        if (_allTasks.Count == 0 && CurrentState == TaskManagerState.Working)
            CompleteAll();
    }

    protected void FireTaskStartedEvent(BaseTask task)
    {
        _taskStartArgs.Task = task;
        OnTaskStarted?.Invoke(this, _taskStartArgs);
    }

    protected void CompleteTask(BaseTask task)
    {
        // Unregistered first, so listeners of OnTaskCompleted see a list without the finished
        // task.
        UnregisterTask(task);
        OnTaskCompleted?.Invoke(this, new(TaskCompleteReason.Finished, task));
    }

    protected void CompleteAll()
    {
        if (_allTasks.Count > 0)
            throw new TaskManagerException(this, "Completed manager's task list isn't empty");
        // Set before the event, so that a listener can call Run again from its handler.
        CurrentState = TaskManagerState.NotWorking;
        OnAllTasksCompleted?.Invoke(this, TaskSystemEventArgs.Empty);
    }

    /// <summary>
    /// Reached from a failed task and from the coroutine manager, which gets it as error handler.
    /// The owner's callback receives a task's failure wrapped in a TaskException that names the
    /// task; OnAllTasksCompleted carries the bare exception. Both follow in the finally block, so
    /// an error during Stop doesn't hide the first failure.
    /// </summary>
    protected void HandleError(object? sender, Exception exception)
    {
        try
        {
            Stop();
        }
        finally
        {
            _onExecutionException!(sender is BaseTask task ? new TaskException(task, exception) : exception);
            OnAllTasksCompleted?.Invoke(this, new(exception));
        }
    }

    /// <summary>
    /// Throws instead of returning -1, because AddTaskAfter would turn -1 into 0 and insert the
    /// task at the front.
    /// </summary>
    int IndexOf(BaseTask target)
    {
        var index = _allTasks.IndexOf(target);
        return index >= 0 ? index : throw new KeyNotFoundException("There's no such task in manager");
    }

    void HandleTaskComplete(object? sender, TaskSystemEventArgs e)
    {
        var task = (BaseTask)sender!;
        if (e.Exception is null)
        {
            TaskCompleteHandler(task);
            return;
        }
        // The finally block makes sure that a throwing listener can't keep the manager from
        // stopping.
        try
        {
            OnTaskCompleted?.Invoke(this, new(TaskCompleteReason.Exception, task, e.Exception));
        }
        finally
        {
            HandleError(task, e.Exception);
        }
    }

    void HandleTaskProgress(object? sender, TaskProgressEventArgs e) => UpdateProgress();

    /// <summary>
    /// Averages the listed tasks only. Two tasks at 1 and 0.5 give 0.75; once the first is
    /// unregistered the value is 0.5, and an empty list gives 0.
    /// </summary>
    void UpdateProgress()
    {
        var sum = 0f;
        foreach (var task in _allTasks)
            sum += task.Progress;
        Progress = _allTasks.Count > 0 ? sum / _allTasks.Count : 0;
        _progressArgs.Progress = Progress;
        OnProgress?.Invoke(this, _progressArgs);
    }
}
