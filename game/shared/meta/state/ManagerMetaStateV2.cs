/*
 * Answers whether a player owns an item, at what level and in what amount, by looking it up in the
 * given state without changing it.
 */
using System.Diagnostics.CodeAnalysis;

namespace ApplicationSystems.DataModels;

/// <summary>Queries on a player's inventory.</summary>
public static class ManagerMetaStateV2
{
    public static bool TryGetInventoryItem(ModelPlayerState state, string definitionId, [NotNullWhen(true)] out ModelItem? item)
    {
        item = state.FindItem(definitionId);
        return item is not null;
    }

    /// <summary>The level is 1 also for an item that the player does not own.</summary>
    public static bool GetLevel(ModelPlayerState state, string definitionId, out int level)
    {
        var isOwned = state.GetLevel(definitionId, out level);
        // The state reports level 0 for an item that is not owned; this raises it to 1.
        level = Math.Max(1, level);
        return isOwned;
    }

    public static bool CheckItemCount(ModelPlayerState state, string definitionId, int count, out string message)
    {
        message =
            !TryGetInventoryItem(state, definitionId, out var item) ? $"Item {definitionId} not exist"
            : item.count.Value < count ? $"Item {definitionId} not hasCount curren:{item.count.Value} need {count}"
            : "";
        // An empty message means success. Owning exactly the needed count passes: 5 of 5 does, 4
        // of 5 does not.
        return message.Length == 0;
    }
}
