/*
 * Opens the offer's preview when its turn in the popup queue comes, and reports that to analytics.
 * The preview receives the closed callback, for which the base class waits before it removes the
 * notification and ends the task.
 */
using Game.Client;

namespace ApplicationSystems;

/// <summary>Announces a new offer with its preview.</summary>
public class DoHandleNotificationOffer(
    IModelPopupsSession popups,
    ManagerNotifications notifications,
    IAnalyticsPurchase analytics,
    LogicControllerPurchasedPreview preview
) : DoHandleNotificationPopup(popups, notifications)
{
    public override TypePopup Type => TypePopup.Offer;

    public override bool CanHandle(ModelNotification notification) => notification.NotificationType == NotificationType.OfferPopup;

    protected override void Open(Action closed)
    {
        analytics.SendOpenOfferWindow(Notification.notificationTargetData, "popUp");
        preview.OpenPreview(Notification.notificationTargetData, closed);
    }
}
