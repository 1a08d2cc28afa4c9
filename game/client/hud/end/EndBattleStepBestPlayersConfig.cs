using Game.Sound;

namespace Game.Match;

/// <summary>The sounds of growing like combos.</summary>
public class EndBattleStepBestPlayersConfig(SoundGroup sounds)
{
    public const string Path = "EndBattle/EndBattleStepBestPlayersConfig";

    public SoundGroup Sounds => sounds;
    public int MaxComboCounter { get; init; } = 3;

    /// <summary>Sound names by combo index.</summary>
    public Dictionary<int, string> Settings { get; init; } =
        new()
        {
            [1] = "combo2",
            [2] = "combo3",
            [3] = "combo4",
        };
}
