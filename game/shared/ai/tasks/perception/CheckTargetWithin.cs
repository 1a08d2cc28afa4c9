namespace Game.Match;

/// <summary>Whether a character exists and is nearer to the bot than a distance.</summary>
public sealed class CheckTargetWithin(Parameter<ID> idCharacterTarget, float distance) : AiCondition
{
    protected override bool Check() =>
        Agent.Resolve<ManagerNetworkModelsCharacters>().Models.TryGetValue(idCharacterTarget.Value, out var target)
        && Vector3.Distance(target.Position.Value, Agent.Position) < distance;
}
