/*
 * Composes the container of a client battle. CustomInitialize binds the basic services, creates
 * the camera and the HUD, registers the network models managers, and then binds the shared
 * managers, those of the mode and the executor. A mode joins in by overriding BindMapInitializer,
 * RegisterModelsManagers and RegisterMatch, which are called at fixed places in this order. Since
 * the order of binding decides the order of starting, moving a line can change behaviour even
 * where it still compiles.
 */
using Client;
using Client.Views;
using Game.Client;
using Game.Sound;
using Game.Views;
using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>
/// The client's side of a battle. It runs with the client's frames and fixed steps. Services start in the order in which they are
/// bound here and end in the reverse order.
/// </summary>
public class ManagerBattleClient(Container appContext, GameInfo gameInfo) : ManagerBattleBase(appContext)
{
    /// <summary>
    /// Kept apart from the container's own coroutine manager; only the camera is given this one.
    /// </summary>
    readonly CoroutineManager _lateRoutines = new();
    CameraController? _cameraController;
    GUIControllerGameHud3D? _gameHud3D;
    GuiControllerGameHud2D? _gameHud2D;

    protected override void CustomInitialize()
    {
        Share<ManagerSystemEvents>();
        // Placed near the front so that a level generator starts before the services bound after
        // it, and ends after them.
        BindMapInitializer();
        Share<IUDPClient>();
        Container.Single<ManagerClientShortDefinitionID>().AsInterfaces();
        Container.Single<ManagerRenderTextures>().AsAll();
        Container.Single<ManagerContainerMetaCalculator>().AsAll();
        Share<ManagerLocalization>();
        Share<SoundManager>();
        Container.Given(gameInfo);
        Container.Single<ModelClientInputActions>().AsSelf();
        Container.Single<FactoryViewWeapons>().AsSelf();
        Container.Single<MobileInputClientActions>().AsAll();
        Container.Single<PCManagerInputClientActions>().AsAll();
        Container.Single<ManagerPlayerInput>().AsAll();
        Share<ClientViewConfig>();
        Share<ManagerSettings>();
        Share<GUIManager>();
        // The camera comes before the HUD, which is handed the camera, and both come before
        // BindManagers, which reaches into the 2D HUD.
        InitCamera();
        OpenHud();
        Container.Single<ManagerVisualizerEndBattle>().AsAll();

        Container.Single<ClientAggregatorManagersNetworkModels>().AsAll();
        var aggregator = Container.Resolve<ClientAggregatorManagersNetworkModels>();
        RegisterModelsManagers(aggregator);
        // Binds the very instance that was just filled under its base type too, so that a service
        // asking for the base type finds the managers registered above.
        Container.Given<AggregatorManagersNetworkModels>(aggregator);
        Share<IAdvertisementManager>();
        Share<IAdvertisementApplicationLogic>();
        Share<IAnalyticsManager>();
        Share<IClientManagerRewardTiles>();

        BindManagers();
        // The mode comes after the shared managers, so its services can depend on them and start
        // later than they do.
        RegisterMatch();
        RegisterExecutor();
    }

    protected override void CustomDispose()
    {
        // Detaches the camera's routines from the late update before the camera they work on is
        // destroyed.
        _lateRoutines.TimeProvider = null;
        // The camera and the dialogs are handed over one by one, so each is a failure of its own.
        // They are still null if initialization stopped before creating them, hence the
        // conditional calls.
        ReportFailureOf(() => _cameraController?.Object.Destroy());
        ReportFailureOf(() => _gameHud3D?.Close());
        ReportFailureOf(() => _gameHud2D?.Close());
    }

    /// <summary>For a mode whose level is generated.</summary>
    protected virtual void BindMapInitializer() { }

    /// <summary>The services of the mode, its match manager last.</summary>
    protected virtual void RegisterMatch() { }

