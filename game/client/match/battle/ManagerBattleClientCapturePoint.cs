/*
 * Adds the capture point mode to the client battle. The views and the visualizer of the points are
 * bound before the match manager and so start earlier; the mode's two models managers are
 * registered after those of the base class.
 */
using Game.Views;

namespace Game.Match;

public class ManagerBattleClientCapturePoint(Container appContext, GameInfo gameInfo) : ManagerBattleClient(appContext, gameInfo)
{
    protected override void RegisterMatch()
    {
        Container.Single<ManagerViewCapturePoints>().AsAll();
        Container.Single<ManagerCapturePointsVisualizer>().AsAll();
        Container.Single<ManagerClientMatchCapturePoint>().AsAll();
    }

    protected override void RegisterModelsManagers(AggregatorManagersNetworkModels aggregator)
    {
        base.RegisterModelsManagers(aggregator);
        RegisterManagerModel<ManagerNetworkModelsCapturePoints>(aggregator);
        RegisterManagerModel<ManagerNetworkModelsMatchCapturePoint>(aggregator);
    }
}
