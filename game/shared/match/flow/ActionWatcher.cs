/*
 * Base for objects that watch battle events: Init subscribes and registers processors, and Uninit
 * releases both, so a subclass should go through the two aggregators for whatever must end with
 * it.
 */
namespace Game.Match;

public abstract class ActionWatcher(ManagerNetworkModelGlobalGameData globalGameData, IProcessAggregator processAggregator)
{
    protected SubscribeAggregator SubscribeAggregator { get; } = new();

    protected IProcessAggregator ProcessAggregator { get; } = processAggregator;

    protected ManagerNetworkModelGlobalGameData GlobalGameData { get; } = globalGameData;

    protected GlobalBattleEvents BattleEvents => GlobalGameData.BattleEvents;

    public abstract void Init();

    public void Uninit()
    {
        SubscribeAggregator.Unsubscribe();
        ProcessAggregator.Uninit();
    }
}
