namespace Game.Match;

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
