using System.Globalization;

namespace Game.Core.Shared;

/// <summary>
/// The authoritative side of a context. It runs each command number once and confirms it. A command that it wants itself is sent as a
/// request and runs here, from the stored copy, only when the other side echoes it.
/// </summary>
public sealed class SharedLogicNetRequestor(IBatchTransport transport) : SharedLogicNetWrapper(transport)
{
    readonly Dictionary<string, SlExecutionResult> _requestResults = [];
    uint _cmdCounter;
    uint _requestsCounter;

    // The first plain command shows that the other side has built its wrapper and can take requests.
    bool _requestsIsRun;

    public override void SetConfig(ConfigBatchManager config)
    {
        base.SetConfig(config);
        _requestsIsRun = false;
    }

    /// <summary>The other side has loaded the context anew: it numbers from 1 again and has forgotten the request in flight.</summary>
    public void RestartCommands()
    {
        _cmdCounter = 0;
        _requestsIsRun = false;
    }

    /// <summary>Requests the command. The pending result takes the code of its execution here.</summary>
    public override SlExecutionResult ExecuteCommand(string commandKey, ISharedCommandArgs args)
    {
        var request = CreateRequest(commandKey, args, (_requestsCounter + 1).ToString(CultureInfo.InvariantCulture));
        var pending = _requestResults[request.RequestId];
        Enqueue(request);
        return pending;
    }

    /// <summary>Takes over stored requests. They start to flow after the first plain command, or at a session recovery.</summary>
    public void ExecuteRequests(IEnumerable<BatchCommandArgs> requests)
    {
        foreach (var stored in requests)
            Queue.Enqueue(CreateRequest(stored.CommandName, stored.CommandArgs, stored.RequestId));
    }

    /// <summary>
    /// Copies of the requests that the other side has not echoed, as they are stored. Their ids are positions, because the next session
    /// counts its own requests from where these end.
    /// </summary>
    public List<BatchCommandArgs> GetNotDoneRequests() =>
        [
            .. Queue.Select(
                (request, position) =>
                    new BatchCommandArgs
                    {
                        Number = request.Number,
                        ContextType = request.ContextType,
                        RequestId = position.ToString(CultureInfo.InvariantCulture),
                        CommandName = request.CommandName,
                        CommandArgs = request.CommandArgs,
                    }
            ),
        ];

    public void ClearRequests() => Queue.Clear();

    public override void HandleRequestExecuteCommand(BatchCommandArgs args)
    {
        if (args.Number <= _cmdCounter)
        {
            Confirm(args, ExecutionResult.AlreadyProcessed);
            LoggerBatchManager.LogWarning($"requestor Repeat execute allready command:{args} num:{args.Number}");
            return;
        }
        LoggerSharedLogic.LogDebug($"requestor HandleRequestExecuteCommand {args}");
        if (_requestResults.TryGetValue(args.RequestId, out var pending))
            HandleEcho(args, pending);
        else
            HandlePlainCommand(args);
    }

    /// <summary>Does nothing: a request is answered by its echo.</summary>
    public override void HandleExecuteConfirm(BatchConfirmArgs args) { }

    BatchCommandArgs CreateRequest(string commandKey, ISharedCommandArgs args, string requestId)
    {
        var request = CreateMessage(commandKey, args, requestId);
        request.Number = ++_requestsCounter;
        _requestResults.Add(requestId, new(ExecutionResult.ExecuteInProgress));
        return request;
    }

    void HandlePlainCommand(BatchCommandArgs command)
    {
        if (Config.UseWhiteList && !Config.WhiteList.Contains(command.CommandName))
        {
            LoggerBatchManager.LogWarning($"requestor Request not exist:{command}");
            Confirm(command, ExecutionResult.RequestNotExist);
            return;
        }
        Complete(command, Config.SharedLogic.ExecuteCommand(command.CommandName, command.CommandArgs));
        if (_requestsIsRun)
            return;
        _requestsIsRun = true;
        SendHead();
    }

    void HandleEcho(BatchCommandArgs echo, SlExecutionResult pending)
    {
        if (!Queue.TryPeek(out var request) || request.RequestId != echo.RequestId)
        {
            LoggerBatchManager.LogException($"requestor Requests sequence broken! Args:{echo}");
            return;
        }
        var result = Config.SharedLogic.ExecuteCommand(request.CommandName, request.CommandArgs);
        pending.SetResult(result.GetResult());
        _requestResults.Remove(echo.RequestId);
        Queue.TryDequeue(out _);
        Complete(echo, result);
        SendHead();
    }

    void Complete(BatchCommandArgs command, SlExecutionResult result)
    {
        _cmdCounter = command.Number;
        Confirm(command, result.GetResult(), result.SyncResultData);
        LoggerBatchManager.LogDebug($"requestor Execute:{command} result:{result.GetResult()} requests:{_requestResults.Count}");
    }
}
