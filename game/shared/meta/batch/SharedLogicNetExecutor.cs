namespace Game.Core.Shared;

/// <summary>
/// The initiating side of a context. It runs a command on its own copy first, then numbers and sends it; it never rolls back.
/// It runs the other side's requests too, and echoes each as a command of its own, so that both copies see one order.
/// </summary>
public sealed class SharedLogicNetExecutor(IBatchTransport transport) : SharedLogicNetWrapper(transport), IDisposable
{
    readonly Dictionary<uint, SlExecutionResult> _results = [];

    // An observer of the state may execute a command while another is still running. The outer one must be numbered first, as the
    // inner one builds on it, so both wait here until the outer one has ended.
    readonly List<(BatchCommandArgs Message, SlExecutionResult Pending)> _unnumbered = [];
    int _depth;

    uint _cmdCounter;
    uint _requestsCounter;
    bool _isDisposed;

    /// <summary>True while a command has run here that the other side has not confirmed.</summary>
    public bool HasUnconfirmedCommands => Queue.Count > 0;

    /// <summary>Refuses what <see cref="ExecuteCommand"/> would refuse: a caller may repeat a command until it can't be executed.</summary>
    public override SlExecutionResult CanExecuteCommand<T>(ISharedCommandArgs args) =>
        _isDisposed ? CreateSessionError() : base.CanExecuteCommand<T>(args);

    /// <summary>Gives the local result if that is a refusal; else a pending result that later takes the other side's code.</summary>
    public override SlExecutionResult ExecuteCommand(string commandKey, ISharedCommandArgs args) =>
        _isDisposed ? CreateSessionError() : Execute(CreateMessage(commandKey, args, ""), isEcho: false);

    /// <summary>Whether the request has been executed already.</summary>
    public bool IsRepeat(BatchCommandArgs request) => request.Number <= _requestsCounter;

    public override void HandleRequestExecuteCommand(BatchCommandArgs args)
    {
        if (_isDisposed)
            return;
        if (IsRepeat(args))
        {
            Confirm(args, ExecutionResult.AlreadyProcessed);
            LoggerBatchManager.LogWarning($"executor Repeat request execute:{args} num:{args.Number}");
            return;
        }
        _requestsCounter = args.Number;
        Execute(CreateMessage(args.CommandName, args.CommandArgs, args.RequestId), isEcho: true);
    }

    public override void HandleExecuteConfirm(BatchConfirmArgs args)
    {
        if (!_results.Remove(args.Number, out var pending))
        {
            LoggerBatchManager.LogDebug($"executor results not contain num: {args.Number} sessionNum{_cmdCounter}");
            return;
        }
        pending.SetResult(args.Result);
        pending.SetSyncResultData(args.SyncResultData);
        if (Queue.Peek().Number != args.Number)
            throw new ArgumentException($"executor Сommand sequence broken waiting:{Queue.Peek().Number} real:{args.Number}");
        Queue.Dequeue();
        SendHead();
    }

    public override void SessionRecovery()
    {
        LoggerSharedLogic.LogDebug("executor do recovery");
        base.SessionRecovery();
    }

    /// <summary>For an executor that is being replaced: its pending results end with an error, and it takes and sends nothing more.</summary>
    public void Dispose()
    {
        _isDisposed = true;
        foreach (var pending in _results.Values)
            pending.SetResult(ExecutionResult.MiscError);
        _results.Clear();
        Queue.Clear();
    }

    static SlExecutionResult CreateSessionError() => SlExecutionResult.Error("The session of this command has ended.");

    SlExecutionResult Execute(BatchCommandArgs message, bool isEcho)
    {
        var place = _unnumbered.Count;
        _depth++;
        try
        {
            var local = Config.SharedLogic.ExecuteCommand(message.CommandName, message.CommandArgs);
            // The other side waits for the echo of a request, even if it has failed here.
            if (!isEcho && !local.IsDone)
                return local;
            if (!isEcho)
                LoggerBatchManager.LogDebug(
                    $"executor session:{Secret.Hash(Config.SessionId)} ExecuteCommand:{message.CommandName} args:{message.CommandArgs}"
                );
            var pending = new SlExecutionResult(ExecutionResult.ExecuteInProgress);
            _unnumbered.Insert(place, (message, pending));
            return pending;
        }
        finally
        {
            if (--_depth == 0)
                NumberAndEnqueue();
        }
    }

    void NumberAndEnqueue()
    {
        while (_unnumbered.Count > 0)
        {
            var (message, pending) = _unnumbered[0];
            _unnumbered.RemoveAt(0);
            message.Number = ++_cmdCounter;
            _results[message.Number] = pending;
            Enqueue(message);
        }
    }
}
