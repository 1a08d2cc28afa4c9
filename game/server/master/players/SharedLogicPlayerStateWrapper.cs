namespace MasterServer;

/// <summary>Tells the cache of every command executed on a player's state, so that the state is saved in time.</summary>
public sealed class SharedLogicPlayerStateWrapper(IManagerSharedLogic sharedLogic, ModelPlayerStateHolder holder, World world)
    : IManagerSharedLogic
{
    public SlExecutionResult ExecuteCommand<T>(ISharedCommandArgs args)
        where T : ISharedCommand => CountUse(sharedLogic.ExecuteCommand<T>(args));

    public SlExecutionResult CanExecuteCommand<T>(ISharedCommandArgs args)
        where T : ISharedCommand => sharedLogic.CanExecuteCommand<T>(args);

    public SlExecutionResult ExecuteCommand(string commandKey, ISharedCommandArgs args) =>
        CountUse(sharedLogic.ExecuteCommand(commandKey, args));

    SlExecutionResult CountUse(SlExecutionResult result)
    {
        holder.LastUseTime = (float)world.GameTime;
        // A refused command has changed nothing, and a client could cause a save a second with them.
        if (result.IsDone)
            holder.CountCommand(world.GameTime);
        return result;
    }
}
