namespace Game.Core.Shared;

/// <summary>The base of all commands. A command that has a check calls it itself at the start of its execution.</summary>
public abstract class SharedCommandAbstract<TContext, TArgs> : ISharedCommand
    where TContext : class, ISharedContext
    where TArgs : SharedArgsMessage, new()
{
    public static TArgs CreateEmptyArgs() => new();

    public TArgs GetEmptyArgs() => new();

    public SlExecutionResult Execute(ISharedContext context, ISharedCommandArgs args) =>
        args is TArgs expected ? Execute((TContext)context, expected) : RefuseArgs(args);

    public SlExecutionResult CanExecute(ISharedContext context, ISharedCommandArgs args) =>
        args is TArgs expected ? CanExecute((TContext)context, expected) : RefuseArgs(args);

    public virtual SlExecutionResult CanExecute(TContext context, TArgs args) => SlExecutionResult.Done("");

    public abstract SlExecutionResult Execute(TContext context, TArgs args);

    /// <summary>Any client can send them, so they are no reason for an exception.</summary>
    SlExecutionResult RefuseArgs(ISharedCommandArgs args)
    {
        var refusal = $"{GetType().Name} takes {typeof(TArgs).Name}, not {args.GetType().Name}.";
        LoggerSharedLogic.LogWarning(refusal);
        return SlExecutionResult.Error(refusal);
    }
}
