/*
 * Answers every command, and every question whether one can run, with a new Done result, without
 * looking at the command's type, key or arguments.
 */
namespace MasterServer;

/// <summary>A command table that reports success and changes nothing.</summary>
public class ClientLocalHostSharedLogicMock : IManagerSharedLogic
{
    public SlExecutionResult ExecuteCommand<T>(ISharedCommandArgs args)
        where T : ISharedCommand => new(ExecutionResult.Done);

    public SlExecutionResult CanExecuteCommand<T>(ISharedCommandArgs args)
        where T : ISharedCommand => new(ExecutionResult.Done);

    public SlExecutionResult ExecuteCommand(string commandKey, ISharedCommandArgs args) => new(ExecutionResult.Done);
}
