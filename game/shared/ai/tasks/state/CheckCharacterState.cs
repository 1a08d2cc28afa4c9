namespace Game.Match;

/// <summary>Whether a character exists and is in one of the states; without a list, in any.</summary>
public sealed class CheckCharacterState(Parameter<ID> idCharacterTarget, Parameter<List<StateCharacter>?> characterStates) : AiCondition
{
    protected override bool Check() =>
        Agent.Resolve<ManagerNetworkModelsCharacters>().Models.TryGetValue(idCharacterTarget.Value, out var target)
        && (characterStates.Value?.Contains(target.State.Value) ?? true);
}
