namespace MasterServer;

/// <summary>What all server roles have in common: log files, and an end with an error code when they can't go on.</summary>
public abstract class ManagerApplicationServer(World world) : ManagerApplicationBase(world)
{
    DebugFileLogHandler? _logFiles;

    protected string ConfigPath => World.Host.Folders.Beside("config");

    public override void Initialize()
    {
        // A set-up error, such as a taken port, needs the operator's action, so the server quits.
        _errorHandler.OnErrorProcessFinished += (_, args) =>
        {
            if (args.Exception is not SetupException)
                return;
            Failure ??= args.Exception;
            World.Quit();
        };
        base.Initialize();
    }

    public override void Fail(Exception exception)
    {
        base.Fail(exception);
        World.Quit();
    }

    public override void Dispose()
    {
        base.Dispose();
        if (_logFiles is not null)
            LogManager.Instance.UnregisterLogHandler(_logFiles);
    }

    protected override void AddBindingsInContext()
    {
        base.AddBindingsInContext();
        var folder = World.Host.Folders.Beside("logs");
        try
        {
            _logFiles = new DebugFileLogHandler(folder, firstRecord: $"Built from commit {Role.Commit}.");
            LogManager.Instance.RegisterLogHandler(_logFiles);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new SetupException(
                $"The log files in {folder} can't be written. Check the free disk space and the folder's access rights. {error.Message}",
                error
            );
        }
    }
}
