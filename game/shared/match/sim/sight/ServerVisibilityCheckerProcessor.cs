/*
 * Supplies the inherited checks with the server's layers and character settings. Register it
 * before use, which injects the manager; a character without a controller yields null and is
 * skipped.
 */
namespace Game.Match;

/// <summary>A bot's line-of-sight checks.</summary>
public class ServerVisibilityCheckerProcessor : BaseVisibilityCheckerProcessor
{
    [Inject]
    readonly ManagerControllerCharacters _managerControllerCharacters = null!;

    protected override int LayerStatic => PhysicsLayers.ServerLevel;

    protected override int LayerHitBoxes => PhysicsLayers.ServerHitBoxes;

    protected override CharacterSettings? GetCharacterSceneSettings(ID characterId) =>
        _managerControllerCharacters.TryGetController(characterId, out var controller) ? controller.CharacterSceneObjectsSettings : null;
}
