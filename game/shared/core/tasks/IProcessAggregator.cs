using Core.ErrorHandling;
using EngineCore.TaskSystem;
using MiniFsm;

namespace EngineCore.Aggregators;

public interface IProcessAggregator
{
    /// <summary>The length of the scheduler's current tick, in seconds.</summary>
    float DeltaTime { get; }

    ICoroutineProcessor RegisterIEnumerateProcessor(IEnumerator routine);

    /// <summary>Stops the routine. Returns false if this aggregator does not own it.</summary>
    bool UnregisterIEnumerateProcessor(ICoroutineProcessor processor);

    /// <summary>A manager for its caller to run and to dispose.</summary>
    ITaskManager GetTaskManager(TaskPerformingMode mode, Action<Exception>? onException = null);

    void DisposeTaskManager(ITaskManager taskManager);
    void RunTask(TaskPerformingMode mode, BaseTask task, Action<Exception>? onException = null);
    void RunTasks(TaskPerformingMode mode, IEnumerable<BaseTask> tasks, Action<Exception>? onException = null);

    /// <summary>A machine for its caller to launch. Without an error handler it gets the aggregator's.</summary>
    Fsm GetFsm(IErrorHandler? errorHandler = null);

    void UnregisterFsm(Fsm fsm);

    /// <summary>Stops everything. The aggregator can be used again afterwards.</summary>
    void Uninit();
}
