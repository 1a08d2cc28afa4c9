using App;
using App.Network.TCP;
using ApplicationSystems;
using Engine;
using Game.Battle.Net;
using Game.Core.Shared;
using Game.Match;
using NotEngineApplication.Network.UDP;

namespace MasterServer;

/// <summary>The composition root of a game server.</summary>
public class ManagerApplicationPeer(World world) : ManagerApplicationServer(world)
{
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
        Container.Given<IUDPServer>(transport.Add<UDPInstanceNetworkManagerServer>().CreateNetwork(_errorHandler)).AsSelf();
        Container.Single<EngineNetConfigSSL>().AsSelf();

        Container.Given(new INetClientFactory(_coroutineManager, _errorHandler, World).GetClient()).AsInterfaces();
        NetSessionClient.Bind(Container);
        Container.Single<ClientBatchTransport>().AsInterfaces();
        Container.Single<PlayerRequestFromPeerExecute>().As<IPlayerRequestExecute>();
        Container.Single<SharedLogicsHolder>().AsInterfaces();
        Container.Single<ManagerPeerRequestHandler>().AsInterfaces();
    }
}
