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

/// <summary>The shooter does not hit himself, and is not in his own way.</summary>
public class ProcessorCharacterIgnoreIDs : ICharacterSelectorProcessor
{
    public void Process(Span<RayObstacle> obstacles, in RaySelection selection)
    {
        foreach (ref var obstacle in obstacles)
            if (obstacle.Character?.ID == selection.IgnoreCharacter)
                (obstacle.Character, obstacle.IsIgnored) = (null, true);
    }
}

/// <summary>Spares the own team. Whoever is taken out counts as a wall from now on.</summary>
public class ProcessorCharacterIgnoreTeams : ICharacterSelectorProcessor
{
    public void Process(Span<RayObstacle> obstacles, in RaySelection selection)
    {
        foreach (ref var obstacle in obstacles)
            if (obstacle.Character?.Team.Value == selection.IgnoreTeam)
                obstacle.Character = null;
    }
}

/// <summary>Spares all who are in another state. Whoever is taken out counts as a wall from now on.</summary>
public class ProcessorCharacterState : ICharacterSelectorProcessor
{
    public StateCharacter characterState = StateCharacter.Live;

    public void Process(Span<RayObstacle> obstacles, in RaySelection selection)
    {
        foreach (ref var obstacle in obstacles)
            if (obstacle.Character?.State.Value != characterState)
                obstacle.Character = null;
    }
}

/// <summary>Spares everybody behind a wall.</summary>
public class ProcessorCharacterFirstWall : ICharacterSelectorProcessor
{
    public void Process(Span<RayObstacle> obstacles, in RaySelection selection)
    {
        var isBehindWall = false;
        foreach (ref var obstacle in obstacles)
        {
            if (obstacle.IsIgnored)
                continue;
            isBehindWall |= obstacle.Character is null;
            if (isBehindWall)
                obstacle.Character = null;
        }
    }
}

/// <summary>Spares everybody behind the first character in a state.</summary>
public class ProcessorFirstCharacter : ICharacterSelectorProcessor
{
    public StateCharacter state = StateCharacter.Live;

    public void Process(Span<RayObstacle> obstacles, in RaySelection selection)
    {
        var isBehind = false;
        foreach (ref var obstacle in obstacles)
        {
            if (isBehind)
                obstacle.Character = null;
            isBehind |= obstacle.Character?.State.Value == state;
        }
    }
}
