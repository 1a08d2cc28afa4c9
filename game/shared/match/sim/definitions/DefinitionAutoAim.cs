namespace Game.Match;

/// <summary>Tunes the aim assistance. Distances are viewport units between the crosshair and the target.</summary>
public class DefinitionAutoAim : DefinitionBase
{
    public const string Id = "definition_autoAim";

    /// <summary>The camera is turned only while the target is nearer than this.</summary>
    public float ViewportDistanceAutoAimWorking = 4;

    /// <summary>The camera is turned only while the target is farther than this.</summary>
    public float ViewportDistanceStopAutoAim = 0.001f;

    /// <summary>The factor of <see cref="AimSpeed"/> over the distance, from 0 to 1.</summary>
    public Curve AimBehaviourForDistance = new();

    /// <summary>Degrees a second.</summary>
    public float AimSpeed = 100;
}
