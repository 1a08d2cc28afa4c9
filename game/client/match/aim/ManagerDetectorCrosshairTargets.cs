/*
 * Casts a ray from the camera along the shooting direction and sorts the characters it meets into
 * two dictionaries, one for the crosshair and one for the wider aim zone. Execute does this on
 * every second call while Working is set, then derives ExistInAimZone from the second dictionary.
 * ManagerAutoShooting reads the first one, so this system has to run before it in a step.
 */
using Client.Views;
using Game.Views;

namespace Game.Match;

/// <summary>Finds the living characters, of any team, that are under the crosshair and not behind a wall.</summary>
public class ManagerDetectorCrosshairTargets(
    CameraController cameraController,
    ManagerViewCharacters managerCharacters,
    ManagerCrosshair managerCrosshair
) : ISystem
{
    const int UPDATE_SELECTED_TARGET_PERIOD = 2;
    const float RAYCAST_DISTANCE = 300;

    static readonly int _layerMask = Layers.Of(
        PhysicsLayers.Level,
        PhysicsLayers.ClientHitBoxes,
        PhysicsLayers.AutoShootingZones,
        PhysicsLayers.AimZones
    );

    /// <summary>
    /// Reused for each cast to avoid allocations. Only the first entries, as many as the cast
    /// returns, belong to the current cast.
    /// </summary>
    readonly RayHit[] _hits = new RayHit[100];
    int _frameCount;
    TeamNumber _team;

    public Dictionary<ID, ClientLogicControllerCharacterBattle> CharacterTargetsInCrosshair { get; } = [];

    /// <summary>The aim zone is wider than the body.</summary>
    public Dictionary<ID, ClientLogicControllerCharacterBattle> CharacterTargetsInAimZone { get; } = [];

    /// <summary>Whether a character of another team is among <see cref="CharacterTargetsInAimZone"/>.</summary>
    public NotifierProperty<bool> ExistInAimZone { get; } = new();

    /// <summary>Switching it forgets whoever was under the crosshair.</summary>
    public bool Working
    {
        get;
        set
        {
            field = value;
            CharacterTargetsInCrosshair.Clear();
            CharacterTargetsInAimZone.Clear();
            ExistInAimZone.Value = false;
        }
    }

    public void SetTeam(TeamNumber team) => _team = team;

    public void Execute()
    {
        // The counter advances only while Working is set, and detection runs when it was 0, 2, 4
        // and so on. On the calls between, the earlier results stay.
        if (!Working || _frameCount++ % UPDATE_SELECTED_TARGET_PERIOD != 0)
            return;
        Detect();
        ExistInAimZone.Value = HoldsOtherTeam(CharacterTargetsInAimZone, _team);
    }

    /// <summary>
    /// Needs a single character of another team; teammates do not count, and an empty dictionary
    /// gives false.
    /// </summary>
    internal static bool HoldsOtherTeam(Dictionary<ID, ClientLogicControllerCharacterBattle> targets, TeamNumber team)
    {
        foreach (var (_, target) in targets)
            if (target.Model.Team.Value != team)
                return true;
        return false;
    }

    void Detect()
    {
        CharacterTargetsInCrosshair.Clear();
        CharacterTargetsInAimZone.Clear();

        var eye = cameraController.Camera;
        var count = eye.World.Physics.CastRay(
            eye.Transform.Position,
            managerCrosshair.DirectionForShooting,
            RAYCAST_DISTANCE,
            _layerMask,
            _hits
        );
        var hits = _hits.AsSpan(0, count);
        // The loop stops at the first wall, so it needs the nearest hits first. With a zone at 10,
        // a wall at 12 and another zone at 15, only the first zone counts.
        hits.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        foreach (var hit in hits)
        {
            if (hit.Collider.Object.Layer == PhysicsLayers.Level)
                return;
            // One ray can pass several colliders of the same character, so TryAdd keeps a single
            // entry for each.
            foreach (var character in managerCharacters.ViewControllers)
            {
                if (!character.Model.IsAlive)
                    continue;
                // Head and arms can lean out of the zone.
                if (character.AutoShootingZones.Contains(hit.Collider) || character.CharSettings.HitBoxes.Contains(hit.Collider))
                    CharacterTargetsInCrosshair.TryAdd(character.ID, character);
                if (character.AimZones.Contains(hit.Collider))
                    CharacterTargetsInAimZone.TryAdd(character.ID, character);
            }
        }
    }
}
