using Game.Client;

namespace ApplicationSystems;

/// <summary>Removes the kinds of notification that the lobby no longer shows.</summary>
public class DoHandleOldNotification(ManagerNotifications notifications) : DoHandleNotificationTask
{
    public override bool CanHandle(ModelNotification notification) =>
        notification.NotificationType is NotificationType.ExchangeItem or NotificationType.OpenChest or NotificationType.PurchaseItem;

    protected override IEnumerator Execute()
    {
        yield return null;
        notifications.RemoveNotification(Notification);
    }
}
