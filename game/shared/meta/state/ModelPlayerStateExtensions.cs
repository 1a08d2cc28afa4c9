using System.Diagnostics.CodeAnalysis;
using EngineCore.Utils;

namespace ApplicationSystems.DataModels;

public static class ModelPlayerStateExtensions
{
    public static bool TryGetInventoryItem(this IModelPlayerState context, string definitionId, [NotNullWhen(true)] out ModelItem? model)
    {
        model = context.PlayerState.FindItem(definitionId);
        return model is not null;
    }

    /// <summary>A new item is appended with its count. The count is not clamped at 0.</summary>
    public static bool TryAddInventoryItem(this IModelPlayerState context, string definitionId, int count)
    {
        if (context.TryGetInventoryItem(definitionId, out var item))
            item.Add(count);
        else
            context.PlayerState.inventory.Add(new(definitionId, count));
        return true;
    }

    public static bool TryGetShopItem(this IModelPlayerState context, string definitionId, [NotNullWhen(true)] out ModelShopItem? model)
    {
        model = context.PlayerState.shopItems.Find(item => item.id == definitionId);
        return model is not null;
    }

    /// <summary>An empty target matches every notification of the type. The sequence is evaluated when it is enumerated.</summary>
    public static bool TryGetNotification(
        this IModelPlayerState context,
        NotificationType type,
        string? targetData,
        out IEnumerable<ModelNotification> notifications
    )
    {
        notifications = context.PlayerState.notification.Where(item =>
            item.NotificationType == type && (string.IsNullOrEmpty(targetData) || item.notificationTargetData == targetData)
        );
        return notifications.Any();
    }

    /// <summary>The notifications of any type with exactly this target.</summary>
    public static bool TryGetNotification(
        this IModelPlayerState context,
        string targetData,
        out IEnumerable<ModelNotification> notifications
    )
    {
        notifications = context.PlayerState.notification.Where(item => item.notificationTargetData == targetData);
        return notifications.Any();
    }

    /// <summary>The UTC time on the device's clock at which the master's clock shows this Unix time.</summary>
    public static DateTime TimeEndTimeToClient(this IModelPlayerState context, long serverEndTime) =>
        (serverEndTime - context.PlayerState.serverDeltaTime).AsUnixTime();
}
