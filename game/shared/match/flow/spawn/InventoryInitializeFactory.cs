using ApplicationSystems.DataModels;

namespace Game.Match;

public interface IInventoryInitializeFactory
{
    /// <summary>Lists the items that a player takes into the battle. Returns false with a reason if there are none.</summary>
    bool TryGetDescriptions(ModelPlayerState playerState, out List<IInventoryDescription> descriptions, out string error);
}

/// <summary>Converts the weapons of a player's preset into a character's inventory.</summary>
public class InventoryInitializeFactory(IDefinitionHolder definitionHolder) : IInventoryInitializeFactory
{
    public bool TryGetDescriptions(ModelPlayerState playerState, out List<IInventoryDescription> descriptions, out string error)
    {
        descriptions = playerState.TryGetWeapons(out var weapons, out error) ? [.. weapons.Select(id => Describe(playerState, id))] : [];
        if (weapons is { Count: 0 })
            error = "The preset has no weapons";
        return descriptions.Count > 0;
    }

    InventoryDescription Describe(ModelPlayerState playerState, string id)
    {
        var definition = definitionHolder[id];
        if (!playerState.GetLevel(id, out var level, out var error))
            LoggerMatch.LogException($"{GetType()} Can't get level weapon: {id}. Error: {error}");
        var description = new InventoryDescription(id);
        if (definition is DefinitionWeaponGrenadeHandThrower)
        {
            playerState.TryGetCountItemsFromInventory(id, out var count);
            description.Add(Constants.Components.COUNT, count);
        }
        description.Add(Constants.Components.LEVEL, level);
        return description;
    }
}
