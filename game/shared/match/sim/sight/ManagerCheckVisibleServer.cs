using System.Numerics;
using ApplicationSystems;
using Core.ErrorHandling;
using Engine;
using EngineCore.CoroutineSystem;

namespace Game.Match;

/// <summary>What bots see.</summary>
public class ManagerCheckVisibleServer(
    ManagerControllerCharacters managerControllerCharacters,
    World world,
    ManagerNetworkModelsCharacters managerCharactersModels,
    EngineComponentFixedUpdateTimeProvider timeProvider,
    IErrorHandler errorHandler,
    Container container
) : ManagerCheckVisibleBase(managerCharactersModels, timeProvider, errorHandler, container)
{
    readonly RayHit[] _rayHits = new RayHit[100];
    const float RAY_CAST_DISTANCE = 300;

    protected override int CharacterCheckPerFrame => 12;

    /// <summary>True if some character is met on the way, or beyond, before anything of the level.</summary>
    public bool CheckVisibleCharacterFromPosition(Vector3 from, Vector3 to)
    {
        var hits = _rayHits;
        var count = world.Physics.CastRay(
            from,
            to - from,
            RAY_CAST_DISTANCE,
            Layers.Of(PhysicsLayers.ServerLevel, PhysicsLayers.ServerHitBoxes),
            hits
        );
        var nearest = float.PositiveInfinity;
        var isCharacter = false;
        foreach (var hit in hits.AsSpan(0, count))
            if (hit.Distance < nearest)
            {
                nearest = hit.Distance;
                isCharacter = hit.Collider.Owner.Layer != PhysicsLayers.ServerLevel;
            }
        return isCharacter;
    }

    /// <summary>The same towards the eyes of a character; false if there is none.</summary>
    public bool CheckVisibleCharacterFromPosition(ID characterId, Vector3 position) =>
        managerControllerCharacters.TryGetController(characterId, out var controller)
        && CheckVisibleCharacterFromPosition(position, controller.CharacterSceneObjectsSettings.PivotShoot.Position);
}
