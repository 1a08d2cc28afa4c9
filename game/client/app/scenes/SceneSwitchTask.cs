using EngineCore.TaskSystem;

namespace Client;

/// <summary>Leads to another scene behind the loading screen, which it releases however it ends.</summary>
public abstract class SceneSwitchTask : BaseTask
{
    readonly ManagerLoadingScreen _loadingScreen;
    readonly LockSource _lockSource;

    protected SceneSwitchTask(SceneSwitcher switcher, ManagerLoadingScreen loadingScreen, LockSource lockSource)
    {
        Switcher = switcher;
        _loadingScreen = loadingScreen;
        _lockSource = lockSource;
        // A task that throws never runs its exit, but it does complete.
        OnComplete += (_, _) => loadingScreen.Close(lockSource);
    }

    protected SceneSwitcher Switcher { get; }

    protected override void Enter() => _loadingScreen.Open(_lockSource);

    protected void Activate(AbstractSceneManager scene)
    {
        Switcher.CurrentActiveScene = scene;
        scene.Init();
    }
}
