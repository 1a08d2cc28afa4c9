using App;
using App.Network.TCP;
using Engine;
using Game.Core;

namespace MasterServer;

/// <summary>The composition root of the balancer, which tells clients where their master is.</summary>
public class ManagerApplicationBalancer(World world) : ManagerApplicationServer(world)
{
    const int Port = 6562;

    protected override void AddBindingsInContext()
    {
        base.AddBindingsInContext();
        Container.Given(new INetServerFactory(_coroutineManager, _errorHandler, World).GetServer()).AsAll();
        Container.Given(new NetConnectionInfo { ip = "127.0.0.1", port = Port });
        Container.Single<LogicControllerApplicationBalancer>().As<ILogicControllerApplication>().StartedByOwner();
    }
}
