using System.Reflection;
using System.Runtime.InteropServices;
using Core.ErrorHandling;
using Game.Match;

namespace App;

/// <summary>Runs a role as a program: opens the content, builds the start scene, steps the world until it quits, and shuts down cleanly.</summary>
public static class Role
{
    const string MovedUserFolder = "CROSSFRAY_USER";
    const string MovedVarFolder = "CROSSFRAY_VAR";

    /// <summary>The folder of the player's own settings and device id.</summary>
    public static string PlayerFolder => Folders.UserFolder("crossfray", MovedUserFolder);

    public static string RequireContentFolder() =>
        Library.FindContentFolder()
        ?? throw new SetupException(
            $"There is no folder \"content\" beside {AppContext.BaseDirectory} or above it. Put the game's content there."
        );

    /// <summary>The folder that holds a folder of settings, logs and data for each role.</summary>
    public static string VarFolder(string contentFolder) =>
        Environment.GetEnvironmentVariable(MovedVarFolder) is { Length: > 0 } moved
            ? moved
            : Path.Combine(Path.GetDirectoryName(contentFolder)!, "var");

    /// <summary>Runs the role and returns its exit code. By default it has no window.</summary>
    /// <param name="arguments">Refused if there are any, so that a mistyped command does not start a server.</param>
    public static int Run(
        string name,
        string[] arguments,
        Action<Scene> buildStartScene,
        Func<Library, Folders, Host>? makeHost = null,
        Action<World>? stepUntilEnd = null
    )
    {
        var console = new MessageConsole();
        var log = new EngineLogHandler(console);
        try
        {
            if (arguments.Length > 0)
                throw new SetupException(
                    $"The {name} takes no arguments, but was given \"{arguments[0]}\". docs/OPERATING.md describes its settings files."
                );
            var content = RequireContentFolder();
            // A server keeps all its files together: the account that it runs under may have no home directory.
            var roleFolder = Path.Combine(VarFolder(content), name);
            var folders = new Folders(Path.Combine(roleFolder, "data"), makeHost is null ? Path.Combine(roleFolder, "user") : PlayerFolder);
            var library = OpenLibrary(content);
            using var world = new World(
                makeHost?.Invoke(library, folders)
                    ?? new Host
                    {
                        Library = library,
                        Folders = folders,
                        Console = console,
                    }
            );
            console.Info(
                $"Crossfray {name}, version {ReadVersion(world)}, commit {Commit}, process {Device.ProcessId}. Its files are in {(makeHost is null ? Path.GetDirectoryName(folders.Data) : folders.User)}. Ctrl+C ends it."
            );
            LogManager.Instance.RegisterLogHandler(log);
            return Run(world, buildStartScene, stepUntilEnd ?? (world => new Loop(world.Clock).Run(world)));
        }
        catch (SetupException exception)
        {
            console.FatalError(exception.Message);
            return 1;
        }
        finally
        {
            LogManager.Instance.UnregisterLogHandler(log);
        }
    }

    /// <summary>Opens the content folder and registers the game's resources.</summary>
    public static Library OpenLibrary(string contentFolder)
    {
        var library = new Library(contentFolder);
        library.AddSettings("DefinitionHolder", DefinitionFiles.LoadProject);
        MatchContent.Register(library);
        library.AddSettings("GameNetworkConfig", _ => new GameNetworkConfig());
        library.AddSettings(
            "Fonts/FontsConfig",
            resources => new FontsConfig { StaticMainFont = resources.Load<Font>("fonts/Crossfray") ?? Font.BuiltIn.Copy() }
        );
        return library;
    }

    /// <summary>The commit that the program was built from. The build appends it to the assembly's version.</summary>
    public static string Commit =>
        typeof(Role).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion.Split('+')
            is [_, var commit]
            ? commit
            : "unknown";

    static string ReadVersion(World world)
    {
        try
        {
            return $"{world.Resources.Load<DefinitionHolderProject>("DefinitionHolder")!.GetProject().projectVersion}";
        }
        catch (SetupException)
        {
            // Ignore the error here, because the application meets the same one and reports it, also on the client's start screen.
            return "unknown";
        }
        catch (ExceptionDefinition exception)
        {
            throw new SetupException("content/definitions has no \"DefinitionProject\". Put the game's definitions there.", exception);
        }
    }

    static int Run(World world, Action<Scene> buildStartScene, Action<World> stepUntilEnd)
    {
        // The terminal signals all its processes at once, but the launcher ends its roles one after another, so a launched role ignores the
        // signal.
        using var closing = new TerminalClosing(LauncherLink.IsLaunched ? () => { } : () => world.Post(world.Quit));
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, LauncherLink.IsLaunched ? Ignore : Quit);
        using var termination = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Quit);
        // After Ctrl+Z and "bg", .NET would set the terminal up again, for which the system often stops the program once more.
        using var continuation = OperatingSystem.IsWindows() ? null : PosixSignalRegistration.Create(PosixSignal.SIGCONT, Ignore);
        if (LauncherLink.IsLaunched)
            world.Create("Launcher").Add<LauncherLink>();
        buildStartScene(world.Scene);
        var application = world.Find<ApplicationInitializer>()!;
        stepUntilEnd(world);
        application.End();
        // The transports close their connections in the next network tick.
        for (var step = 0; step < NetworkUpdater.FramesPerTick; step++)
            world.Step(0);
        return application.managerApplication.Failure is null ? 0 : 1;

        static void Ignore(PosixSignalContext signal) => signal.Cancel = true;

        void Quit(PosixSignalContext signal)
        {
            // A second signal lets the system terminate the process.
            signal.Cancel = !world.IsQuitting;
            world.Post(world.Quit);
        }
    }
}
