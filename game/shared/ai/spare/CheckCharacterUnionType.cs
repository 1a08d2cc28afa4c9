namespace Game.Match;

/// <summary>Whether a character exists and has one of the relations to the bot. Without a list, any relation will do.</summary>
public sealed class CheckCharacterUnionType(Parameter<ID> idCharacterTarget, Parameter<List<UnionType>?> unionTypes) : AiCondition
{
    protected override bool Check() =>
        Agent.Resolve<ManagerNetworkModelsCharacters>().Models.TryGetValue(idCharacterTarget.Value, out var target)
        && (unionTypes.Value?.Contains(Agent.RelationTo(target.Team.Value)) ?? true);
}
