namespace Game.Match;

/// <summary>Gives a target's position if it is too far for the weapon in hand and can be reached; fails otherwise.</summary>
public sealed class SelectChasePosition(Parameter<ID> idCharacterTarget, Parameter<Vector3> movePosition, float preferredDistance)
    : AiAction
{
    const float UsefulPartOfRange = 0.7f;

    readonly NavPath _path = new();

    protected override void Execute()
    {
        var range = Math.Min(preferredDistance, (Bot.CurrentActiveWeapon?.Definition.Selector.maxDistance ?? 0) * UsefulPartOfRange);
        if (
            Agent.Resolve<ManagerNetworkModelsCharacters>().Models.TryGetValue(idCharacterTarget.Value, out var target)
            && Vector3.Distance(target.Position.Value, Agent.Position) > range
            && Navigation.FindPath(Agent.Position, target.Position.Value, _path)
        )
        {
            movePosition.Value = _path.Corners[^1];
            End(true);
        }
        else
            End(false);
    }
}
