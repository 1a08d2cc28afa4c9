/*
 * Registers one network handler, which finds the sender's session, runs the named command for its
 * account and returns the same message with the result text in RequestId.
 */
namespace MasterServer;

/// <summary>Executes the moderator commands of logged-in players and sends back the text of each result.</summary>
public sealed class ManagerMasterModerateTool(
    INetServer server,
    ManagerMasterPlayerStates playerStates,
    ManagerMasterSessions sessions,
    ManagerSharedLogicModerator commands
) : IInitializable, IDisposable
{
    public void Initialize() => server.RegisterHandler<BatchCommandArgs>(NetMasterNetworkMessageTypes.MasterModeratorTools, HandleCommand);

    public void Dispose() => server.UnregisterHandler(NetMasterNetworkMessageTypes.MasterModeratorTools);

    void HandleCommand(INetPeer peer, BatchCommandArgs message)
    {
        if (!sessions.TryGetPlayerSession(message.SessionKey, peer, out var session))
            return;
        // This must come before ExecuteCommand: the command table is shared by all moderators, and
        // would otherwise still hold the account of the previous command.
        commands.SetContext(playerStates.GetModelPlayerState(session.Id));
        message.RequestId = commands.ExecuteCommand(message.CommandName, message.CommandArgs).Message;
        session.SendToPeer(NetMasterNetworkMessageTypes.MasterModeratorTools, message);
    }
}
