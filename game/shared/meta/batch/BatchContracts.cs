namespace Game.Core.Shared;

/// <summary>Carries commands and confirmations to the other side.</summary>
public interface IBatchTransport
{
    /// <summary>Makes every wrapper resend the message it has in flight. The master does that by itself for each restored session.</summary>
    void SessionRecovery();

    void SendExecuteCommand(BatchCommandArgs args);
    void SendExecuteCommandConfirm(BatchConfirmArgs args);
}

public interface IContextTransport
{
    IGameEvent<MessageContext> ContextResponse { get; }

    void SendGetContext(MessageContext message);
}

/// <summary>Commands that also run on the other side's copy of the context.</summary>
public interface ISharedLogicNetworkWrapper : IManagerSharedLogic
{
    void HandleRequestExecuteCommand(BatchCommandArgs args);
    void HandleExecuteConfirm(BatchConfirmArgs args);

    /// <summary>Resends the message in flight.</summary>
    void SessionRecovery();
}

/// <summary>The settings of one network wrapper.</summary>
/// <param name="SharedLogic">The local command table.</param>
/// <param name="UseWhiteList">Whether a requestor accepts only the commands in <see cref="WhiteList"/>.</param>
public record ConfigBatchManager(string SessionId, IManagerSharedLogic SharedLogic, ContextType ContextTypeNum, bool UseWhiteList = false)
{
    public List<string> WhiteList { get; init; } = [];
}
