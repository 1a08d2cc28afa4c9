namespace Game.Match;

/// <summary>A wall or character that a ray hit.</summary>
public struct RayObstacle
{
    /// <summary>Null for a wall, and for a character that a processor has excluded.</summary>
    public ModelCharacter? Character;

    public CharacterHitType HitType;

    /// <summary>True if the obstacle does not block the ray.</summary>
    public bool IsIgnored;
}

/// <summary>A filter that excludes characters from a ray's hits, which are sorted nearest first.</summary>
public interface ICharacterSelectorProcessor
{
    void Process(Span<RayObstacle> obstacles, in RaySelection selection);
}
