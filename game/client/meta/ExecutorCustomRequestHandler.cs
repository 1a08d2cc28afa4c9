using EngineCore.TaskSystem;
using Game.Core.Shared;

namespace ApplicationSystems;

/// <summary>
/// The client's shell around its player-state executor. It runs the master's requests one at a time, so that a box drop can be shown to
/// the player before it is applied. The player's own commands pass straight through.
/// </summary>
public class ExecutorCustomRequestHandler(Container container, SharedLogicNetExecutor executor, IProcessAggregator processAggregator)
    : ISharedLogicNetworkWrapper,
        IInitializable,
        IDisposable
{
    readonly Queue<BatchCommandArgs> _argsQueue = new();
    readonly List<RequestProcessTask> _processors = [];
    bool _isDisposed;

    public void Initialize()
    {
        _processors.Add(container.Make<RequestProcessorBoxOpenTask>(executor));
        _processors.Add(new RequestProcessDefaultTask(executor));
        processAggregator.RegisterIEnumerateProcessor(ProcessQueue(processAggregator.GetTaskManager(TaskPerformingMode.Sequence)));
    }

    /// <summary>Also disposes the executor: from now on nothing is taken or sent, and pending results end with an error.</summary>
    public void Dispose()
    {
        _isDisposed = true;
        _argsQueue.Clear();
        executor.Dispose();
        processAggregator.Uninit();
    }

    public void HandleRequestExecuteCommand(BatchCommandArgs args)
    {
        if (_isDisposed)
            return;
        LoggerSharedLogic.LogDebug($"HandleRequestExecuteCommand args:{args.CommandName} {args.Number} context:{args.ContextType}");
        _argsQueue.Enqueue(args);
    }

    public void HandleExecuteConfirm(BatchConfirmArgs args)
    {
        LoggerSharedLogic.LogDebug($"HandleExecuteConfirm args:{args} {args.GetType()}");
        executor.HandleExecuteConfirm(args);
    }

    public void SessionRecovery() => executor.SessionRecovery();

    public SlExecutionResult ExecuteCommand<T>(ISharedCommandArgs args)
        where T : ISharedCommand => ExecuteCommand(WireNames.OfCommand<T>(), args);

    public SlExecutionResult CanExecuteCommand<T>(ISharedCommandArgs args)
        where T : ISharedCommand => executor.CanExecuteCommand<T>(args);

    public SlExecutionResult ExecuteCommand(string commandKey, ISharedCommandArgs args)
    {
        LoggerSharedLogic.LogDebug($"ExecuteCommand args:{commandKey} {args.GetType()}");
        return executor.ExecuteCommand(commandKey, args);
    }

    IEnumerator ProcessQueue(ITaskManager taskManager)
    {
        while (true)
        {
            if (taskManager.CurrentState != TaskManagerState.Working && _argsQueue.TryDequeue(out var request))
            {
                taskManager.AddTask(_processors.First(processor => processor.CanHandleRequest(request)).Clone().Setup(request));
                taskManager.Run();
            }
            yield return null;
        }
    }
}
