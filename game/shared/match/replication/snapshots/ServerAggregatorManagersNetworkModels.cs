/*
 * Opens the protected Tick setter, so that ManagerServerGameTicks can stamp the state.
 */
namespace Game.Match;

public class ServerAggregatorManagersNetworkModels : AggregatorManagersNetworkModels
{
    public void SetTick(ushort tick) => Tick = tick;
}
