using App.Network.TCP;
using Game.Battle.Net;
using NotEngineApplication.Network.UDP;

namespace MasterServer;

/// <summary>The composition root of a game server.</summary>
public class ManagerApplicationPeer(World world) : ManagerApplicationServer(world)
{
    // All that a player sends fits into single datagrams, so only strangers come near these limits.
    const int MaxHeldBytes = 64 * 1024;
    const int MaxHeldBytesOfAll = 4 * 1024 * 1024;

    // Ten players behind one address need no more, even if each has lost a connection that has not timed out yet.
    const int MaxConnectionsPerAddress = 32;

    protected override void AddBindingsInContext()
    {
        base.AddBindingsInContext();
        Container.Single<LogicControllerApplicationPeer>().As<ILogicControllerApplication>().AsSelf().StartedByOwner();
        Container.Single<PidManager>().AsSelf();
        var config = ConfigHelper.Load<ConfigPeer>(ConfigPath, nameof(ConfigPeer));
        Container.Given(config);
        Container.Given(new ConsoleAccess(config.consoleAddresses));
        Container.Single<ModelPeer>().AsAll();

        var transport = World.Create("Network");
        transport.Keep();
        var network = transport.Add<UDPInstanceNetworkManagerServer>();
        network.Config = new()
        {
            MaxHeldBytes = MaxHeldBytes,
            MaxHeldBytesOfAll = MaxHeldBytesOfAll,
            SocketConfig = { MaxConnectionsPerAddress = MaxConnectionsPerAddress },
        };
        Container.Given<IUDPServer>(network.CreateNetwork(_errorHandler)).AsSelf();
        Container.Single<EngineNetConfigSSL>().AsSelf();

        Container.Given(new INetClientFactory(_coroutineManager, _errorHandler, World).GetClient()).AsInterfaces();
        NetSessionClient.Bind(Container);
        Container.Single<ClientBatchTransport>().AsInterfaces();
        Container.Single<PlayerRequestFromPeerExecute>().As<IPlayerRequestExecute>();
        Container.Single<SharedLogicsHolder>().AsInterfaces();
        Container.Single<ManagerPeerRequestHandler>().AsInterfaces();
    }
}
