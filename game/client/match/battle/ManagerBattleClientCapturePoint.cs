using Engine;

namespace Game.Match;

public class ManagerBattleClientCapturePoint(Container appContext, GameInfo gameInfo) : ManagerBattleClient(appContext, gameInfo)
{
    protected override void RegisterModelsManagers(AggregatorManagersNetworkModels aggregator)
    {
        base.RegisterModelsManagers(aggregator);
        RegisterManagerModel<ManagerNetworkModelsCapturePoints>(aggregator);
        RegisterManagerModel<ManagerNetworkModelsMatchCapturePoint>(aggregator);
    }
}
