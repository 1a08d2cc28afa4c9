using Client.Views;
using Game.Utilities;

namespace Game.Components;

/// <summary>A circle on the ground around a grenade, in the colour of the side that threw it.</summary>
public class ClientComponentCircleMarker : AbstractUniversalComponent
{
    [Inject]
    readonly ClientViewConfig _viewConfig = null!;

    readonly RayHit[] _hits = new RayHit[8];
    Material _currentMaterial = null!;

    public Material SourceMaterial { get; set; } = null!;

    /// <summary>The size of the circle over the distance from the camera.</summary>
    public Curve CameraDistanceBehaviour { get; set; } = new();

    public SceneObject MarkerRoot { get; set; } = null!;

    public Renderer Renderer { get; set; } = null!;

    /// <summary>Each marker has a material of its own, since each has its own colour and size.</summary>
    public override void Init(UniversalComponentContainer container)
    {
        _currentMaterial = SourceMaterial.Copy();
        Renderer.Material = _currentMaterial;
    }

    public void SetCameraDistance(float distance) => _currentMaterial.Set("_Size", CameraDistanceBehaviour.At(distance));

    public void ChangeActiveMarker(bool isActive) => MarkerRoot.Active = isActive;

    public void SetColor(bool myTeam) => _currentMaterial.Color = _viewConfig.GetTeamColor(myTeam ? UnionType.Union : UnionType.Enemy);

    /// <summary>The circle stays on the ground below a grenade that flies.</summary>
    protected override void Late()
    {
        if (!MarkerRoot.Active)
            return;
        var from = Transform.Position;
        var count = World.Physics.CastRay(from, -Vector3.UnitY, 30, Layers.Of(PhysicsLayers.Level), _hits, Triggers.Skip);
        var nearest = Utils.GetIndexNearHit(from, _hits.AsSpan(0, count));
        MarkerRoot.Transform.Position = nearest < 0 ? from : _hits[nearest].Point + Vector3.UnitY * 0.06f;
    }
}
