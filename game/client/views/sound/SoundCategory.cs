namespace Game.Sound;

/// <summary>A group of sounds with a shared volume and a limit on simultaneous voices.</summary>
public class SoundCategory : Component
{
    public string CategoryName { get; set; } = "";

    /// <summary>Categories whose volume is multiplied by this one's.</summary>
    public IReadOnlyList<SoundCategory> SubCategories { get; set; } = [];

    public float Volume { get; set; } = 1;

    public int MaxSoundCount { get; set; } = 16;

    /// <summary>The volume including that of all parent categories.</summary>
    public float ResultVolume { get; set; }

    public int CurrentSoundsCount { get; set; }
}
