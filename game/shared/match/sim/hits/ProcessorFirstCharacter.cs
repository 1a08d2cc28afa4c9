/*
 * Walks the hits from the nearest and, after the first character in the wanted state, clears the
 * character of each later hit.
 */
namespace Game.Match;

/// <summary>Excludes everybody behind the first character in a given state.</summary>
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
            // Updated after the check, so the first match itself stays. Further hit boxes of the
            // same character are cleared too.
            isBehind |= obstacle.Character?.State.Value == state;
        }
    }
}
