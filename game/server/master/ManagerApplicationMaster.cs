/*
 * Wires up the master's services in the container. AddBindingsInContext first loads and checks the
 * settings, because the shared model, the network server and the database connector are built from
 * them. Objects that exist already are handed over with Given, while Single names a type for the
 * container to make. The order of the registrations also sets the order in which services end, so
 * it is part of the behavior.
 */
using App.Network.TCP;

namespace MasterServer;

/// <summary>The composition root of the master server.</summary>
public class ManagerApplicationMaster(World world) : ManagerApplicationServer(world)
{
    protected override void AddBindingsInContext()
    {
        base.AddBindingsInContext();
        Container.Single<LogicControllerApplicationMaster>().As<ILogicControllerApplication>().AsSelf().StartedByOwner();
        // Throws on an unusable port range, which stops the set-up before the server and the
        // database connector are created.
        var config = LoadConfig();
        var model = new ModelMasterServer(config);
        Container.Given(config);
        Container.Given(model).AsInterfaces();
        Container.Given(DefinitionBotsBalance.Load(World.Host));
        Container.Single<ManagerMasterBotMembers>().AsAll();
        Container.Given(new INetServerFactory(_coroutineManager, _errorHandler, World, config.maxLinksPerAddress).GetServer()).AsAll();

        // Services end in reverse order: the request handler closes the sessions, the cache saves, then the database closes.
        Container.Given(DatabaseConnector.For(model.ConfigDatabase, World.Host.Folders, World.Clock)).AsInterfaces();
        // A service that still needs the database while it ends must be registered below these
        // lines, or the database would be closed before its turn.
        Container.Single<ManagerDatabase>().AsAll();
        Container.Single<BackgroundQueries>().AsAll();
        Container.Single<ManagerAsyncDatabase>().AsAll();
        Container.Single<ManagerMasterSessions>().AsAll();
        Container.Single<ManagerPlayerStateMigration>().AsSelf();
        Container.Single<ManagerMasterPlayerStates>().AsAll();
        Container.Single<ManagerMasterAccounts>().AsSelf();
        Container.Single<PlayerRequestExecuteHelper>().AsAll();
        Container.Single<ManagerMasterClientRequestHandler>().AsAll();
        Container.Single<ManagerMasterPeerRequestHandler>().AsAll();
        Container.Single<ManagerMasterMatchRequests>().AsAll();
        Container.Single<ManagerMasterLadder>().AsAll();
        Container.Single<ManagerMasterRegions>().AsAll();
        Container.Single<ServerAssetStorage>().AsAll();
        Container.Single<ManagerLogicControllersContext>().As<IManagerLogicController>().StartedByOwner();
        Container.Single<ChatBot>().AsAll();
        Container.Single<MasterShutdown>().AsSelf();
        Container.Single<ManagerSharedLogicModerator>().AsSelf();
        Container.Single<ManagerMasterModerateTool>().AsAll();
        Container.Single<EmptyAnalytics>().AsAll();
        Container.Single<UnixRealDateTime>().As<IUnixDateTime>();
        Container.Single<MasterBatchTransport>().AsInterfaces();
        // Called through a virtual method so that a derived class can register another shop
        // calculator at this same place in the order.
        BindShopCalculator();
        Container.Single<ManagerMasterMetaV2Boxes>().AsInterfaces();
        Container.Single<ManagerMasterMetaCookies>().AsInterfaces();
        Container.Single<ManagerServerRewardTiles>().AsInterfaces();
    }

    /// <summary>
    /// An override replaces this registration unless it calls the base method.
    /// </summary>
    protected virtual void BindShopCalculator() => Container.Single<ManagerMasterShopCalculator>().AsInterfaces();

    ConfigMaster LoadConfig()
    {
        var config = ConfigHelper.Load<ConfigMaster>(ConfigPath, nameof(ConfigMaster));
        LoggerApplication.LogDebug($"ConfigHelper value{config.thisMachineIp}");
        // Used only to tell the operator in the messages below which settings to edit.
        var file = Path.Combine(ConfigPath, nameof(ConfigMaster));
        // Equal values are refused too, because the maximum itself is not handed out: 2000 to 2000
        // would leave no port, while the defaults 2000 and 3000 give the 1000 ports from 2000 to
        // 2999. The range attributes in ConfigMaster look at one value at a time, so the
        // comparison of the two has to be made here.
        if (config.portRangeMin >= config.portRangeMax)
            throw new SetupException($"{file}: portRangeMin must be below portRangeMax, but is {config.portRangeMin}.");
        // Unlike the port check this only warns, and the master starts with the settings as they
        // are.
        if (config.checkPeerPassword == ConfigMaster.DefaultPeerPassword)
            LoggerApplication.LogWarning(
                $"The game servers' password is the default, so anyone who reaches this master can grant rewards. "
                    + $"Change checkPeerPassword in {file} and password in each {nameof(ConfigPeer)}."
            );
        return config;
    }
}
