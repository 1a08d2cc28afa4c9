namespace Game.Match;

/// <summary>Counts the battle's steps and stamps the live snapshot with the tick.</summary>
public class ManagerServerGameTicks(ServerAggregatorManagersNetworkModels aggregatorManagersNetworkModels)
{
    readonly GameEventSimpleArg<ushort> _args = new(0);

    public GameEvent<GameEventSimpleArg<ushort>> OnTick { get; } = new();

    public ushort Tick => _args.value;

    /// <summary>Advances the tick. It runs last in a step.</summary>
    public void Execute()
    {
        _args.value++;
        OnTick.Dispatch(this, _args);
        aggregatorManagersNetworkModels.SetTick(Tick);
    }
}
