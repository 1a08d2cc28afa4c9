/*
 * Reads the player's notification list by type and target, and passes its additions and removals
 * on as events. Initialize takes the list from the state and starts the forwarding; until then the
 * queries run on an empty list. A removal is asked for through a command of the shared logic and
 * not made on the list here.
 */
using Game.Core.Shared;

namespace Game.Client;

/// <summary>The marks in the player's state that say what is new to him.</summary>
public class ManagerNotifications(IModelPlayerState stateHolder, IManagerSharedLogicClient managerSharedLogic) : IInitializable, IDisposable
{
    readonly SubscribeAggregator _subscribeAggregator = new();
    NotifierList<ModelNotification> _notifications = [];

    public GameEvent<GameEventSimpleArg<ModelNotification>> OnNewNotification { get; } = new();
    public GameEvent<GameEventSimpleArg<ModelNotification>> OnRemoveNotification { get; } = new();

    public void Initialize()
    {
        // Keeps the list object itself, so Initialize has to run when the state already holds the
        // list that is to be watched.
        _notifications = stateHolder.PlayerState.notification;
        _subscribeAggregator.ListenEvent(_notifications.OnAddItem, (_, args) => OnNewNotification.Dispatch(this, new(args.Value)));
        _subscribeAggregator.ListenEvent(_notifications.OnRemoveItem, (_, args) => OnRemoveNotification.Dispatch(this, new(args.Value)));
    }

    public void Dispose() => _subscribeAggregator.Unsubscribe();

    public int GetNotificationCount(NotificationType type) => GetNotifications(type).Count;

    public bool Exist(NotificationType type, string notificationTargetData) =>
        GetNotifications(type).Exists(notification => notification.notificationTargetData == notificationTargetData);

    public List<ModelNotification> GetNotifications(NotificationType type) =>
        _notifications.FindAll(notification => notification.NotificationType == type);

    /// <summary>
    /// The command gets the type and the target, not the object. OnRemoveNotification is raised
    /// only when the list itself reports the removal.
    /// </summary>
    public void RemoveNotification(ModelNotification notification) =>
        managerSharedLogic.ExecuteCommand<CmdClientRemoveNotification>(
            new SharedArgsNotification(notification.NotificationType, notification.notificationTargetData)
        );
}
