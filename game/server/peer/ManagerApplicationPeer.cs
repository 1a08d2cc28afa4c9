using App;
using Engine;

namespace MasterServer;

/// <summary>The composition root of a game server.</summary>
public class ManagerApplicationPeer(World world) : ManagerApplicationServer(world)
{
    protected override void AddBindingsInContext()
    {
        base.AddBindingsInContext();
        Container.Single<LogicControllerApplicationPeer>().As<ILogicControllerApplication>().StartedByOwner();
        Container.Given(ConfigHelper.Load<ConfigPeer>(ConfigPath, nameof(ConfigPeer)));
    }
}
