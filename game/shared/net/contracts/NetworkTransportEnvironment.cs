/*
 * Bundles the services and settings that transports work with. Create wires them up: the world's
 * pause event feeds the focus watcher, a new updater supplies the ticks, and updater and
 * environment share the world's clock, so tick pacing and deadlines are measured on the same time.
 */
using Core.ErrorHandling;

namespace App.Network;

/// <summary>What all TCP transports of one factory share.</summary>
public class NetworkTransportEnvironment
{
    public NetworkTransportEnvironment(
        INetworkErrorHandler errorHandler,
        INetworkLogger? logger,
        INetworkUpdater updater,
        NetworkTransportConfig config,
        ApplicationChangeFocusWatcher focusWatcher,
        Clock clock
    )
    {
        ErrorHandler = errorHandler;
        Logger = logger;
        Updater = updater;
        Config = config;
        FocusWatcher = focusWatcher;
        Clock = clock;
        // The watcher catches its subscribers' exceptions only when it has a handler; without this
        // they would reach whoever raises the pause.
        focusWatcher.ErrorHandler = errorHandler;
    }

    public INetworkErrorHandler ErrorHandler { get; }
    public INetworkLogger? Logger { get; }
    public INetworkUpdater Updater { get; }
    public NetworkTransportConfig Config { get; }
    public ApplicationChangeFocusWatcher FocusWatcher { get; }

    /// <summary>The clock for all transport deadlines.</summary>
    public Clock Clock { get; }

    /// <summary>The environment of a factory: ticked by the scheduler, on the world's clock, paused with the world.</summary>
    public static NetworkTransportEnvironment Create(
        ICoroutineManager coroutineManager,
        IErrorHandler errorHandler,
        World world,
        NetworkTransportConfig config
    )
    {
        var focusWatcher = new ApplicationChangeFocusWatcher();
        // The watcher gets its error handler only in the constructor below, which runs before any
        // transport can subscribe to it.
        world.Paused += focusWatcher.HandlePause;
        // The updater starts its coroutine as it is constructed. No logger is supplied, so Logger
        // is null here and its users must allow for that.
        return new(
            new NetworkErrorHandler(errorHandler),
            null,
            new NetworkUpdater(coroutineManager, errorHandler, world.Clock),
            config,
            focusWatcher,
            world.Clock
        );
    }

    public override string ToString() =>
        $"[ ErrorHandler: {ErrorHandler.GetType()}, [ Logger: {Logger?.GetType().ToString() ?? "null"}, [ Updater: {Updater}, [ Config: {Config} ] ";
}
