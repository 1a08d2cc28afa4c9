namespace Game.Core.Shared;

public enum ExecutionResult
{
    Done = 1,
    CommandNotFound = 2,
    MiscError = 3,
    NoResources = 4,
    NoDefinition = 5,
    NoInGameMeta = 6,
    AddInRequests = 7,
    AlreadyProcessed = 65,
    HashError = 66,
    TimeOutError = 67,
    ExecuteInProgress = 68,
    RequestNotExist = 69,
}

/// <summary>What became of a command on the player's data. While the other side still has to confirm it, it changes in place.</summary>
public class SlExecutionResult(ExecutionResult result, string message = "")
{
    ExecutionResult _result = result;

    /// <summary>What the deciding side worked out for the asking one.</summary>
    public string SyncResultData { get; private set; } = "";

    public string ResultHash { get; private init; } = "";

    public string Message { get; } = message;

    public bool IsDone => _result == ExecutionResult.Done;

    public static SlExecutionResult Done(string resultHash) => new(ExecutionResult.Done) { ResultHash = resultHash };

    public static SlExecutionResult Error(string message = "") => new(ExecutionResult.MiscError, message);

    public ExecutionResult GetResult() => _result;

    public void SetResult(ExecutionResult result) => _result = result;

    public void SetSyncResultData(string data) => SyncResultData = data;
}
