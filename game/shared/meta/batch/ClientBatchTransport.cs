/*
 * Joins one master session to the local wrappers of shared contexts. Outgoing commands,
 * confirmations and context requests go straight to the session. Incoming commands and
 * confirmations are routed by their ContextType to a wrapper, while context answers are raised as
 * ContextResponse for a waiting task such as DoLoadSharedContext. Initialize registers the three
 * handlers that feed this, and Dispose removes them.
 */
namespace Game.Core.Shared;

/// <summary>The batch messages of a process that holds one master session: a client, a load-test bot or a game server.</summary>
public class ClientBatchTransport(INetSessionClient netClient, ISharedLogicsHolder sharedLogics)
    : IBatchTransport,
        IContextTransport,
        IInitializable,
        IDisposable
{
    public IGameEvent<MessageContext> ContextResponse { get; } = new GameEvent<MessageContext>();

    public void Initialize()
    {
        netClient.RegisterHandler<BatchCommandArgs>(NetMasterNetworkMessageTypes.ExecuteCommand, HandleExecuteCommand);
        netClient.RegisterHandler<BatchConfirmArgs>(NetMasterNetworkMessageTypes.ExecuteCommandConfirm, HandleExecuteConfirm);
        netClient.RegisterHandler<MessageContext>(NetMasterNetworkMessageTypes.GetContext, HandleGetContext);
    }

    /// <summary>
    /// A message type added in Initialize has to be removed here too, or the session keeps a
    /// handler into this object.
    /// </summary>
    public void Dispose()
    {
        netClient.UnregisterHandler(NetMasterNetworkMessageTypes.ExecuteCommand);
        netClient.UnregisterHandler(NetMasterNetworkMessageTypes.ExecuteCommandConfirm);
        netClient.UnregisterHandler(NetMasterNetworkMessageTypes.GetContext);
    }

    public void SessionRecovery() => sharedLogics.RecoverWrappers();

    public void SendExecuteCommand(BatchCommandArgs args) => netClient.SendToSession(NetMasterNetworkMessageTypes.ExecuteCommand, args);

    public void SendExecuteCommandConfirm(BatchConfirmArgs args) =>
        netClient.SendToSession(NetMasterNetworkMessageTypes.ExecuteCommandConfirm, args);

    public void SendGetContext(MessageContext message) => netClient.SendToSession(NetMasterNetworkMessageTypes.GetContext, message);

    /// <summary>
    /// Without a wrapper the command is dropped after the warning and no confirmation goes back, so
    /// it stays at the head of the sender's queue.
    /// </summary>
    void HandleExecuteCommand(BatchCommandArgs args) => sharedLogics.FindWrapper(args.ContextType, args)?.HandleRequestExecuteCommand(args);

    void HandleExecuteConfirm(BatchConfirmArgs args) => sharedLogics.FindWrapper(args.ContextType, args)?.HandleExecuteConfirm(args);

    void HandleGetContext(MessageContext message) => ContextResponse.Dispatch(this, message);
}
