namespace Game.Match;

/// <summary>Whether the owner of some capture point stands to the bot in one of the relations. False in modes without points.</summary>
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
