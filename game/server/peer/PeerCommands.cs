namespace MasterServer;

/// <summary>How a game server reaches its shared logic, through which it speaks to the master.</summary>
public static class PeerCommands
{
    public static IManagerSharedLogic GetPeerCommands(this ISharedLogicsHolder sharedLogics) =>
        sharedLogics.GetSharedLogic(ContextType.Peer, out var commands)
            ? commands!
            : throw new InvalidOperationException("The game server has not registered with the master yet.");

    /// <summary>The result is in progress until the master has confirmed the report.</summary>
    public static SlExecutionResult ReportState(this ISharedLogicsHolder sharedLogics, TypePeerState state) =>
        sharedLogics
            .GetPeerCommands()
            .ExecuteCommand<SharedCommandPeerChangeState>(new SharedArgsSimpleString(SharedCommandPeerChangeState.NameOf(state)));
}
