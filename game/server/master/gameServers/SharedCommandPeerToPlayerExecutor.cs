namespace MasterServer;

/// <summary>Has a command executed for a player of the match, for example to spend a grenade.</summary>
[CommandName(WireNames.SharedCommandPeerToPlayerExecutor)]
public sealed class SharedCommandPeerToPlayerExecutor(IPlayerRequestExecute playerRequests)
    : SharedCommandAbstract<ContextSharedPeer, SharedArgsPlayerCommand>
{
    public override SlExecutionResult Execute(ContextSharedPeer context, SharedArgsPlayerCommand args) =>
        playerRequests.RequestExecuteSharedCommand(args.AccId, args.CommandName, args.CommandArgs);
}
