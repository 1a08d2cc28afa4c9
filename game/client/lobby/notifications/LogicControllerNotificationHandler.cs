/*
 * Checks the player's notification list frame by frame and turns each entry that a handler accepts
 * into a task. Watch asks TakeNext for work while the sequence task manager is idle, so one
 * notification is finished before the next is picked. The handlers are made once and reused:
 * SetNotification loads the next entry into the same object.
 */
using EngineCore.TaskSystem;
using Game.Client;

namespace ApplicationSystems;

/// <summary>Takes the player's pending notifications one at a time, in their order, and each only once.</summary>
public class LogicControllerNotificationHandler(IModelPlayerState player, IManagerLogicController manager, Container container)
    : LogicControllerBase
{
    /// <summary>One stays in the player's state if the session ends before it could be removed.</summary>
    readonly HashSet<ModelNotification> _taken = [];
    LogicControllerPurchasedPreview _purchasedPreview = null!;
    DoHandleNotificationTask[] _handlers = [];

    /// <summary>
    /// Has to run before CustomInit, which passes the preview on to the offer handler.
    /// </summary>
    public void Setup(LogicControllerPurchasedPreview purchasedPreview) => _purchasedPreview = purchasedPreview;

    protected override void CustomInit()
    {
        var view = ControllerAggregator.StartInnerController<LogicControllerNotificationView>(manager);
        _handlers =
        [
            container.Make<DoHandleNotificationTaskAddItem>(view),
            container.Make<DoHandleNotificationOffer>(_purchasedPreview),
            container.Make<DoHandleOldNotification>(),
        ];
        ProcessAggregator!.RegisterIEnumerateProcessor(Watch(ProcessAggregator.GetTaskManager(TaskPerformingMode.Sequence)));
    }

    IEnumerator Watch(ITaskManager tasks)
    {
        while (true)
        {
            // The state is checked first, because TakeNext marks an entry as taken and loads it
            // into a handler that may still be running.
            if (tasks.CurrentState != TaskManagerState.Working && TakeNext() is { } task)
            {
                tasks.AddTask(task);
                tasks.Run();
            }
            yield return null;
        }
    }

    DoHandleNotificationTask? TakeNext()
    {
        foreach (var notification in player.PlayerState.notification)
        foreach (var handler in _handlers)
        {
            // Add runs after CanHandle has agreed, so an entry that no handler accepts is not
            // marked as taken and is tried again in the next frame.
            if (!handler.CanHandle(notification) || !_taken.Add(notification))
                continue;
            handler.SetNotification(notification);
            return handler;
        }
        return null;
    }
}
