namespace Game.Core.Shared;

/// <summary>The player-state commands, as the lobby and its screens receive them.</summary>
public interface IManagerSharedLogicClient : IManagerSharedLogic;

/// <summary>Looks the player's commands up at every call, so that screens reach those of the current master session.</summary>
public class SharedLogicClientAdapter(ISharedLogicsHolder sharedLogics) : IManagerSharedLogicClient
{
    IManagerSharedLogic Current =>
        sharedLogics.GetSharedLogic<IManagerSharedLogic>(ContextType.PlayerState, out var logic)
            ? logic
            : throw new InvalidOperationException("The player's state has not been loaded from the master yet.");

    public SlExecutionResult ExecuteCommand<T>(ISharedCommandArgs args)
        where T : ISharedCommand => Current.ExecuteCommand<T>(args);

    public SlExecutionResult CanExecuteCommand<T>(ISharedCommandArgs args)
        where T : ISharedCommand => Current.CanExecuteCommand<T>(args);

    public SlExecutionResult ExecuteCommand(string commandKey, ISharedCommandArgs args) => Current.ExecuteCommand(commandKey, args);
}
