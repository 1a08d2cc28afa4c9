using Game.Sound;

namespace Game.Match;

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
