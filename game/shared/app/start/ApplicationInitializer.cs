namespace App;

/// <summary>The start-scene component that starts and shuts down a role's application.</summary>
public class ApplicationInitializer : Component
{
    /// <summary>The splash screen. If the start fails it stays, and its <see cref="IStartScreen"/> shows the reason.</summary>
    public SceneObject? preInitScreen;

    public ManagerApplicationBase managerApplication = null!;
    ILogicControllerApplication? _logicControllerApplication;
    AbstractDebugConsoleInitializer? _consoleInitializer;

    /// <summary>Raised when all services and the application controller have started.</summary>
    public event Action? ApplicationStarted;

    protected override void Started()
    {
        World.Quitting += () => LoggerApplication.LogDebug("APP QUIT");
        new CoroutineManager { TimeProvider = EngineComponentTimeProvider.Of(World) }.StartCoroutine(Start(), HandleFailure);
    }

    /// <summary>Disposes the application controller, then the services in reverse order.</summary>
    public void End()
    {
        try
        {
            _logicControllerApplication?.Dispose();
        }
        catch (Exception exception)
        {
            managerApplication.Fail(exception);
        }
        managerApplication.Dispose();
    }

    IEnumerator Start()
    {
        managerApplication.Global.TimeApplicationStarted = World.Clock.Local;
        World.Find<IAppAnalytics>()?.SendEvent(Constants.Analytics.APPLICATION_STARTED);
        Object.Keep();
        yield return null;

        if (preInitScreen.Exists())
            preInitScreen.Active = true;
        yield return new CoroutineSystemWaitForSeconds(0.1);

        managerApplication.Initialize();
        if (managerApplication.Failure is { } failure)
        {
            ShowFailure(failure);
            yield break;
        }
        _logicControllerApplication = managerApplication.Container.Resolve<ILogicControllerApplication>();
        _logicControllerApplication.Initialize();
        _consoleInitializer = World.Find<AbstractDebugConsoleInitializer>();
        if (_consoleInitializer is not null)
        {
            managerApplication.Container.Inject(_consoleInitializer);
            _consoleInitializer.Init();
        }
        yield return null;

        if (preInitScreen.Exists())
            preInitScreen.Active = false;
        ApplicationStarted?.Invoke();
        yield return null;

        if (managerApplication.Container.TryResolve<IApplicationReloader>() is not { } reloader)
            yield break;
        while (true)
        {
            if (World.Input.IsReleased(Key.F1))
                reloader.IntentReloadApplication.Dispatch(this, GameEventArgs.Empty);
            yield return null;
        }
    }

    void HandleFailure(object sender, Exception exception)
    {
        managerApplication.Fail(exception);
        ShowFailure(exception);
    }

    void ShowFailure(Exception exception)
    {
        if (preInitScreen.Exists())
            preInitScreen.GetBelow<IStartScreen>()?.ShowFailure(exception);
    }
}

/// <summary>What a role shows while it starts.</summary>
public interface IStartScreen
{
    void ShowFailure(Exception exception);
}

/// <summary>The service that counts how often the application is started; a component of the start scene.</summary>
public interface IAppAnalytics
{
    void SendEvent(string eventKey);
}

/// <summary>Whoever can start the application anew when the player asks for it.</summary>
public interface IApplicationReloader
{
    GameEvent<GameEventArgs> IntentReloadApplication { get; }
}
