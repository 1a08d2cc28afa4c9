/*
 * From Initialize until Dispose, passes OnMatchCompleted of the global battle events on to
 * ManagerNetworkModelsWeapons.MatchCompleted, and the aggregator drops that subscription on
 * disposal.
 */
namespace Client.Views;

/// <summary>Stops all fire when the match is over.</summary>
public class ManagerClientWeapons(ManagerNetworkModelGlobalGameData globalGameData, ManagerNetworkModelsWeapons managerWeaponModels)
    : IInitializable,
        IDisposable
{
    readonly SubscribeAggregator _subscribeAggregator = new();

    public void Initialize() =>
        _subscribeAggregator.ListenEvent(globalGameData.BattleEvents.OnMatchCompleted, (_, _) => managerWeaponModels.MatchCompleted());

    public void Dispose() => _subscribeAggregator.Unsubscribe();
}