    void BindManagers()
    {
        Container.Single<ManagerViewCharacters>().AsAll();
        Container.Single<ManagerLowHpVisualizer>().AsAll();
        // The HUD was created before this manager was bound, so its view model receives the
        // manager by hand.
        _gameHud2D!.AttackVisualizer.ViewModel.ManagerViewCharacters = Container.Resolve<ManagerViewCharacters>();
        Container.Single<ManagerTeamPaint>().AsAll();
        Container.Single<ManagerViewPreloader>().AsAll();
        Container.Single<ManagerClientRoles>().AsAll();
        Container.Single<ManagerCrosshair>().AsAll();
        Container.Single<ManagerInterpolation>().AsAll();
        Container.Single<ManagerViewProjectiles>().AsAll();
        Container.Single<ManagerCheckVisibleClient>().AsAll();
        Container.Single<ManagerDetectorCrosshairTargets>().AsAll();
        Container.Single<ManagerClientShootingLogic>().AsAll();

        Container.Single<ManagerMatchPlayerStateContainer>().AsAll();
        Container.Single<ManagerAttackVisualizer>().AsAll();
        Container.Single<ManagerEnemyAudioHitDetector>().AsAll();
        Container.Single<ManagerAudioVisualizerKillCombo>().AsAll();
        Container.Single<ManagerClientWeapons>().AsAll();
        Container.Single<ManagerWeaponsClient>().AsAll();
        Container.Single<ManagerRagdoll>().AsAll();
        Container.Single<ManagerInputVariants>().AsAll();
        Container.Single<ManagerSelfHitVisualizer>().AsAll();

        Container.Single<ManagerClientTimeSynchronization>().AsAll();
        Container.Single<ManagerHandlerMoveDirectionPlayerInput>().AsAll();
        Container.Single<ManagerClientServerTickUpdater>().AsAll();
        Container.Single<ManagerClientTicksServerOvertaking>().AsAll();
        Container.Single<ExplosionLight>().AsAll();
        Container.Single<ManagerViewGameProjectiles>().AsAll();
        Container.Single<ManagerGrenadeVisualizer>().AsAll();
        Container.Single<ManagerViewMapObjects>().AsAll();

        // ManagerClientRoles compares the owner of each role with this id, so it has to be set
        // before roles are handled; otherwise the player's own role would not be recognised.
        Container.Resolve<ManagerMatchPlayerStateContainer>().SetPlayerID(AppContext.Resolve<IModelPlayerState>().PlayerState.playerId);
        Container.Single<ManagerNickAndHpBars>().AsAll();
        Container.Single<ManagerFlyText>().AsAll();
        Container.Single<ManagerClientKillingBoard>().AsAll();

        Container.Single<ManagerPrediction>().AsAll();
        Container.Single<ManagerClientGameTicks>().AsAll();
        Container.Single<ClientLogicNetwork>().AsAll();
        Container.Single<ControlFeedback>().AsSelf();
        Container.Single<ClientRoleWatchLogic>().AsSelf();
        Container.Single<ManagerAutoAim>().AsAll();
        // Bound only as itself, since GroupClientUpdatePipeline calls its Execute at the right
        // place in the step.
        Container.Single<ManagerAutoShooting>().AsSelf();
        Container.Single<ClientReceiverGlobalBattleData>().AsAll();
        Container.Single<ManagerClientGameAnalytics>().AsAll();
        Container.Single<SpawnRehearsal>().AsAll();
    }

    /// <summary>The camera's routines run after all frame updates, so it shows where things stand at the end of the frame.</summary>
    void InitCamera()
    {
        _cameraController = World.Copy(World.Resources.Load<CameraController>(GameCameraTemplate.Path)!);
        _cameraController.Object.Add<DontDestroyObject>();
        _lateRoutines.TimeProvider = Container.Resolve<EngineComponentLateUpdateTimeProvider>();
        // A nested container gives the camera _lateRoutines as its ICoroutineManager. Bound in the
        // battle's container instead, they would be offered to the other services as well, whose
        // routines would then run in the late update.
        var ofCamera = new Container(Container);
        ofCamera.Given<ICoroutineManager>(_lateRoutines);
        ofCamera.Inject(_cameraController);
        Container.Given(_cameraController).AsAll();
    }

    void OpenHud()
    {
        var gui = Container.Resolve<GUIManager>();
        _gameHud3D = gui.CreateDialog<GUIControllerGameHud3D>(GUIMap.ViewGameHud3D, ShowDialogOptions.Default3DLayerOption);
        Container.Given(_gameHud3D);
        _gameHud2D = gui.CreateDialog<GuiControllerGameHud2D>(GUIMap.ViewGameHud2D, ShowDialogOptions.DefaultScreenOption);
        // InitCamera has already set the field, which is why it may be taken as not null here.
        _gameHud2D.SetCamera(_cameraController!);
        Container.Given(_gameHud2D);
    }

    /// <summary>Binds the executor last, so that it starts after the systems it runs.</summary>
    void RegisterExecutor()
    {
        // The executor is driven by the fixed update, unlike the camera's routines.
        var executor = new SystemExecutor(Container.Resolve<EngineComponentFixedUpdateTimeProvider>());
        // Making the group resolves the systems in its constructor, so they all have to be bound
        // by now.
        executor.AddGroup(Container.Make<GroupClientUpdatePipeline>());
        Container.Given(executor).AsInterfaces();
    }
}
