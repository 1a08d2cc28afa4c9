using Core.Logging;

namespace Client;

/// <summary>The composition root of the load-test process. It holds what all bots share: the settings and the one log file.</summary>
public class ManagerApplicationLoadTest(World world) : ManagerApplicationBase(world)
{
    DebugFileLogHandler? _logFiles;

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
        _logFiles = new(World.Host.Folders.Beside("logs"));
        LogManager.Instance.RegisterLogHandler(_logFiles);
        Container.Given(ConfigHelper.Load<ConfigBot>(World.Host.Folders.Beside("config"), nameof(ConfigBot)));
        Container.Single<ApplicationTestsInitializer>().AsSelf().As<ILogicControllerApplication>().StartedByOwner();
    }
}
