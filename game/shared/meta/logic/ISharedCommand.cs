namespace Game.Core.Shared;

/// <summary>A model that commands change.</summary>
public interface ISharedContext;

public interface ISharedCommandArgs;

/// <summary>A change to persistent data that runs identically on client and master.</summary>
public interface ISharedCommand
{
    SlExecutionResult Execute(ISharedContext context, ISharedCommandArgs args);

    /// <summary>Checks the command without changing anything.</summary>
    SlExecutionResult CanExecute(ISharedContext context, ISharedCommandArgs args);
}
