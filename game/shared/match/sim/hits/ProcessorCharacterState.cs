namespace Game.Match;

/// <summary>Excludes characters in another state. Later processors treat them as walls.</summary>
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
