using ApplicationSystems.DataModels;
using Client;
using Engine;
using EngineCore.CoroutineSystem;
using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>The client's side of a battle. It runs with the client's frames and fixed steps.</summary>
public class ManagerBattleClient(Container appContext, GameInfo gameInfo) : ManagerBattleBase(appContext)
{
    protected override void CustomInitialize()
    {
        Share<ManagerSystemEvents>();
        Share<IUDPClient>();
        Container.Single<ManagerClientShortDefinitionID>().AsInterfaces();
        Container.Single<ManagerContainerMetaCalculator>().AsAll();
        Container.Given(gameInfo);
        Container.Single<ManagerPlayerInput>().AsAll();
        Container.Single<ClientAggregatorManagersNetworkModels>().AsAll();
        var aggregator = Container.Resolve<ClientAggregatorManagersNetworkModels>();
        RegisterModelsManagers(aggregator);
        Container.Given<AggregatorManagersNetworkModels>(aggregator);
        Share<IAnalyticsManager>();
        Container.Single<ManagerClientRoles>().AsAll();
        Container.Single<ManagerInterpolation>().AsAll();
        Container.Single<ManagerMatchPlayerStateContainer>().AsAll();
        Container.Single<ManagerClientTimeSynchronization>().AsAll();
        Container.Single<ManagerHandlerMoveDirectionPlayerInput>().AsAll();
        Container.Single<ManagerClientServerTickUpdater>().AsAll();
        Container.Single<ManagerClientTicksServerOvertaking>().AsAll();
        Container.Resolve<ManagerMatchPlayerStateContainer>().SetPlayerID(AppContext.Resolve<IModelPlayerState>().PlayerState.playerId);
        Container.Single<ManagerPrediction>().AsAll();
        Container.Single<ManagerClientGameTicks>().AsAll();
        Container.Single<ClientLogicNetwork>().AsAll();
        Container.Single<ClientReceiverGlobalBattleData>().AsAll();
        RegisterExecutor();
    }

    /// <summary>Starts last, after everything that it drives.</summary>
    void RegisterExecutor()
    {
        var executor = new SystemExecutor(Container.Resolve<EngineComponentFixedUpdateTimeProvider>());
        executor.AddGroup(Container.Make<GroupClientUpdatePipeline>());
        Container.Given(executor).AsInterfaces();
    }
}
