/*
 * Runs aim assistance as an endless coroutine, AimProcess, which StartAutoAim begins and
 * StopAutoAim ends. While the setting is on, SelectTarget picks an enemy on every second frame and
 * keeps it in _target, and TurnTowards rotates the camera on each frame. Initialize has to come
 * before StartAutoAim, since it loads the distances and speeds that TurnTowards reads.
 */
using Client;
using Client.Views;
using Game.Utilities;
using Game.Views;

namespace Game.Match;

/// <summary>Turns the camera a little in each frame towards the visible enemy who is nearest to the crosshair.</summary>
public class ManagerAutoAim(
    CameraController cameraController,
    ManagerCrosshair managerCrosshair,
    ManagerViewCharacters managerViewCharacters,
    ManagerCheckVisibleClient managerClientVisibility,
    ManagerSettings managerSettings,
    IDefinitionHolder definitionHolder,
    IProcessAggregator processAggregator
) : IInitializable, IDisposable
{
    const int RESELECT_TARGET_PERIOD = 2;

    DefinitionAutoAim _definition = null!;
    ICoroutineProcessor? _aimProcess;
    ClientLogicControllerCharacterBattle? _target;

    public void Initialize() => _definition = (DefinitionAutoAim)definitionHolder[DefinitionAutoAim.Id];

    public void Dispose() => processAggregator.Uninit();

    /// <summary>Helps this character against its enemies, until it is stopped or started for another one.</summary>
    public void StartAutoAim(ID characterId)
    {
        var character = managerViewCharacters.GetViewController(characterId).Model;
        // Ends the previous run first; otherwise two processes would turn the camera at once and
        // overwrite each other's _target.
        StopAutoAim();
        _aimProcess = processAggregator.RegisterIEnumerateProcessor(AimProcess(character));
    }

    public void StopAutoAim()
    {
        if (_aimProcess is not null)
            processAggregator.UnregisterIEnumerateProcessor(_aimProcess);
        _aimProcess = null;
    }

    /// <summary>Whether the point is in the picture.</summary>
    public bool InViewport(Transform transform) =>
        cameraController.Camera.ToViewport(transform.Position) is { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 };

    /// <summary>Whether the character's head or body is in the picture, even behind a wall.</summary>
    public bool InViewport(ModelCharacter model) =>
        managerViewCharacters.TryGetViewController(model.ID, out var character)
        && (InViewport(character.AutoAimHeadPivot) || InViewport(character.AutoAimBodyPivot));

    public static bool IsLive(ModelCharacter model) => model.IsAlive;

    IEnumerator AimProcess(ModelCharacter character)
    {
        for (var frame = 0; ; frame++)
        {
            // The setting is read on each frame, so the player can switch it during a battle
            // without a restart of the process.
            if (managerSettings.ControlSettings.AutoAim.Value)
            {
                if (frame % RESELECT_TARGET_PERIOD == 0)
                    SelectTarget(character.Team.Value);
                // The target may have died or lost its view since it was chosen, because a choice
                // made on frame 0 is still used on frame 1.
                if (_target.Exists() && IsLive(_target.Model))
                    TurnTowards(_target);
            }
            yield return null;
        }
    }

    void SelectTarget(TeamNumber team)
    {
        // Cleared first, so that the camera is released when no enemy qualifies any more.
        _target = null;
        var crosshair = managerCrosshair.ViewportCrosshairPosition2D;
        var nearest = float.PositiveInfinity;
        foreach (var (id, seen) in managerClientVisibility.AllCharacterVisibleChecker.VisibleCharacters)
        {
            var model = seen.CharacterModel;
            if (
                !IsLive(model)
                || Utils.Match.GetUnionType(team, model.Team.Value) != UnionType.Enemy
                || !managerViewCharacters.TryGetViewController(id, out var enemy)
            )
                continue;

            foreach (var point in seen.VisiblePoints)
            {
                var place = cameraController.Camera.ToViewport(point.Position);
                var distance = Vector2.DistanceSquared(place.AsVector2(), crosshair);
                // A point behind the camera can still project close to the crosshair, so a
                // negative Z rules it out. Squared distances are enough for comparing, and on a
                // tie the point found first stays.
                if (place.Z < 0 || distance >= nearest)
                    continue;
                nearest = distance;
                _target = enemy;
            }
        }
    }

    void TurnTowards(ClientLogicControllerCharacterBattle target)
    {
        var body = cameraController.Camera.ToViewport(target.AutoAimBodyPivot.Position).AsVector2();
        var head = cameraController.Camera.ToViewport(target.AutoAimHeadPivot.Position).AsVector2();
        var crosshair = managerCrosshair.ViewportCrosshairPosition2D;
        // Aims at the nearest place between body and head rather than at a fixed point. With the
        // body at (0.6, 0.4), the head at (0.6, 0.7) and the crosshair at (0.5, 0.5), that place
        // is (0.6, 0.5) and the way is (0.1, 0).
        var way = Utils.FindNearestPointOnLine(body, head, crosshair) - crosshair;
        var distance = way.Length();
        // Both limits are exclusive: closer in, the camera rests instead of trembling around the
        // target, and farther out the player gets no help. The negated form also returns when the
        // distance is not a number.
        if (!(distance > _definition.ViewportDistanceStopAutoAim && distance < _definition.ViewportDistanceAutoAimWorking))
            return;

        // The curve is read at the distance in viewport units, capped at 1. Multiplying by
        // DeltaTime below makes the turn independent of the frame rate.
        var speed = _definition.AimSpeed * _definition.AimBehaviourForDistance.At(Math.Min(distance, 1)) * cameraController.ZoomFactor;
        var turn = Vectors.Normalize(way) * speed * processAggregator.DeltaTime;
        cameraController.Rotate(turn.X, turn.Y);
    }
}
