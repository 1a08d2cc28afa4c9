namespace Game.Match;

/// <summary>What the levels of zombie escape are made of: templates that have a <see cref="MapPart"/> on their root.</summary>
public class ZombieEscapeMapConfig
{
    public List<string> StartMapPart = [];

    public List<string> MapParts = [];

    public List<string> EndMapPart = [];

    /// <summary>Metres after which the end follows.</summary>
    public int MaxLevelLength = 1000;
}
