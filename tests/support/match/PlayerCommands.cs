/*
 * Records the commands a battle issues for its players instead of executing them. GetSharedLogic
 * hands out this same object for the peer context, so ExecuteCommand is called on it and the
 * arguments land in Commands in the order of the calls. The other members throw, so a battle that
 * begins to need one fails visibly.
 */
namespace Tests.Simulation;

/// <summary>Takes the commands that the battle wants to be run on its players' data.</summary>
public sealed class PlayerCommands : ISharedLogicsHolder, IManagerSharedLogic
{
    /// <summary>
    /// Nothing here empties the list, so it keeps growing for as long as the object is used.
    /// </summary>
    public List<SharedArgsPlayerCommand> Commands { get; } = [];

    /// <summary>
    /// Any context but Peer yields null and false.
    /// </summary>
    public bool GetSharedLogic(ContextType type, out IManagerSharedLogic? logic)
    {
        logic = type == ContextType.Peer ? this : null;
        return logic is not null;
    }

    /// <summary>
    /// Reports success every time and drops the key. Arguments of another type fail at the cast.
    /// </summary>
    public SlExecutionResult ExecuteCommand(string commandKey, ISharedCommandArgs args)
    {
        Commands.Add((SharedArgsPlayerCommand)args);
        return SlExecutionResult.Done("");
    }

    public bool GetSharedLogic<T>(ContextType type, out T logic)
        where T : class, IManagerSharedLogic => throw new NotSupportedException();

    public void SetSharedLogic(ContextType type, IManagerSharedLogic logic, bool force) => throw new NotSupportedException();

    public List<IManagerSharedLogic> GetAll() => throw new NotSupportedException();

    public bool GetContext(ContextType type, out ISharedContext context) => throw new NotSupportedException();

    public bool GetContext<T>(ContextType type, out T context)
        where T : class, ISharedContext => throw new NotSupportedException();

    public void SetContext(ContextType type, ISharedContext context, bool setForce) => throw new NotSupportedException();

    public SlExecutionResult ExecuteCommand<T>(ISharedCommandArgs args)
        where T : ISharedCommand => throw new NotSupportedException();

    public SlExecutionResult CanExecuteCommand<T>(ISharedCommandArgs args)
        where T : ISharedCommand => throw new NotSupportedException();
}
