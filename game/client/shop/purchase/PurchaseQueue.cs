using EngineCore.TaskSystem;
using Game.Core.Shared;

namespace Game.Client;

/// <summary>Runs one purchase at a time, opens the boxes that it granted, and reports its end even if one of its tasks fails.</summary>
sealed class PurchaseQueue
{
    readonly ITaskManager _tasks;
    readonly LogicControllerShopItemAggregator _aggregator;
    readonly Action<bool> _setHoverLock;
    Action? _end;

    public PurchaseQueue(IProcessAggregator processes, LogicControllerShopItemAggregator aggregator, Action<bool> setHoverLock)
    {
        _aggregator = aggregator;
        _setHoverLock = setHoverLock;
        _tasks = processes.GetTaskManager(TaskPerformingMode.Sequence);
        _tasks.OnAllTasksCompleted += (_, _) => End();
    }

    public bool IsWorking => _end is not null;

    /// <param name="locksAtOnce">Otherwise the busy lock is set only when there are boxes to open.</param>
    /// <param name="end">Receives null if the purchase task failed.</param>
    public void Start(string itemId, bool locksAtOnce, Action<SlExecutionResult?> end)
    {
        if (IsWorking)
        {
            LoggerShop.LogDebug("Purchase in progress");
            return;
        }
        var purchase = new DoPurchaseTask(locksAtOnce ? _setHoverLock : null, _aggregator).SetId(itemId);
        _tasks.AddTask(purchase);
        _tasks.AddTask(_aggregator.CreateUseImmediately(_setHoverLock).SetId(itemId));
        _end = () => end(purchase.Result);
        _tasks.Run();
    }

    void End()
    {
        var end = _end;
        _end = null;
        _setHoverLock(false);
        end?.Invoke();
    }
}
