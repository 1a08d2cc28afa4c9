/*
 * Adds the capture-point rules, their replicated models and a tactics centre to the common server
 * battle. The base CustomInitialize calls the overridden hooks itself, so the models are
 * registered before the controllers are bound here.
 */
namespace Game.Match;

public class ManagerBattleServerCapturePoint(Container appContext, GameInfo gameInfo) : ManagerBattleServer(appContext, gameInfo)
{
    /// <summary>
    /// Resolves a controller that CustomInitialize binds, so initialisation must come first.
    /// </summary>
    public override void Start() => Container.Resolve<ManagerControllerMatchCapturePoint>().StartMatch();

    protected override void CustomInitialize()
    {
        base.CustomInitialize();
        Container.Single<ManagerControllerCapturePoints>().AsAll();
        Container.Single<ManagerControllerMatchCapturePoint>().AsAll();
    }

    protected override void BindTacticsCenter() => Container.Single<ManagerCapturePointTacticsCenter>().AsInterfaces();

    protected override void RegisterModelsManagers(AggregatorManagersNetworkModels aggregator)
    {
        base.RegisterModelsManagers(aggregator);
        RegisterManagerModel<ManagerNetworkModelsCapturePoints>(aggregator);
        RegisterManagerModel<ManagerNetworkModelsMatchCapturePoint>(aggregator);
    }
}
