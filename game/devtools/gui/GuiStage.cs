using App;
using Core.ErrorHandling;
using Engine;
using EngineCore.CoroutineSystem;
using EngineCore.GuiSystem;
using EngineCore.Pool;
using Game.Sound;

namespace Game.DevTools;

/// <summary>The client's screens without the client: what <see cref="GUIManager"/> needs, for a scene that ends.</summary>
sealed class GuiStage : IDisposable
{
    readonly EngineGuiSceneObjectReferences _root;
    readonly SoundManager _sounds;

    public GuiStage(World world)
    {
        _root = GuiRoot.Create(world);
        _sounds = SoundRoot.Create(world);
        var errorHandler = new ErrorHandler();
        errorHandler.OnErrorProcessFinished += (_, args) => world.Report(args.Exception);
        var poolManager = new PoolManager();
        var container = new Container();
        container.Given<IErrorHandler>(errorHandler);
        container.Given<ICoroutineManager>(new CoroutineManager { TimeProvider = EngineComponentTimeProvider.Of(world) });
        container.Given(poolManager);
        // Without its files every text shows its key.
        container.Given(new ManagerLocalization(world));
        container.Inject(_sounds);
        _sounds.Initialize();
        GuiManager = new GUIManager(new GUIManagerContext(new EngineGuiViewSpawner(poolManager, world), new ResourceStorageGuiResourceLoader(world), new EngineGuiVisualizer(_root), container));
    }

    public GUIManager GuiManager { get; }

    /// <summary>The templates of all that is shown on it.</summary>
    public static void Register(Library library)
    {
        SoundRoot.Register(library);
        ArmoryScreen.Register(library);
        ArmoryCard.Register(library);
        QuestionDialog.Register(library);
        RankingDialog.Register(library);
        ProfileDialog.Register(library);
        RewardDialog.Register(library);
    }

    public void Dispose()
    {
        GuiManager.CloseAll();
        _sounds.Dispose();
        _sounds.Object.Destroy();
        _root.World.Find("-EngineGuiPoolContainer")?.Destroy();
        _root.Object.Destroy();
    }
}
