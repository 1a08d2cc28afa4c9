namespace Game.Match;

/// <summary>Excludes the shooter's team. Later processors treat the excluded characters as walls.</summary>
public class ProcessorCharacterIgnoreTeams : ICharacterSelectorProcessor
{
    public void Process(Span<RayObstacle> obstacles, in RaySelection selection)
    {
        foreach (ref var obstacle in obstacles)
            if (obstacle.Character?.Team.Value == selection.IgnoreTeam)
                obstacle.Character = null;
    }
}
