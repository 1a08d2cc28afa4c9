namespace ApplicationSystems.DataModels;

/// <summary>Counts a day in the game, at most once in 24 hours.</summary>
[CommandName(WireNames.CmdClientEnterLobby)]
public class CmdClientEnterLobby(IUnixDateTime clock) : PlayerCommand<SharedArgsMessage>
{
    protected override SlExecutionResult Apply(IModelPlayerState context, SharedArgsMessage args)
    {
        var statistic = context.PlayerState.statistic;
        // The last visit lies in the future if the master's clock was ahead then.
        if (Math.Abs(clock.UtcNow - statistic.lastVisit) >= TimeSpan.SecondsPerDay)
        {
            statistic.daysInGame++;
            statistic.lastVisit = clock.UtcNow;
        }
        return Done();
    }
}
