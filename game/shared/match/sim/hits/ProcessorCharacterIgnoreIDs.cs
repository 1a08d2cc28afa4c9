/*
 * Clears the hits on the shooter's own hit boxes and marks them as not blocking.
 */
namespace Game.Match;

/// <summary>Makes the ray ignore the shooter.</summary>
public class ProcessorCharacterIgnoreIDs : ICharacterSelectorProcessor
{
    public void Process(Span<RayObstacle> obstacles, in RaySelection selection)
    {
        foreach (ref var obstacle in obstacles)
            if (obstacle.Character?.ID == selection.IgnoreCharacter)
            {
                obstacle.Character = null;
                // Without this mark, the cleared hit would look like a wall and stop the shot.
                obstacle.IsIgnored = true;
            }
    }
}
