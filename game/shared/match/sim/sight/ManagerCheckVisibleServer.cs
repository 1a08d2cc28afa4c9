/*
 * Sets the pace of the inherited observer passes on the server and adds single ray checks that
 * answer at once. The single checks neither read nor change the observers' results, so they need
 * no registered processor.
 */
using Core.ErrorHandling;

namespace Game.Match;

/// <summary>The server's visibility checks, used by bots.</summary>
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

    /// <summary>
    /// The base class counts on across observers: with two observers and 18 characters, the first
    /// pass pauses after checks 12, 24 and 36.
    /// </summary>
    protected override int CharacterCheckPerFrame => 12;

    /// <summary>True if the ray hits a character before any level geometry.</summary>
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
        // The nearest hit is searched for, so the order of the hits does not matter. A wall at 5
        // and a character at 8 give false, the reverse gives true, and no hit gives false.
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

    /// <summary>The same check towards a character's shoot pivot; false if there is no such character.</summary>
    public bool CheckVisibleCharacterFromPosition(ID characterId, Vector3 position) =>
        managerControllerCharacters.TryGetController(characterId, out var controller)
        && CheckVisibleCharacterFromPosition(position, controller.CharacterSceneObjectsSettings.PivotShoot.Position);
}
