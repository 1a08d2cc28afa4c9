/*
 * Scans the hits from the nearest and, from the first wall on, clears the character of each
 * obstacle that isn't ignored.
 */
namespace Game.Match;

/// <summary>Excludes characters behind the first wall.</summary>
public class ProcessorCharacterFirstWall : ICharacterSelectorProcessor
{
    public void Process(Span<RayObstacle> obstacles, in RaySelection selection)
    {
        var isBehindWall = false;
        foreach (ref var obstacle in obstacles)
        {
            if (obstacle.IsIgnored)
                continue;
            // A character that an earlier processor cleared without marking it ignored counts as a
            // wall here.
            isBehindWall |= obstacle.Character is null;
            if (isBehindWall)
                obstacle.Character = null;
        }
    }
}
