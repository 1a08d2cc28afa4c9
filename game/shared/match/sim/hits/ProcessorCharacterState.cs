namespace Game.Match;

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
