/*
 * Carries commands, confirmations and context requests between the network and the shared logic of
 * each session. Outgoing messages find their session by key alone, while incoming ones must also
 * arrive on the connection that the session is on. Commands and confirmations then go to the
 * wrapper that the session's holder finds for their context. A context request is answered by
 * sending the same message back, filled in.
 */
using System.Text;

namespace ApplicationSystems;

/// <summary>The batch messages of all sessions on the master, routed by session key and context.</summary>
public class MasterBatchTransport(INetServer netServer, ManagerMasterSessions sessions) : IBatchTransport, IInitializable, IDisposable
{
    readonly SubscribeAggregator _subscriptions = new();

    public void Initialize()
    {
        netServer.RegisterHandler<BatchCommandArgs>(NetMasterNetworkMessageTypes.ExecuteCommand, HandleExecuteCommand);
        netServer.RegisterHandler<BatchConfirmArgs>(NetMasterNetworkMessageTypes.ExecuteCommandConfirm, HandleExecuteConfirm);
        netServer.RegisterHandler<MessageContext>(NetMasterNetworkMessageTypes.GetContext, HandleGetContext);
        // A recovered session may be on another connection, so its wrappers are told to recover as
        // soon as RestoreSession has set the new peer.
        _subscriptions.ListenEvent(sessions.OnRecoverySession, (_, session) => session.Holder.RecoverWrappers());
        LoggerBatchManager.LogDebug("MasterBatchTransport initialize");
    }

    public void Dispose()
    {
        netServer.UnregisterHandler(NetMasterNetworkMessageTypes.ExecuteCommand);
        netServer.UnregisterHandler(NetMasterNetworkMessageTypes.ExecuteCommandConfirm);
        netServer.UnregisterHandler(NetMasterNetworkMessageTypes.GetContext);
        _subscriptions.Unsubscribe();
    }

    public void SessionRecovery() { }

    public void SendExecuteCommand(BatchCommandArgs args) => Send(NetMasterNetworkMessageTypes.ExecuteCommand, args);

    public void SendExecuteCommandConfirm(BatchConfirmArgs args) => Send(NetMasterNetworkMessageTypes.ExecuteCommandConfirm, args);

    void Send<T>(short code, T message)
        where T : SMessageBase, ISessionMessage
    {
        // The key is enough here, since the message comes from the master itself. A session that
        // is waiting for its owner is still found, and SendToPeer then drops the message with a
        // warning.
        if (sessions.TryGetSession(message.SessionKey, out var session))
            session.SendToPeer(code, message);
        else
            LoggerBatchManager.LogDebug($"Not find session to {message}");
    }

    void HandleExecuteCommand(INetPeer peer, BatchCommandArgs args)
    {
        // A key sent over a connection other than its session's counts as not found. If the holder
        // has no wrapper for the context, the command is dropped without a log entry.
        if (sessions.TryGetSession(args.SessionKey, peer, out var session))
            session.Holder.FindWrapper(args.ContextType, args)?.HandleRequestExecuteCommand(args);
        else
            LoggerBatchManager.LogWarning($"Not find session for: {args}");
    }

    void HandleExecuteConfirm(INetPeer peer, BatchConfirmArgs args)
    {
        if (sessions.TryGetSession(args.SessionKey, peer, out var session))
            session.Holder.FindWrapper(args.ContextType, args)?.HandleExecuteConfirm(args);
        else
            LoggerBatchManager.LogWarning($"Not register shared logic for: {args}");
    }

    void HandleGetContext(INetPeer peer, MessageContext message)
    {
        LoggerBatchManager.LogDebug($"HandleGetContext from session:{Secret.Hash(message.SessionKey)}");
        // Both failures are answered with a status. Only a context that is too large gets no
        // answer at all.
        if (!sessions.TryGetSession(message.SessionKey, peer, out var session))
            message.Status = ResponseStatus.NotFindSession;
        else if (!session.Holder.GetContext(message.ContextType, out var context))
            message.Status = ResponseStatus.ContextIsNotExist;
        else if (!TryFillAnswer(message, session, context))
            return;
        peer.Send(NetMasterNetworkMessageTypes.GetContext, message);
    }

    static bool TryFillAnswer(MessageContext message, SessionClient session, ISharedContext context)
    {
        var json = SharedJson.Write(context);
        var size = Encoding.UTF8.GetByteCount(json);
        // The limit is compared with UTF-8 bytes, not characters: 100 Cyrillic letters count as
        // 200. A size equal to the limit is refused too.
        if (size >= SNetworkWriter.MaxStringLength)
        {
            LoggerBatchManager.LogError($"Context {message.ContextType} of account {session.Id} cannot be sent: it takes {size} bytes.");
            return false;
        }
        message.ModelType = WireNames.OfClass(context.GetType());
        message.ModelValue = json;
        message.Status = ResponseStatus.Success;
        // Set only once the size check has passed, so a refused context does not count as loaded.
        session.HasLoadedSinceLastLogin = true;
        // Whoever loads a context builds a new executor on it, also in a session that was resumed.
        if (session.Holder.GetSharedLogic<SharedLogicNetRequestor>(message.ContextType, out var requestor))
            requestor.RestartCommands();
        return true;
    }
}
