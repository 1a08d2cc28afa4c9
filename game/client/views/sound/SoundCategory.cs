using Engine;

namespace Game.Sound;

/// <summary>Sounds that share a volume, and how many of them are heard at once.</summary>
public class SoundCategory : Component
{
    public string CategoryName { get; set; } = "";

    /// <summary>Their volume is a part of this one's.</summary>
    public IReadOnlyList<SoundCategory> SubCategories { get; set; } = [];

    public float Volume { get; set; } = 1;

    public int MaxSoundCount { get; set; } = 16;

    /// <summary>With the volumes of the categories above.</summary>
    public float ResultVolume { get; set; }

    public int CurrentSoundsCount { get; set; }
}
