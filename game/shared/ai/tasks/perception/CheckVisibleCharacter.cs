namespace Game.Match;

/// <summary>Whether the bot sees a certain point of a character.</summary>
public sealed class CheckVisibleCharacter(Parameter<ID> idCharacterTarget, Parameter<Transform?> checkPivot) : AiCondition
{
    protected override bool Check() =>
        checkPivot.Value is { } pivot
        && Agent.VisibilityChecker.VisibleCharacters.TryGetValue(idCharacterTarget.Value, out var seen)
        && seen.VisiblePoints.Contains(pivot);
}
