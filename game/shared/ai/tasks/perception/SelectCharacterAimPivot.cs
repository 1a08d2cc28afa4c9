namespace Game.Match;

/// <summary>Picks one of the points of a character that the bot sees; fails if it sees none.</summary>
public sealed class SelectCharacterAimPivot(Parameter<ID> characterID, Parameter<Transform?> aimPivot) : AiAction
{
    protected override void Execute()
    {
        if (Agent.VisibilityChecker.VisibleCharacters.TryGetValue(characterID.Value, out var seen) && seen.VisiblePoints.Count > 0)
        {
            aimPivot.Value = PickRandom(seen.VisiblePoints);
            End(true);
        }
        else
            End(false);
    }
}
