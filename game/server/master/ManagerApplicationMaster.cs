using App;
using App.Network.TCP;
using Engine;
using Game.Core;

namespace MasterServer;

/// <summary>The composition root of the master server.</summary>
public class ManagerApplicationMaster(World world) : ManagerApplicationServer(world)
{
    protected override void AddBindingsInContext()
    {
        base.AddBindingsInContext();
        Container.Single<LogicControllerApplicationMaster>().As<ILogicControllerApplication>().StartedByOwner();
        var config = ConfigHelper.Load<ConfigMaster>(ConfigPath, nameof(ConfigMaster));
        Container.Given(new NetConnectionInfo { ip = config.thisMachineIp, port = config.port });
        Container.Given(new INetServerFactory(_coroutineManager, _errorHandler, World).GetServer()).AsAll();
        Container.Single<ServerAssetStorage>().AsAll();
        Container.Single<ManagerLogicControllersContext>().As<IManagerLogicController>().StartedByOwner();
    }
}
