using ApplicationSystems;
using Engine;

namespace Game.Match;

/// <summary>Whether a character exists and stands to the bot in one of the relations; without a list, in any.</summary>
public sealed class CheckCharacterUnionType(Parameter<ID> idCharacterTarget, Parameter<List<UnionType>?> unionTypes) : AiCondition
{
    protected override bool Check() =>
        Agent.Resolve<ManagerNetworkModelsCharacters>().Models.TryGetValue(idCharacterTarget.Value, out var target)
        && (unionTypes.Value?.Contains(Agent.RelationTo(target.Team.Value)) ?? true);
}
