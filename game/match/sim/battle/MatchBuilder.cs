/*
 * Chooses the server's battle manager by match type and defines the three that exist. Each extends
 * ManagerBattleServer by registering its mode's match controller in CustomInitialize and its model
 * managers in RegisterModelsManagers. Start then resolves that controller and starts the match, so
 * it can only run after CustomInitialize. A new mode needs a case in the switch and a class of
 * this shape.
 */
using Engine;
using Game.Core;

namespace Game.Match;

/// <summary>Knows which kind of battle a match is.</summary>
public static partial class MatchBuilder
{
    /// <summary>
    /// A type without a case throws here, before any manager is made.
    /// </summary>
    public static IBattleManager CreateServerBattleManager(Container appContainer, GameInfo gameInfo) => gameInfo.matchType switch
    {
        Constants.Matches.CAPTURE_POINT => new ManagerBattleServerCapturePoint(appContainer, gameInfo),
        Constants.Matches.TEAM_FIGHT => new ManagerBattleServerTeamFight(appContainer, gameInfo),
        Constants.Matches.ZOMBIE_ESCAPE => new ManagerBattleServerZombieEscape(appContainer, gameInfo),
        var other => throw new NotImplementedException($"{typeof(MatchBuilder).FullName}. Can not create server match by type: {other}"),
    };
}

public class ManagerBattleServerTeamFight(Container appContext, GameInfo gameInfo) : ManagerBattleServer(appContext, gameInfo)
{
    public override void Start() => Container.Resolve<ManagerControllerMatchTeamFight>().StartMatch();

    protected override void CustomInitialize()
    {
        // The base call comes first; without it, whatever ManagerBattleServer registers for its
        // heirs would be missing.
        base.CustomInitialize();
        // Start asks for this controller by its own class.
        Container.Single<ManagerControllerMatchTeamFight>().AsAll();
    }

    protected override void RegisterModelsManagers(AggregatorManagersNetworkModels aggregator)
    {
        base.RegisterModelsManagers(aggregator);
        RegisterManagerModel<ManagerNetworkModelsMatchTeamFight>(aggregator);
    }
}

public class ManagerBattleServerCapturePoint(Container appContext, GameInfo gameInfo) : ManagerBattleServer(appContext, gameInfo)
{
    public override void Start() => Container.Resolve<ManagerControllerMatchCapturePoint>().StartMatch();

    protected override void CustomInitialize()
    {
        base.CustomInitialize();
        Container.Single<ManagerControllerCapturePoints>().AsAll();
        Container.Single<ManagerControllerMatchCapturePoint>().AsAll();
    }

    protected override void RegisterModelsManagers(AggregatorManagersNetworkModels aggregator)
    {
        base.RegisterModelsManagers(aggregator);
        // This mode replicates two kinds of model: the points themselves and the match with the
        // health of both teams.
        RegisterManagerModel<ManagerNetworkModelsCapturePoints>(aggregator);
        RegisterManagerModel<ManagerNetworkModelsMatchCapturePoint>(aggregator);
    }
}

public class ManagerBattleServerZombieEscape(Container appContext, GameInfo gameInfo) : ManagerBattleServer(appContext, gameInfo)
{
    public override void Start() => Container.Resolve<ManagerControllerMatchZombieEscape>().StartMatch();

    protected override void CustomInitialize()
    {
        base.CustomInitialize();
        Container.Single<ManagerControllerMatchZombieEscape>().AsAll();
    }

    protected override void RegisterModelsManagers(AggregatorManagersNetworkModels aggregator)
    {
        base.RegisterModelsManagers(aggregator);
        RegisterManagerModel<ManagerNetworkModelsMatchZombieEscape>(aggregator);
    }

    /// <summary>
    /// Does not call the base, so the generator takes the place of the base's map initializer
    /// instead of joining it.
    /// </summary>
    protected override void BindServerMapInitializer() => Container.Single<ManagerServerZombieEscapeMapGenerator>().AsAll();

    /// <summary>
    /// Replaces the base's choice of spawn points in the same way.
    /// </summary>
    protected override void BindManagerSpawnPoint() => Container.Single<ManagerSpawnPointZombieEscape>().AsInterfaces();
}
