/*
 * Passes its request straight to the executor; because it accepts every request, it has to stay
 * last in the handler's list, where the first match wins.
 */
using Game.Core.Shared;

namespace ApplicationSystems;

/// <summary>Executes and echoes any request at once.</summary>
public class RequestProcessDefaultTask(SharedLogicNetExecutor executor) : RequestProcessTask
{
    public override bool CanHandleRequest(BatchCommandArgs args) => true;

    public override RequestProcessTask Clone() => new RequestProcessDefaultTask(executor);

    protected override IEnumerator Execute()
    {
        executor.HandleRequestExecuteCommand(Args);
        yield break;
    }
}
