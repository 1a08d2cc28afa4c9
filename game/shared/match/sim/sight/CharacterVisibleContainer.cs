using Engine;

namespace Game.Match;

/// <summary>A character that somebody sees, and its points that he sees.</summary>
public class CharacterVisibleContainer
{
    public ModelCharacter CharacterModel { get; set; } = null!;

    public List<Transform> VisiblePoints { get; } = [];

    /// <summary>Those before which the head stands.</summary>
    public List<Transform> HeadVisiblePoints { get; } = [];

    public List<Transform> BodyVisiblePoints { get; } = [];
}
