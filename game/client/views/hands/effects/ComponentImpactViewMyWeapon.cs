using Game.Views;

namespace Client.Views;

/// <summary>
/// Shows the impacts of the player's own shots at once, at the point under the crosshair. Tracers can't show them: they start at the
/// muzzle, beside the eye, and so end beside the crosshair or on the wall behind an enemy.
/// </summary>
public class ComponentImpactViewMyWeapon : AbstractComponentViewMyWeapon
{
    const float Reach = 300;

    static readonly int _layers = Layers.Of(PhysicsLayers.Level, PhysicsLayers.ClientHitBoxes);

    readonly RayHit[] _hits = new RayHit[32];

    [Inject]
    readonly CameraController _camera = null!;

    [Inject]
    readonly ManagerNetworkModelsCharacters _characters = null!;

    [Inject]
    readonly ManagerViewProjectiles _projectiles = null!;

    public ViewImpact OnWall { get; set; } = null!;

    public ViewImpact OnBody { get; set; } = null!;

    /// <summary>Takes the direction of the shot, with its spread.</summary>
    public void Show(Vector3 direction)
    {
        var eye = _camera.Camera.Transform.Position;
        var hits = _hits.AsSpan(0, World.Physics.CastRay(eye, direction, Reach, _layers, _hits, Triggers.Skip));
        var nearest = float.MaxValue;
        var isBody = false;
        foreach (var hit in hits)
        {
            if (hit.Distance >= nearest)
                continue;
            var character = _characters.FindOwner(hit.Collider);
            // Shots pass through the player's own side.
            if (character?.Team.Value == Hand.ViewModel.CurrentCharacter.Value.Team.Value)
                continue;
            nearest = hit.Distance;
            isBody = character is not null;
        }
        // A stale collider in the buffer would keep the whole level in memory.
        hits.Clear();
        if (nearest < float.MaxValue)
            _projectiles.CreateProjectile(isBody ? OnBody : OnWall, eye, eye + Vectors.Normalize(direction) * nearest);
    }
}
