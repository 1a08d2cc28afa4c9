using Game.Sound;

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

/// <summary>The announcer's sounds for kills, first blood and kill combos.</summary>
public class AudioVisualizerKillComboConfig(SoundGroup sounds)
{
    public const string Path = "Sound/KillComboSoundSettings";

    public SoundGroup Sounds => sounds;
    public string FirstBloodSound { get; init; } = "firstBlood";
    public string MaxKillComboSound { get; init; } = "combo5";
    public int MaxKillComboCounter { get; init; } = 5;

    /// <summary>Sound names by kill count.</summary>
    public Dictionary<int, string> Settings { get; init; } =
        new()
        {
            [1] = "kill",
            [2] = "combo2",
            [3] = "combo3",
            [4] = "combo4",
        };
}
