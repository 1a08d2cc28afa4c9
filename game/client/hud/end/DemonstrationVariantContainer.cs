namespace Game.Match;

/// <summary>Where a character stands on the podium, and where it looks.</summary>
public record DemonstrationCharacterSettings(Transform Position, Transform LookAtPosition);

/// <summary>One podium with its cameras. Their paths run from position 1, far away, to 0.</summary>
public class DemonstrationVariantContainer
{
    const float FlightSeconds = 1.5f;

    /// <summary>Metres kept in view around each head, for one to four figures. They keep the like buttons above the next button.</summary>
    static readonly float[] _targetRadii = [2.6f, 1.8f, 1.1f, 0.12f];

    /// <summary>The stands of the first three places, then the one for the player's own character.</summary>
    public required IReadOnlyList<DemonstrationCharacterSettings> PlacesSettings { get; init; }

    public required VirtualCamera VCameraStep1 { get; init; }

    /// <summary>The close cameras: the first for one figure, the second for two, and so on.</summary>
    public required IReadOnlyList<VirtualCamera> VCamerasStep2 { get; init; }

    public required CameraTargetGroup TargetGroup { get; init; }

    public float DelayShowCharacterStatistic { get; init; } = 1.5f;
    public float DelayNextShowCharacterStatistic { get; init; } = 0.3f;

    public static Camera CreateCamera(World world)
    {
        var camera = world.Create("PodiumCamera").Add<Camera>();
        camera.Layers = ~Layers.Of(PhysicsLayers.HiddenBody, PhysicsLayers.Hands);
        camera.Object.Add<AudioListener>();
        camera.Object.Add<CameraBrain>().BlendSeconds = FlightSeconds;
        return camera;
    }

    /// <summary>Tells the close cameras what to keep in view.</summary>
    public void Frame(IReadOnlyCollection<Transform> heads)
    {
        TargetGroup.Targets.Clear();
        TargetGroup.Targets.AddRange(heads.Select(head => (head, 1f, _targetRadii[heads.Count - 1])));
    }

    /// <summary>
    /// The first camera gives way at once, while it stands still: a blend starts at rest, so in mid-flight it would stop the picture. All
    /// paths begin at the same place.
    /// </summary>
    public IEnumerator MoveCamera(int figures, IProcessAggregator time)
    {
        Show(VCameraStep1, 1);
        var close = VCamerasStep2[Math.Clamp(figures, 1, VCamerasStep2.Count) - 1];
        for (var left = 1f; left > 0; )
        {
            yield return null;
            left = MathF.Max(0, left - time.DeltaTime / FlightSeconds);
            Show(close, left * left);
        }
    }

    void Show(VirtualCamera live, float pathPosition)
    {
        live.Object.Get<CameraDolly>()!.PathPosition = pathPosition;
        foreach (var camera in VCamerasStep2.Append(VCameraStep1))
            camera.Priority = camera == live ? 1 : 0;
    }
}
