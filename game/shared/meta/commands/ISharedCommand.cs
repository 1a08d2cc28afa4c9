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
