/*
 * Presents the items of an AddItems notification in the reward window. Open reads them from the
 * notification's JSON, drops those used immediately and gives the rest to the view. The view's
 * close intent calls closed, on which the base class removes the notification and ends the task,
 * and Exit closes the window.
 */
using Game.Client;
using Game.Core.Shared;

namespace ApplicationSystems;

/// <summary>Shows received items, except boxes, which open at once and show their own content.</summary>
public class DoHandleNotificationTaskAddItem(
    IModelPopupsSession popups,
    ManagerNotifications notifications,
    IDefinitionHolder definitions,
    ManagerLocalization localization,
    LogicControllerNotificationView view
) : DoHandleNotificationPopup(popups, notifications)
{
    public const string BorderStyle = "Gradient_Notify_Add";

    public override TypePopup Type => TypePopup.ReceivingItems;

    public override bool CanHandle(ModelNotification notification) => notification.NotificationType == NotificationType.AddItems;

    protected override void Open(Action closed)
    {
        var items = SharedJson
            .Read<SharedArgsItemList>(Notification.notificationTargetData)
            .Items.Where(item => !definitions.IsUsedImmediately(item.Key))
            .Select(item => new InventoryItem(item.Key, item.Value))
            .ToList();
        if (items.Count == 0)
        {
            // Nothing is left to show. The base class waits until closed is called, so returning
            // without it would hold up the popup for good.
            closed();
            return;
        }
        definitions.TryGetDataTypedComponent<GradientStyle>(BorderStyle, out var border);
        view.IntentClose.AddSubscription((_, _) => closed());
        view.OpenReward(localization.GetTranslate("key_chests_reward"), localization.GetTranslate("key_take"), border);
        view.SetPreviewItemList(items);
    }

    protected override void Exit()
    {
        base.Exit();
        view.Close();
    }
}
