namespace Game.Core.Shared;

/// <summary>Executes commands on one context, either locally or on both sides.</summary>
public interface IManagerSharedLogic
{
    SlExecutionResult ExecuteCommand<T>(ISharedCommandArgs args)
        where T : ISharedCommand;

    SlExecutionResult CanExecuteCommand<T>(ISharedCommandArgs args)
        where T : ISharedCommand;

    /// <param name="commandKey">The command's name in <see cref="WireNames"/>.</param>
    SlExecutionResult ExecuteCommand(string commandKey, ISharedCommandArgs args);
}
