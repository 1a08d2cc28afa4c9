/*
 * Fills a battle's container with what a player needs to connect, keep time, predict, interpolate
 * and send input. Three services are shared from the application's container, and the rest are
 * bound here for this battle alone. The match type in the game info decides which match models are
 * registered. HeadlessClient calls Initialize, resolves the managers it uses and then starts
 * ClientLogicNetwork.
 */
using EngineCore.CoroutineSystem;
using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>A client's side of a battle with nothing but the connection, the clock and the replicated state.</summary>
public sealed class HeadlessBattle(Container appContext, GameInfo gameInfo) : ManagerBattleBase(appContext)
{
    protected override void CustomInitialize()
    {
        if (gameInfo.matchType == Constants.Matches.ZOMBIE_ESCAPE)
            Container.Single<ManagerClientZombieEscapeMapGenerator>().AsAll();
        Share<ManagerSystemEvents>();
        Share<IUDPClient>();
        Share<IAnalyticsManager>();
        Container.Given(gameInfo);
        Container.Single<ManagerClientShortDefinitionID>().AsInterfaces();
        Container.Single<ManagerPlayerInput>().AsAll();
        Container.Single<ClientAggregatorManagersNetworkModels>().As<AggregatorManagersNetworkModels>().AsAll();
        // Needs the binding just above, which also exposes the client's aggregator under its base
        // type. The call lands in the override below, which adds the models of this match type.
        RegisterModelsManagers(Container.Resolve<AggregatorManagersNetworkModels>());
        Container.Single<ManagerClientRoles>().AsAll();
        Container.Single<ManagerInterpolation>().AsAll();
        Container.Single<ManagerMatchPlayerStateContainer>().AsAll();
        Container.Single<ManagerClientTimeSynchronization>().AsAll();
        Container.Single<ManagerHandlerMoveDirectionPlayerInput>().AsAll();
        Container.Single<ManagerClientServerTickUpdater>().AsAll();
        Container.Single<ManagerClientTicksServerOvertaking>().AsAll();
        Container.Single<ManagerPrediction>().AsAll();
        Container.Single<ManagerClientGameTicks>().AsAll();
        Container.Single<ClientLogicNetwork>().AsAll();
        Container.Single<ClientReceiverGlobalBattleData>().AsAll();
        // The ID comes from the player state that HeadlessApplication was built with, so each
        // player in a shared world keeps his own.
        Container.Resolve<ManagerMatchPlayerStateContainer>().SetPlayerID(AppContext.Resolve<IModelPlayerState>().PlayerState.playerId);

        // HeadlessClient later resolves this executor and adds itself behind these two systems.
        var executor = new SystemExecutor(Container.Resolve<EngineComponentFixedUpdateTimeProvider>());
        executor.AddSystem(Container.Resolve<ManagerClientTicksServerOvertaking>());
        executor.AddSystem(Container.Resolve<ManagerPlayerInput>());
        Container.Given(executor).AsInterfaces();
    }

    protected override void RegisterModelsManagers(AggregatorManagersNetworkModels aggregator)
    {
        base.RegisterModelsManagers(aggregator);
        switch (gameInfo.matchType)
        {
            case Constants.Matches.CAPTURE_POINT:
                RegisterManagerModel<ManagerNetworkModelsCapturePoints>(aggregator);
                RegisterManagerModel<ManagerNetworkModelsMatchCapturePoint>(aggregator);
                break;
            case Constants.Matches.TEAM_FIGHT:
                RegisterManagerModel<ManagerNetworkModelsMatchTeamFight>(aggregator);
                break;
            // Takes ZOMBIE_ESCAPE and also any type without a case above, so a new match type with
            // models of its own needs its own case.
            default:
                RegisterManagerModel<ManagerNetworkModelsMatchZombieEscape>(aggregator);
                break;
        }
    }
}
