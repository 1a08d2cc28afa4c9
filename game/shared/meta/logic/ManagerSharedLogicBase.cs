/*
 * Registers commands and runs them on the shared context, found either by class or by wire name.
 * Both routes end in Execute, which turns an exception into an error result, so callers have to
 * inspect the result. Commands have to be registered before use, since an unknown one yields
 * CommandNotFound.
 */
namespace Game.Core.Shared;

/// <summary>A table of commands that all run on one context. A command that throws gives an error result; nothing is rolled back.</summary>
public abstract class ManagerSharedLogicBase<TContext>(TContext context) : IManagerSharedLogic
    where TContext : class, ISharedContext
{
    readonly Dictionary<string, ISharedCommand> _commands = [];
    readonly Dictionary<Type, ISharedCommand> _commandsHolder = [];

    protected TContext Context { get; set; } = context;

    public void RegisterCommand<T>(T command)
        where T : ISharedCommand
    {
        // The key is the type argument, not the runtime class, so register and execute with the
        // same T. A second registration of it throws.
        _commandsHolder.Add(typeof(T), command);
        _commands.Add(WireNames.OfCommand<T>(), command);
    }

    public SlExecutionResult ExecuteCommand<T>(ISharedCommandArgs args)
        where T : ISharedCommand =>
        _commandsHolder.TryGetValue(typeof(T), out var command) ? Execute(command, args) : NotFound(typeof(T).Name);

    public SlExecutionResult ExecuteCommand(string commandKey, ISharedCommandArgs args) =>
        _commands.TryGetValue(commandKey, out var command) ? Execute(command, args) : NotFound(commandKey);

    public SlExecutionResult CanExecuteCommand<T>(ISharedCommandArgs args)
        where T : ISharedCommand
    {
        if (!_commandsHolder.TryGetValue(typeof(T), out var command))
            return NotFound(typeof(T).Name);
        try
        {
            // The context is read on each call, so one that a subclass swaps in applies from the
            // next command.
            return command.CanExecute(Context, args);
        }
        catch (Exception exception)
        {
            return SlExecutionResult.Error(exception.Message);
        }
    }

    SlExecutionResult Execute(ISharedCommand command, ISharedCommandArgs args)
    {
        try
        {
            return command.Execute(Context, args);
        }
        catch (Exception exception)
        {
            // Only execution logs the stack trace; a failed check returns just the message.
            LoggerSharedLogic.LogException($"{exception.Message} {exception.StackTrace}");
            return SlExecutionResult.Error(exception.Message);
        }
    }

    SlExecutionResult NotFound(string commandKey)
    {
        LoggerSharedLogic.LogWarning($"SharedLogichManager: {GetType().Name} not find command:{commandKey}.");
        return new(ExecutionResult.CommandNotFound);
    }
}
