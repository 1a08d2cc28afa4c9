using Core.EventSystem;

namespace Game.Match;

/// <summary>Counts the steps of a battle and stamps its live state with the count.</summary>
public class ManagerServerGameTicks(ServerAggregatorManagersNetworkModels aggregatorManagersNetworkModels)
{
    readonly GameEventSimpleArg<ushort> _args = new(0);

    public GameEvent<GameEventSimpleArg<ushort>> OnTick { get; } = new();

    public ushort Tick => _args.value;

    /// <summary>The last thing of a step.</summary>
    public void Execute()
    {
        _args.value++;
        OnTick.Dispatch(this, _args);
        aggregatorManagersNetworkModels.SetTick(Tick);
    }
}
