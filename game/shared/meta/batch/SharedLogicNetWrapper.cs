/*
 * Sends the commands of one context strictly one at a time. A derived class creates a message,
 * numbers it and enqueues it; the head stays queued while it is in flight, so it can be sent again
 * after a session recovery. When the other side has answered, the derived class removes the head
 * and calls SendHead for the next.
 */
namespace Game.Core.Shared;

/// <summary>What both sides of a context share: a queue of numbered messages of which only the head is in flight.</summary>
public abstract class SharedLogicNetWrapper(IBatchTransport transport) : ISharedLogicNetworkWrapper
{
    /// <summary>
    /// One instance serves all confirmations, and each Confirm overwrites it, so its values hold
    /// only until the next call.
    /// </summary>
    readonly BatchConfirmArgs _confirm = new();
    ConfigBatchManager? _config;

    protected ConfigBatchManager Config => _config ?? throw new InvalidOperationException($"{GetType().Name} has no settings yet.");

    protected Queue<BatchCommandArgs> Queue { get; } = new();

    public virtual void SetConfig(ConfigBatchManager config) => _config = config;

    public SlExecutionResult ExecuteCommand<T>(ISharedCommandArgs args)
        where T : ISharedCommand => ExecuteCommand(WireNames.OfCommand<T>(), args);

    public virtual SlExecutionResult CanExecuteCommand<T>(ISharedCommandArgs args)
        where T : ISharedCommand => Config.SharedLogic.CanExecuteCommand<T>(args);

    public abstract SlExecutionResult ExecuteCommand(string commandKey, ISharedCommandArgs args);

    public abstract void HandleRequestExecuteCommand(BatchCommandArgs args);

    public abstract void HandleExecuteConfirm(BatchConfirmArgs args);

    public virtual void SessionRecovery() => SendHead();

    /// <summary>
    /// Number is left at its default for the derived class to set before sending. Arguments that
    /// are not a SharedArgsMessage fail at the cast.
    /// </summary>
    protected BatchCommandArgs CreateMessage(string commandKey, ISharedCommandArgs args, string requestId) =>
        new()
        {
            SessionKey = Config.SessionId,
            ContextType = Config.ContextTypeNum,
            RequestId = requestId,
            CommandName = commandKey,
            CommandArgs = (SharedArgsMessage)args,
        };

    /// <summary>Sends the message at once unless another is in flight.</summary>
    protected void Enqueue(BatchCommandArgs message)
    {
        Queue.Enqueue(message);
        // A first message makes the count 1 and goes out; a second makes it 2 and waits.
        if (Queue.Count == 1)
            SendHead();
    }

    protected void SendHead()
    {
        if (Queue.TryPeek(out var head))
            transport.SendExecuteCommand(head);
    }

    protected void Confirm(BatchCommandArgs command, ExecutionResult result, string syncResultData = "") =>
        transport.SendExecuteCommandConfirm(_confirm.Set(command.SessionKey, command.ContextType, command.Number, result, syncResultData));
}
