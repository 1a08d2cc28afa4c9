/*
 * Passes the value on as the client command CmdClientSetMatchCount for the moderator's own
 * account, through the same request executor that grants items, and answers with the name of the
 * result code.
 */
namespace MasterServer;

/// <summary>Sets the number of matches that the moderator has played.</summary>
[CommandName(WireNames.CmdModeratorSetMatchCount)]
public sealed class CmdModeratorSetMatchCount(IPlayerRequestExecute playerRequests) : CmdModerator<SharedArgsSimpleInt>
{
    protected override string Perform(IModelPlayerState moderator, SharedArgsSimpleInt args)
    {
        var count = new SharedArgsSimpleInt(args.value);
        var result = playerRequests.RequestExecuteSharedCommand(moderator.PlayerState.playerId, WireNames.CmdClientSetMatchCount, count);
        return Green($"SetMatchCountResult:{NameOf(result)}");
    }
}
