using Game.Utilities;

namespace Client.Views;

/// <summary>A capture point: a ring in the colour of its owner's side, with a light that runs around it.</summary>
public class ClientControllerCapturePoint : ClientControllerDef<ModelCapturePoint, DefinitionCapturePoint>
{
    [Inject]
    readonly ClientViewConfig _viewConfig = null!;

    TeamNumber _myTeam;

    public TrailRenderer TrailRenderer { get; set; } = null!;

    public Transform Rotator { get; set; } = null!;

    /// <summary>Degrees a second.</summary>
    public float RotationSpeed { get; set; } = 120;

    /// <summary>The marking on the ground, 1 m in radius before it is scaled.</summary>
    public Transform Ring { get; set; } = null!;

    /// <summary>Where the HUD shows the point's marker.</summary>
    public Transform Pivot2DUI { get; set; } = null!;

    public void SetMyTeam(TeamNumber team)
    {
        _myTeam = team;
        UpdateViewState();
    }

    protected override void CustomInit()
    {
        Paint(UnionType.Neutral);
        SubscribeAggregator.Follow(Model.TeamOwner, _ => UpdateViewState());
        // Whoever joins during a capture that fails would never see the owner's colour otherwise.
        SubscribeAggregator.ListenEvent(Model.State, (_, _) => UpdateViewState());
        Owner.Set(Definition.Place!.Position, Definition.Place.Rotation);
        Transform.Set(Owner.Position, Owner.Rotation);
        var radius = Definition.captureSelector.radius;
        Ring.LocalScale = new(radius, 1, radius);
        TrailRenderer.Transform.LocalPosition = new(radius, 0, 0);
        TrailRenderer.IsEnabled = true;
        ProcessAggregator.RegisterIEnumerateProcessor(
            Routines.EveryFrame(() => Rotator.Turn(Vector3.UnitY, RotationSpeed * World.FrameTime))
        );
    }

    protected override void CustomUninit() => TrailRenderer.IsEnabled = false;

    /// <summary>The colour does not change while a capture is under way.</summary>
    void UpdateViewState()
    {
        if (Model.State.Value == StateCapturePoint.Captured)
            Paint(Utils.Match.GetUnionType(_myTeam, Model.TeamOwner.Value));
    }

    void Paint(UnionType union)
    {
        var color = _viewConfig.GetTeamColor(union);
        TrailRenderer.Colors = new(color, color.Fade(0));
        Object.Paint("team", color, glow: 0.6f);
    }
}
