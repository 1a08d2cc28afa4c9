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

/// <summary>The result of a shared-logic command. It is updated in place when the confirmation arrives.</summary>
public class SlExecutionResult(ExecutionResult result, string message = "")
{
    ExecutionResult _result = result;

    /// <summary>Data that the authoritative side returns to the requester.</summary>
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
