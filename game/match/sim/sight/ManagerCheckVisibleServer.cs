/*
 * Answers on the server whether a line of sight meets a character before it meets the level. The
 * manager casts a ray against level geometry and hit boxes together and looks at what is nearest;
 * a second form takes the target from the shoot pivot of a character. The processor supplies its
 * base class with the server's layers and with the scene settings of a character.
 */
using System.Numerics;
using ApplicationSystems;
using Core.ErrorHandling;
using Engine;
using EngineCore.CoroutineSystem;
using Game.Utilities;

namespace Game.Match;

/// <summary>What bots see.</summary>
public class ManagerCheckVisibleServer(
    ManagerControllerCharacters managerControllerCharacters, World world, ManagerNetworkModelsCharacters managerCharactersModels,
    EngineComponentFixedUpdateTimeProvider timeProvider, IErrorHandler errorHandler, Container container)
    : ManagerCheckVisibleBase(managerCharactersModels, timeProvider, errorHandler, container)
{
    /// <summary>
    /// The length of the ray does not depend on the target: the second point gives only the
    /// direction.
    /// </summary>
    const float RAY_CAST_DISTANCE = 300;

    protected override int CharacterCheckPerFrame => 12;

    /// <summary>True if some character is met on the way, or beyond, before anything of the level.</summary>
    public bool CheckVisibleCharacterFromPosition(Vector3 from, Vector3 to)
    {
        // The buffer is shared, so only the first count entries belong to this cast and they have
        // to be read before anything else casts into it.
        var hits = Utils.RaycastHitBuffer;
        var count = world.Physics.CastRay(from, to - from, RAY_CAST_DISTANCE, Layers.Of(PhysicsLayers.ServerLevel, PhysicsLayers.ServerHitBoxes), hits);
        // Starting at infinity, the first hit always replaces it. With no hits at all the answer
        // stays false.
        var (nearest, isCharacter) = (float.PositiveInfinity, false);
        // Looks for the nearest hit without relying on their order. With the level at 12 and a hit
        // box at 9 the answer is true; with the hit box at 15 it is false. Only two layers are
        // cast against, so whatever is not level is a hit box.
        foreach (var hit in hits.AsSpan(0, count))
            if (hit.Distance < nearest)
                (nearest, isCharacter) = (hit.Distance, hit.Collider.Owner.Layer != PhysicsLayers.ServerLevel);
        return isCharacter;
    }

    /// <summary>The same towards the eyes of a character; false if there is none.</summary>
    public bool CheckVisibleCharacterFromPosition(ID characterId, Vector3 position) =>
        managerControllerCharacters.TryGetController(characterId, out var controller)
        && CheckVisibleCharacterFromPosition(position, ((ControllerCharacter)controller).CharacterSceneObjectsSettings.PivotShoot.Position);
}

/// <summary>The eyes of a bot.</summary>
public class ServerVisibilityCheckerProcessor : BaseVisibilityCheckerProcessor
{
    [Inject]
    readonly ManagerControllerCharacters _managerControllerCharacters = null!;

    protected override int LayerStatic => PhysicsLayers.ServerLevel;

    protected override int LayerHitBoxes => PhysicsLayers.ServerHitBoxes;

    /// <summary>
    /// Null when the character has no controller, for example after it was removed.
    /// </summary>
    protected override CharacterSettings? GetCharacterSceneSettings(ID characterId) =>
        _managerControllerCharacters.TryGetController(characterId, out var controller) ? ((ControllerCharacter)controller).CharacterSceneObjectsSettings : null;
}
