namespace Game.Match;

/// <summary>Something that a ray meets.</summary>
public struct RayObstacle
{
    /// <summary>Null for a wall, and for a character that has been taken out.</summary>
    public ModelCharacter? Character;

    public CharacterHitType HitType;

    /// <summary>It is not in the way at all.</summary>
    public bool IsIgnored;
}

/// <summary>A rule of a selector. Takes characters out of what is on the way of a ray, the nearest first.</summary>
public interface ICharacterSelectorProcessor
{
    void Process(Span<RayObstacle> obstacles, in RaySelection selection);
}
