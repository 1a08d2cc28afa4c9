namespace Game.Match;

/// <summary>
/// Whether any capture point belongs to a team that has one of the relations to the bot's. False in modes without points.
/// </summary>
public sealed class CheckExistCapturePointTarget(List<UnionType> unionTypes) : AiCondition
{
    protected override bool Check()
    {
        if (Agent.ContainerBattle.TryResolve<ManagerNetworkModelsCapturePoints>() is not { } points)
            return false;
        foreach (var (_, point) in points.Models)
            if (unionTypes.Contains(Agent.RelationTo(point.TeamOwner.Value)))
                return true;
        return false;
    }
}
