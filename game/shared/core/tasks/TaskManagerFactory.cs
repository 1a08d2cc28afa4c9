/*
 * Chooses the manager class for a performing mode and gives it the coroutine manager and the
 * exception callback through SetContent before returning it. An undefined mode throws
 * ArgumentOutOfRangeException. Running the manager is left to the caller.
 */
namespace EngineCore.TaskSystem;

public static class TaskManagerFactory
{
    public static ITaskManager CreateTaskManager(ICoroutineManager coroutineManager, Action<Exception> onException, TaskPerformingMode mode)
    {
        AbstractTaskManager manager = mode switch
        {
            TaskPerformingMode.Sequence => new SequenceTaskManager(),
            TaskPerformingMode.Parallel => new ParallelTaskManager(),
            TaskPerformingMode.Immediately => new ImmediateTaskManager(),
            _ => throw new ArgumentOutOfRangeException(nameof(mode), mode, ""),
        };
        manager.SetContent(coroutineManager, onException);
        return manager;
    }
}
