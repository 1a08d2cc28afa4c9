using Client.Views;
using Game.Client;
using Game.Sound;
using NotEngineApplication.Network.UDP;

namespace Client;

/// <summary>The composition root of the game client.</summary>
public class ManagerApplicationClient(World world) : ManagerApplicationBase(world)
{
    /// <summary>The scene objects that the application keeps across scene loads.</summary>
    readonly List<SceneObject> _ownObjects = [];

    /// <summary>Where the connections of a match get their sockets, if not from the system.</summary>
    public Func<ILightSocket>? CreateSocket { get; init; }

    /// <summary>Whether the client stays away from the servers and only lends its services to developer scenes.</summary>
    public bool IsOffline { get; init; }

    public IAnalyticsProvider AnalyticsProvider { get; init; } = new AppAnalyticsProvider();

    /// <summary>Registers the client's sound and screen templates. Call it before the world is created.</summary>
    public static void Register(Library library)
    {
        SoundRoot.Register(library);
        library.AddHouseTemplates();
        GameCameraTemplate.Register(library);
        ControlConfig.Register(library);
        ViewTemplates.Register(library);
        GUIViewLoadingScreen.Register(library);
        GuiViewErrorDialog.Register(library);
        DevelopTemplates.Register(library);
        ToastTemplate.Register(library);
        HudTemplates.Register(library);
        LobbyTemplates.Register(library);
        ShopTemplates.Register(library);
        AdvertisementApplicationLogic.Register(library);
    }

    /// <summary>
    /// For a client that is about to end: runs it on until the master has confirmed the player's latest commands. It does not wait
    /// without a link, and for three seconds at most.
    /// </summary>
    /// <param name="step">Lets some time pass in the world.</param>
    public void WaitForConfirmations(Action step)
    {
        // The window may have been closed before the services were there.
        if (Failure is not null || Container.TryResolve<PlayerContexts>() is not { } contexts)
            return;
        var link = Container.Resolve<INetSessionClient>();
        var deadline = World.Clock.Now + PlayerContexts.ConfirmationSeconds;
        while (contexts.HasUnconfirmedCommands && link.IsConnected && World.Clock.Now < deadline)
            step();
    }

    public override void Dispose()
    {
        base.Dispose();
        _ownObjects.ForEach(own => own.Destroy());
        _ownObjects.Clear();
    }

    protected override void AddBindingsInContext()
    {
        base.AddBindingsInContext();
        EditorConfigList.LoadOfPlayer(World.Host.Folders);
        Container.BindMasterLink(new ModelClient());
        BindAnalytics();
        Container.Single<ManagerClientSelectRegions>().AsAll();
        Container.Single<ManagerFont>().AsAll();
        Container.Single<ManagerLocalization>().AsAll();
        BindMatchTransports();
        _ownObjects.Add(GuiRoot.Bind(Container, World).Object);
        var sounds = SoundRoot.Create(World);
        _ownObjects.Add(sounds.Object);
        Container.Inject(sounds);
        Container.Given(sounds).AsAll();
        ManagerSettings.StoreDesktopDefaults(World.Host.Preferences);
        Container.Single<ManagerSettings>().AsAll();
        Container.Given(World.Resources.Require<ClientViewConfig>(ClientViewConfig.Path));
        Container.Single<ManagerLoadingScreen>().AsSelf();
        Container.Single<ManagerNetworkWidget>().AsSelf();
        Container.Single<ManagerGuiToast>().AsAll();
        Container.Single<ManagerMetaV2>().AsAll();
        Container.New<LogicControllerNotificationView>().As<INotificationView>().StartedByOwner();
        Container.Single<ManagerRewardTilesClient>().AsAll();
        Container.Single<AssetsStorage>().As<IAssetsStorage>();
        Container.Single<ManagerContextSelections>().AsSelf();
        Container.Single<ManagerContextMarker>().AsSelf();
        Container.Single<EmptyAdvertisementManager>().AsInterfaces();
        Container.Single<AdvertisementApplicationLogic>().AsInterfaces();
        Container.New<DoAndroidAuthenticationTask>().As<DoAuthenticationBaseTask>();
        Container.Single<DoLoginToAndroidTask>().As<DoPlatformLoginTask>();
        // Bound last, so that the current scene ends while all services still run.
        Container.Single<SceneSwitcher>().AsAll();
        Container.Single<ManagerLogicControllersContext>().As<IManagerLogicController>().StartedByOwner();
        var controller = IsOffline
            ? Container.Single<LogicControllerApplicationOffline>()
            : Container.Single<LogicControllerApplicationClient>();
        controller.AsSelf().As<ILogicControllerApplication>().StartedByOwner();
    }

    /// <summary>The server's transport stays idle unless the client hosts a match; that battle then ticks it.</summary>
    void BindMatchTransports()
    {
        var client = new UDPNetworkClient(new(), _errorHandler, new NetworkLogger(), World.Clock, CreateSocket);
        Container.Given<IUDPClient>(client).AsSelf();
        Container.Given<IUDPServer>(new UDPNetworkServer(new(), _errorHandler, new NetworkLogger(), World.Clock, CreateSocket)).AsSelf();

        var network = World.Kept.Create("Network");
        _ownObjects.Add(network);
        network.Add<ClientNetworkTicker>().Setup(client, _errorHandler);
        Container.Given(network.Add<ManagerSystemEvents>());
    }

    void BindAnalytics()
    {
        var filler = Container.Make<AnalyticsFiller>(new AnalyticsAggregator([AnalyticsProvider]));
        Container.Given(filler).AsInterfaces();
        Container.Single<AnalyticsBox>().AsAll();
        _errorHandler.RegisterProcessor(new SendToAnalyticsExceptionProcessor(filler));
    }
}
