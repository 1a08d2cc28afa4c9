namespace ApplicationSystems.DataModels;

/// <summary>Tells the master's reward-tile service which tile was chosen. The master does not accept it from clients.</summary>
[CommandName(WireNames.CmdOpenRewardTileIntent)]
public class CmdOpenRewardTileIntent(Container container) : PlayerCommand<SharedArgsSimpleInt>
{
    protected override SlExecutionResult Apply(IModelPlayerState context, SharedArgsSimpleInt args) =>
        Guarded(() =>
        {
            container.TryResolve<IManagerServerRewardTiles>()?.OpenRewardTile(context.PlayerState.playerId, args.value);
            return Done();
        });
}
