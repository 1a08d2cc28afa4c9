/*
 * Maps a match type to the client manager that runs it, and defines those managers.
 * CreateClientBattleManager switches on gameInfo.matchType and hands the container and game info
 * to the chosen subclass of ManagerBattleClient. The subclasses differ through overridden hooks:
 * each calls the base registration, then adds the network model managers of its own mode to the
 * same aggregator.
 */
using Engine;
using Game.Core;

namespace Game.Match;

public static partial class MatchBuilder
{
    /// <summary>
    /// A match type without an arm here throws NotImplementedException, so a new mode needs both a
    /// manager subclass and an arm.
    /// </summary>
    public static ManagerBattleClient CreateClientBattleManager(Container appContainer, GameInfo gameInfo) => gameInfo.matchType switch
    {
        Constants.Matches.CAPTURE_POINT => new ManagerBattleClientCapturePoint(appContainer, gameInfo),
        Constants.Matches.TEAM_FIGHT => new ManagerBattleClientTeamFight(appContainer, gameInfo),
        Constants.Matches.ZOMBIE_ESCAPE => new ManagerBattleClientZombieEscape(appContainer, gameInfo),
        var other => throw new NotImplementedException($"{typeof(MatchBuilder).FullName}. Can not create client match by type: {other}"),
    };
}

public class ManagerBattleClientTeamFight(Container appContext, GameInfo gameInfo) : ManagerBattleClient(appContext, gameInfo)
{
    protected override void RegisterModelsManagers(AggregatorManagersNetworkModels aggregator)
    {
        base.RegisterModelsManagers(aggregator);
        RegisterManagerModel<ManagerNetworkModelsMatchTeamFight>(aggregator);
    }
}

public class ManagerBattleClientCapturePoint(Container appContext, GameInfo gameInfo) : ManagerBattleClient(appContext, gameInfo)
{
    protected override void RegisterModelsManagers(AggregatorManagersNetworkModels aggregator)
    {
        base.RegisterModelsManagers(aggregator);
        RegisterManagerModel<ManagerNetworkModelsCapturePoints>(aggregator);
        RegisterManagerModel<ManagerNetworkModelsMatchCapturePoint>(aggregator);
    }
}

public class ManagerBattleClientZombieEscape(Container appContext, GameInfo gameInfo) : ManagerBattleClient(appContext, gameInfo)
{
    protected override void CustomInitialize()
    {
        // Zombie escape builds its level from the mapSeed in gameInfo's custom parameters, so this
        // mode also registers the generator, ahead of the base initialization.
        Container.Single<ManagerClientZombieEscapeMapGenerator>().AsAll();
        base.CustomInitialize();
    }

    protected override void RegisterModelsManagers(AggregatorManagersNetworkModels aggregator)
    {
        base.RegisterModelsManagers(aggregator);
        RegisterManagerModel<ManagerNetworkModelsMatchZombieEscape>(aggregator);
    }
}
