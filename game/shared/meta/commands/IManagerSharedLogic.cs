namespace Game.Core.Shared;

/// <summary>Executes commands on one context, either locally or on both sides.</summary>
public interface IManagerSharedLogic
{
    SlExecutionResult ExecuteCommand<T>(ISharedCommandArgs args)
        where T : ISharedCommand;

    SlExecutionResult CanExecuteCommand<T>(ISharedCommandArgs args)
        where T : ISharedCommand;

    /// <param name="commandKey">The name of the command's class.</param>
    SlExecutionResult ExecuteCommand(string commandKey, ISharedCommandArgs args);
}
