namespace Game.Core.Shared;

/// <summary>A model that commands change.</summary>
public interface ISharedContext;

public interface ISharedCommandArgs;

/// <summary>A change of lasting data that runs the same on every side.</summary>
public interface ISharedCommand
{
    SlExecutionResult Execute(ISharedContext context, ISharedCommandArgs args);

    /// <summary>Changes nothing.</summary>
    SlExecutionResult CanExecute(ISharedContext context, ISharedCommandArgs args);
}

/// <summary>Executes commands on one context, here or also on the other side: the caller can't tell.</summary>
public interface IManagerSharedLogic
{
    SlExecutionResult ExecuteCommand<T>(ISharedCommandArgs args) where T : ISharedCommand;

    SlExecutionResult CanExecuteCommand<T>(ISharedCommandArgs args) where T : ISharedCommand;

    /// <param name="commandKey">The name of the command's class.</param>
    SlExecutionResult ExecuteCommand(string commandKey, ISharedCommandArgs args);
}
