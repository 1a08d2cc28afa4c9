/*
 * Walks the ids from startId to endId in a coroutine, so that the master goes on serving between
 * the batches. Perform opens the log, raises the running flag and returns at once. Migrate then
 * drives TryMigrate id by id, logs the failures, and at the end closes the log, lowers the flag
 * and sends the summary to the chat bot.
 */
namespace MasterServer;

/// <summary>Brings a range of stored states up to date, a few per frame. It waits while the database can't be used.</summary>
[CommandName(WireNames.CmdModeratorMigrateDatabaseStates)]
public sealed class CmdModeratorMigrateDatabaseStates(
    ManagerMasterPlayerStates playerStates,
    ManagerDatabase database,
    ChatBot chatBot,
    IProcessAggregator processes,
    World world
) : CmdModerator<SharedArgsMigrate>
{
    const string Tag = "Migration";
    const int FramesPerSecond = 60;
    const double MillisecondsPerFrame = 10;

    bool _isRunning;

    /// <summary>
    /// Execute asks this first, so a second run is refused until Migrate has lowered the flag, even
    /// from the console.
    /// </summary>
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
        // A countSec of 600 gives 10 ids per frame. One of 30 would give 0, which is raised to 1
        // because the modulo below can't divide by zero.
        var countPerFrame = Math.Max(1, args.countSec / FramesPerSecond);
        var startTime = world.GameTime;
        var budget = new FrameBudget(MillisecondsPerFrame);
        var failures = 0;
        // The counter is a long so that it can step past an endId of int.MaxValue, where an int
        // would wrap round and never finish.
        for (long id = args.startId; id <= args.endId; id++)
        {
            string? failure;
            // The same id is tried again each second until the database answers, so an outage
            // skips no state.
            while (!TryMigrate((int)id, out failure))
                yield return new CoroutineSystemWaitForSeconds(1);
            if (failure is not null)
            {
                failures++;
                log.Log(Tag, (int)LogLevel.Exception, failure);
            }
            // The frame ends at a multiple of countPerFrame or when its time is spent, whichever
            // comes first.
            if (id % countPerFrame != 0 && !budget.IsSpent)
                continue;
            yield return null;
            budget = new(MillisecondsPerFrame);
        }
        var summary =
            $"Migration done! startId:{args.startId} Count:{args.endId - args.startId} perSecond:{args.countSec} "
            + $"time:{world.GameTime - startTime:0.###} sec";
        if (failures > 0)
            summary += $" States that stayed as they were, because of the errors in this log: {failures}";
        log.Log(Tag, (int)LogLevel.Warning, summary);
        log.Uninit();
        _isRunning = false;
        chatBot.Send(summary);
    }

    /// <returns>False during an outage of the database, which says nothing about the state.</returns>
    bool TryMigrate(int id, out string? failure)
    {
        failure = null;
        if (!database.IsAvailable)
            return false;
        try
        {
            var result = playerStates.MigrateStored(id);
            // An id without a stored state is no failure, so gaps in the range are passed
            // silently.
            if (result is not (AuthResult.Success or AuthResult.NotExist))
                failure = $"Can't migrate state id:{id}: {result}";
        }
        catch (Exception exception)
        {
            failure = exception.Message;
        }
        // A failure while the database is down is put down to the outage and retried. With the
        // database up, it belongs to the state and is reported once.
        return failure is null || database.IsAvailable;
    }
}
