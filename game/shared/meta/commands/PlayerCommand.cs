namespace ApplicationSystems.DataModels;

/// <summary>A command on a player's state. It is applied only if its check passes, so a refusal changes nothing.</summary>
public abstract class PlayerCommand<TArgs> : SharedCommandAbstract<IModelPlayerState, TArgs>
    where TArgs : SharedArgsMessage, new()
{
    public override SlExecutionResult Execute(IModelPlayerState context, TArgs args)
    {
        var check = CanExecute(context, args);
        return check.IsDone ? Apply(context, args) : check;
    }

    protected static SlExecutionResult Done(string message = "") => new(ExecutionResult.Done, message);

    protected static SlExecutionResult Error(string message) => SlExecutionResult.Error(message);

    protected static SlExecutionResult Lacks(string itemId, int count, string message = "") =>
        new SlExecutionResultExtended(ExecutionResult.NoResources, new ResultNoResources().Add(itemId, count), message);

    protected abstract SlExecutionResult Apply(IModelPlayerState context, TArgs args);

    /// <summary>Turns a failure of the work into an error result that names the command.</summary>
    protected SlExecutionResult Guarded(Func<SlExecutionResult> work)
    {
        try
        {
            return work();
        }
        catch (Exception exception)
        {
            var message = $"{GetType().Name} Execute error{exception.Message} {exception.StackTrace}";
            // Only the code travels to the client, so without this line nobody would learn of a failure on the master.
            LoggerSharedLogic.LogException(message);
            return Error(message);
        }
    }
}
