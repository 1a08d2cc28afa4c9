/*
 * Polls the result object given to SetContent and ends at the first value other than
 * ExecuteInProgress; a refusal raises no error here, so the caller has to read the result.
 */
using EngineCore.TaskSystem;

namespace App;

/// <summary>Waits until a command has been confirmed or refused.</summary>
public class DoWaitSlExecutionResult : BaseTask
{
    SlExecutionResult _executionResult = null!;

    public DoWaitSlExecutionResult SetContent(SlExecutionResult executionResult)
    {
        _executionResult = executionResult;
        return this;
    }

    protected override IEnumerator Execute()
    {
        while (_executionResult.GetResult() == ExecutionResult.ExecuteInProgress)
            yield return null;
    }
}
