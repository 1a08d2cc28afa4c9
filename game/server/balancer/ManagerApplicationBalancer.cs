/*
 * Wires the balancer from its settings file: the connection limit goes to the server factory,
 * while the port travels in the connection info to the logic controller, which starts the server
 * with it.
 */
using App.Network.TCP;

namespace MasterServer;

/// <summary>The composition root of the balancer, which tells clients where their master is.</summary>
public class ManagerApplicationBalancer(World world) : ManagerApplicationServer(world)
{
    protected override void AddBindingsInContext()
    {
        // The base sets up the log files first, so they are registered before the settings are
        // loaded.
        base.AddBindingsInContext();
        var config = ConfigHelper.Load<ConfigBalancer>(ConfigPath, nameof(ConfigBalancer));
        Container.Given(new INetServerFactory(_coroutineManager, _errorHandler, World, config.maxLinksPerAddress).GetServer()).AsAll();
        Container.Single<ManagerGrandMasterConfig>().AsAll();
        Container.Given<IMasterConnectionInfo>(new MasterConnectionInfo(config.thisMachineIp, config.port));
        Container.Single<LogicControllerApplicationBalancer>().As<ILogicControllerApplication>().StartedByOwner();
    }
}
