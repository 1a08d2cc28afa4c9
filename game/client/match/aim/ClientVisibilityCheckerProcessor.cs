/*
 * Supplies the base class's visibility checks with the client's physics layers and with character
 * settings taken from the views.
 */
using Game.Views;

namespace Game.Match;

/// <summary>Looks at the characters as the client shows them.</summary>
public class ClientVisibilityCheckerProcessor : BaseVisibilityCheckerProcessor
{
    [Inject]
    readonly ManagerViewCharacters _managerViewCharacters = null!;

    protected override int LayerStatic => PhysicsLayers.Level;
    protected override int LayerHitBoxes => PhysicsLayers.ClientHitBoxes;

    /// <summary>
    /// A character without a view controller gives null.
    /// </summary>
    protected override CharacterSettings? GetCharacterSceneSettings(ID characterId) =>
        _managerViewCharacters.TryGetViewController(characterId, out var character) ? character.CharSettings : null;
}
