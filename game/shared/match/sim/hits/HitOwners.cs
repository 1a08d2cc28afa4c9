/*
 * Maps a hit collider to its character through the collider's root object, which must carry the
 * map object tag and an ID found among the character models.
 */
namespace Game.Match;

public static class HitOwners
{
    /// <summary>The character that a collider belongs to, if any.</summary>
    public static ModelCharacter? FindOwner(this ManagerNetworkModelsCharacters characters, Collider collider)
    {
        var root = collider.Object.Root;
        return
            root.Tag == MapObject.TAG
            && root.Get<MapObject>() is { } mapObject
            && characters.Models.TryGetValue(mapObject.ID, out var character)
            ? character
            : null;
    }
}
