namespace Game.Sound;

/// <summary>Holds a sound group in a scene or on a template.</summary>
public class SoundGroupContainer : Component
{
    /// <summary>The context of all sounds that a battle registers.</summary>
    public const string GameContext = "contextGame";

    public SoundGroup Group { get; set; } = new();
}
