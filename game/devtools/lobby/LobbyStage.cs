using EngineCore.Aggregators;
using Game.Client;
using Game.Sound;

namespace Game.DevTools;

/// <summary>
/// The lobby's services without a master: the GUI, the real definitions, and the real commands on a new player's state. Lobby and shop
/// screens stand on it in the gallery and in tests.
/// </summary>
public sealed class LobbyStage : IModelPlayerState, IDisposable
{
    readonly World _world;
    readonly IManagerLogicController _controllers;

    /// <param name="bindApplication">Adds services that screens and commands are injected with, before anything starts.</param>
    /// <param name="bindLobby">Adds services of the lobby scene, before anything starts.</param>
    public LobbyStage(World world, Action<Container>? bindApplication = null, Action<Container>? bindLobby = null)
    {
        _world = world;
        Gui = new(world);
        var definitions = new DefinitionAggregator(world.Resources.Load<DefinitionHolderProject>("DefinitionHolder")!, ExtraDefinitions);
        Definitions = definitions;
        PlayerState = ModelPlayerState.CreateNew(1042, definitions);

        var application = Gui.Container;
        application.Given(Definitions).StartedByOwner();
        application.Given<IModelPlayerState>(this).StartedByOwner();
        application.Given(SoundManager.Of(world)!).StartedByOwner();
        application.Given<IAnalyticsManager>(Analytics);
        application.Given<IAdvertisementManager>(Adverts).As<IAdvertisementApplicationLogic>();
        application.Given<DoPlatformLoginTask>(SignIn);
        application.Given(new Global());
        application.Given<INetSessionClient>(Session);
        application.Given<IManagerMasterMetaBoxes>(new StagedBoxes(this));
        application.New<ProcessAggregator>().As<IProcessAggregator>();
        application.Single<UnixRealDateTime>().As<IUnixDateTime>();
        application.Single<AnalyticsPurchase>().AsAll();
        application.Single<StagedCommands>().AsAll();
        application.Single<ModelMetaSession>().AsAll();
        application.Single<ManagerMetaV2>().AsAll();
        application.Single<ManagerSettings>().AsAll();
        application.Single<ManagerGuiToast>().AsAll();
        application.Single<ManagerContextSelections>().AsSelf();
        application.Single<ManagerContextMarker>().AsSelf();
        bindApplication?.Invoke(application);
        application.Start();

        Container = new(application);
        Container.Given(_controllers = new ManagerLogicControllersContext(Container)).StartedByOwner();
        LobbyServices.Bind(Container);
        Container.Single<AnalyticsArmory>().AsAll();
        Container.Single<AnalyticsLobby>().AsAll();
        bindLobby?.Invoke(Container);
        Container.Start();
    }

    public GuiStage Gui { get; }

    /// <summary>The lobby's container. Its parent is the GUI's.</summary>
    public Container Container { get; }
    public IDefinitionHolder Definitions { get; }

    /// <summary>Definitions that exist on this stage only.</summary>
    public DefinitionHolderManual ExtraDefinitions { get; } = new([]);
    public ModelPlayerState PlayerState { get; set; }
    public StagedAnalytics Analytics { get; } = new();
    public StagedAdverts Adverts { get; } = new();
    public StagedSignIn SignIn { get; } = new();
    public StagedSession Session { get; } = new();
    public StagedCommands Commands => Get<StagedCommands>();

    public T Get<T>()
        where T : class => Container.Resolve<T>();

    public string Translate(string key) => Get<ManagerLocalization>().GetTranslate(key);

    /// <summary>Creates and initialises a controller. It ends with the stage, or with <see cref="End"/>.</summary>
    public T Start<T>(Action<T>? setUp = null)
        where T : class, ILogicController
    {
        var controller = _controllers.CreateController<T>();
        setUp?.Invoke(controller);
        controller.Initialize();
        return controller;
    }

    public void End(ILogicController controller) => _controllers.RemoveController(controller);

    /// <summary>Adds to the count of an item, as a moderator's grant does.</summary>
    public void Grant(string itemId, int count = 1)
    {
        var result = Commands.ExecuteCommand<CmdClientAddItem>(new SharedArgsSimpleKeyValue(itemId, count));
        if (!result.IsDone)
            throw new ArgumentException(result.Message, nameof(itemId));
    }

    /// <summary>Replaces the player's timed shop items with these, as a list from the master does. New ones last five hours.</summary>
    public void PutOnSale(params IEnumerable<string> ids)
    {
        var end = Get<IUnixDateTime>().UtcNow + 5 * 3600;
        var items = ids.Select(id => this.TryGetShopItem(id, out var known) ? known : new() { id = id, endTime = end });
        Commands.ExecuteCommand<CmdClientShopItemsActualize>(new SharedArgsShopItems { shopItems = [.. items] });
    }

    /// <summary>Adds the lobby's level, light and camera behind the screens.</summary>
    public void AddScenery(SceneObject under)
    {
        _world.Resources.Load<Model>("levels/SceneLobby")!.AddTo(under.AddChild("Lobby"));
        LogicCameraLobby.FindOrCreate(_world).WatchDollyTrack();
    }

    public void Dispose()
    {
        _controllers.Dispose();
        Container.Stop();
        Gui.Container.Stop();
        Gui.Dispose();
    }
}
