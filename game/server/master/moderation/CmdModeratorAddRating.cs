/*
 * Starts the rating change as a database task and answers at once with a fixed text, while the new
 * value follows in a restart message when RunThen calls Announce.
 */
namespace MasterServer;

/// <summary>Changes the moderator's own rating, then tells his client to restart.</summary>
[CommandName(WireNames.CmdModeratorAddRating)]
public sealed class CmdModeratorAddRating(ManagerAsyncDatabase database, ManagerMasterSessions sessions, IProcessAggregator processes)
    : CmdModerator<SharedArgsSimpleInt>
{
    protected override string Perform(IModelPlayerState moderator, SharedArgsSimpleInt args)
    {
        var change = database.SetRatingTask(moderator.PlayerState.playerId, args.value);
        processes.RunThen(change, () => Announce(change), "MMMT SetRaitingTask");
        return "AsyncTaskRun";
    }

    void Announce(DoSetRatingChange change)
    {
        // The session is looked up only now, because it may have closed while the database worked.
        // Without one, no message is sent.
        if (sessions.TryGetSession(change.AccId, TypeSession.Player, out var session))
            session.SendToPeer(
                NetMasterNetworkMessageTypes.MasterToClientRestartInitiate,
                new MessageSessionString(Green($"Set rating done! New value:{change.Result}"))
            );
    }
}
