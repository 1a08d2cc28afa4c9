namespace Game.Match;

/// <summary>The shooter does not hit himself, and is not in his own way.</summary>
public class ProcessorCharacterIgnoreIDs : ICharacterSelectorProcessor
{
    public void Process(Span<RayObstacle> obstacles, in RaySelection selection)
    {
        foreach (ref var obstacle in obstacles)
            if (obstacle.Character?.ID == selection.IgnoreCharacter)
            {
                obstacle.Character = null;
                obstacle.IsIgnored = true;
            }
    }
}
