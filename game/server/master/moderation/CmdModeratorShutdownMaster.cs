namespace MasterServer;

/// <summary>Takes the master off the network and saves all states. The process keeps running.</summary>
[CommandName(WireNames.CmdModeratorShutdownMaster)]
public sealed class CmdModeratorShutdownMaster(MasterShutdown shutdown, IProcessAggregator processes) : CmdModerator<SharedArgsSimpleString>
{
    /// <summary>Lets the answer reach the moderator first.</summary>
    const double DelaySeconds = 0.5;

    protected override string Perform(IModelPlayerState moderator, SharedArgsSimpleString args)
    {
        processes.RegisterIEnumerateProcessor(ShutDown());
        return Green("Shootdown planed!");
    }

    IEnumerator ShutDown()
    {
        yield return new CoroutineSystemWaitForSeconds(DelaySeconds);
        yield return shutdown.StopAndSave();
    }
}
