using EngineCore.TaskSystem;

namespace MasterServer;

public static class ProcessAggregatorExtensions
{
    /// <summary>Runs a task, then a callback under the given name. A failure of either goes to the handler, or to the error handler.</summary>
    public static void RunThen(
        this IProcessAggregator processes,
        BaseTask task,
        Action callback,
        string callbackName,
        Action<Exception>? onException = null
    ) => processes.RunTasks(TaskPerformingMode.Sequence, [task, new DoCallbackTask().SetContent(callback, callbackName)], onException);
}
