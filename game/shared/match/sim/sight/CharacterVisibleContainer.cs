namespace Game.Match;

/// <summary>A visible character and its visible points.</summary>
public class CharacterVisibleContainer
{
    public ModelCharacter CharacterModel { get; set; } = null!;

    public List<Transform> VisiblePoints { get; } = [];

    /// <summary>The points whose rays hit the head.</summary>
    public List<Transform> HeadVisiblePoints { get; } = [];

    public List<Transform> BodyVisiblePoints { get; } = [];
}
