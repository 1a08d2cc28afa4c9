namespace Game.Match;

/// <summary>How the camera shakes when the player is hit, and what he hears.</summary>
public class SelfHitVisualizerConfig
{
    public const string Path = "SlfHitVisualizerConfig";

    /// <summary>The fraction of the maximum health that a hit must exceed to shake the camera.</summary>
    public float MinPercentHpChangeForVisualizeDamage { get; init; } = 0.05f;

    /// <summary>The fraction at which the shake has its full strength.</summary>
    public float MaxPercentHpChangeForVisualizeDamage { get; init; } = 0.5f;

    public float Duration { get; init; } = 0.25f;
    public float StrengthMin { get; init; } = 0.5f;
    public float StrengthMax { get; init; } = 2.5f;
    public int Vibrato { get; init; } = 24;
    public float Randomness { get; init; } = 90;
    public bool FadeOut { get; init; } = true;
    public IReadOnlyList<string> HitSounds { get; init; } = ["hit1", "hit2", "hit3"];
    public string DeathSound { get; init; } = "death";
}
