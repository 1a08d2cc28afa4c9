using Core.ErrorHandling;

namespace Tests.Servers;

/// <summary>A server role inside the test's process, stepped by hand.</summary>
public sealed class RunningRole
{
    readonly ApplicationInitializer _initializer;
    bool _isStarted;

    public RunningRole(Host host, Func<World, ManagerApplicationBase> makeApplication, Action<Exception> onError)
    {
        World = new(host);
        var application = makeApplication(World);
        _initializer = World.Create("Application").Add<ApplicationInitializer>(start => start.managerApplication = application);
        _initializer.ApplicationStarted += () => _isStarted = true;
        // After a failed start a server quits, but a client shows the failure and goes on.
        while (!_isStarted && !World.IsQuitting && Failure is null)
            World.Step(World.FixedStep);
        if (_isStarted)
            Get<ErrorHandler>().OnErrorProcessStarted += (_, args) => onError(args.Exception);
    }

    public World World { get; }
    public bool HasEnded { get; private set; }
    public Exception? Failure => _initializer.managerApplication.Failure;

    public T Get<T>()
        where T : class =>
        _isStarted
            ? _initializer.managerApplication.Container.Resolve<T>()
            : throw new InvalidOperationException("The role did not start.", Failure);

    /// <summary>Types a line into the role's console and returns the answer.</summary>
    public string Type<TConsole>(string line)
        where TConsole : AbstractDebugConsoleInitializer, new()
    {
        var console = World.Create("Console").Add<TConsole>();
        _initializer.managerApplication.Container.Inject(console);
        console.Commands.Register(console);
        return console.Commands.Execute(line);
    }

    public void Step(double seconds)
    {
        if (HasEnded)
            return;
        World.Step(seconds);
        if (World.IsQuitting)
            End();
    }

    /// <summary>Ends it in order, as Ctrl+C does.</summary>
    public void End()
    {
        if (HasEnded)
            return;
        HasEnded = true;
        _initializer.End();
        // The system would close the sockets with the process; here the transports need one more update.
        for (var frame = 0; frame < ServerRig.FramesPerNetworkUpdate; frame++)
            World.Step(0);
        World.Dispose();
    }
}
