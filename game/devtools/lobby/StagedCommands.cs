namespace Game.DevTools;

/// <summary>Runs the player's real commands locally, and plays the master's part where a step asks for it.</summary>
public sealed class StagedCommands(IModelPlayerState player, Container container) : IManagerSharedLogicClient
{
    readonly ManagerSharedLogicClient _table = new(player, container);
    readonly Queue<SlExecutionResult> _pending = [];

    /// <summary>The names of the commands that were run, oldest first.</summary>
    public List<string> Executed { get; } = [];

    /// <summary>The names of the commands that fail without a reason.</summary>
    public HashSet<string> Refused { get; } = [];

    /// <summary>The names of the commands that throw.</summary>
    public HashSet<string> Broken { get; } = [];

    /// <summary>While true, a successful command stays in progress until <see cref="Confirm"/>.</summary>
    public bool WaitsForMaster { get; set; }

    public SlExecutionResult CanExecuteCommand<T>(ISharedCommandArgs args)
        where T : ISharedCommand =>
        Refused.Contains(WireNames.OfCommand<T>()) ? SlExecutionResult.Error() : _table.CanExecuteCommand<T>(args);

    public SlExecutionResult ExecuteCommand<T>(ISharedCommandArgs args)
        where T : ISharedCommand => ExecuteCommand(WireNames.OfCommand<T>(), args);

    public SlExecutionResult ExecuteCommand(string commandKey, ISharedCommandArgs args)
    {
        if (Broken.Contains(commandKey))
            throw new InvalidOperationException($"{commandKey} is broken on this stage.");
        Executed.Add(commandKey);
        var result = Refused.Contains(commandKey) ? SlExecutionResult.Error() : _table.ExecuteCommand(commandKey, args);
        if (WaitsForMaster && result.IsDone)
        {
            result.SetResult(ExecutionResult.ExecuteInProgress);
            _pending.Enqueue(result);
        }
        return result;
    }

    /// <summary>Answers every command that is in progress.</summary>
    public void Confirm(string data = "", ExecutionResult code = ExecutionResult.Done)
    {
        while (_pending.TryDequeue(out var result))
        {
            result.SetSyncResultData(data);
            result.SetResult(code);
        }
    }
}
