namespace MasterServer;

/// <summary>Loads a range of stored states, a few per frame. The cache migrates each and later writes it back.</summary>
[CommandName(WireNames.CmdModeratorMigrateDatabaseStates)]
public sealed class CmdModeratorMigrateDatabaseStates(
    ManagerMasterPlayerStates playerStates,
    ChatBot chatBot,
    IProcessAggregator processes,
    World world
) : CmdModerator<SharedArgsMigrate>
{
    const string Tag = "Migration";
    const int FramesPerSecond = 60;
    const double MillisecondsPerFrame = 10;

    bool _isRunning;

    public override SlExecutionResult CanExecute(IModelPlayerState context, SharedArgsMigrate args) =>
        _isRunning ? SlExecutionResult.Error($"{Name} is already run") : base.CanExecute(context, args);

    protected override string Perform(IModelPlayerState moderator, SharedArgsMigrate args)
    {
        var log = new DebugFileLogHandler(world.Host.Folders.Beside("logs"), Tag);
        log.Init();
        _isRunning = true;
        processes.RegisterIEnumerateProcessor(Migrate(args, log));
        return Green($"{Name} runned!");
    }

    IEnumerator Migrate(SharedArgsMigrate args, DebugFileLogHandler log)
    {
        log.Log(Tag, (int)LogLevel.Warning, $"Migration start count: {args.countSec}");
        var countPerFrame = Math.Max(1, args.countSec / FramesPerSecond);
        var startTime = world.GameTime;
        var budget = new FrameBudget(MillisecondsPerFrame);
        for (long id = args.startId; id <= args.endId; id++)
        {
            try
            {
                playerStates.MigrateStored((int)id);
            }
            catch (Exception exception)
            {
                log.Log(Tag, (int)LogLevel.Exception, exception.Message);
            }
            if (id % countPerFrame != 0 && !budget.IsSpent)
                continue;
            yield return null;
            budget = new(MillisecondsPerFrame);
        }
        var summary =
            $"Migration done! startId:{args.startId} Count:{args.endId - args.startId} perSecond:{args.countSec} "
            + $"time:{world.GameTime - startTime:0.###} sec";
        log.Log(Tag, (int)LogLevel.Warning, summary);
        log.Uninit();
        _isRunning = false;
        chatBot.Send(summary);
    }
}
