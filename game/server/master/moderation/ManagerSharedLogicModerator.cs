namespace MasterServer;

/// <summary>The table of the moderator commands. Its context names the account for which the current one runs.</summary>
public sealed class ManagerSharedLogicModerator : ManagerSharedLogicBase<IModelPlayerState>
{
    public ManagerSharedLogicModerator(Container container)
        : base(null!)
    {
        RegisterCommand(container.Make<CmdModeratorAddItem>());
        RegisterCommand(container.Make<CmdModeratorAddRating>());
        RegisterCommand(container.Make<CmdModeratorResetMyState>());
        RegisterCommand(container.Make<CmdModeratorSetMatchCount>());
        RegisterCommand(container.Make<CmdModeratorShutdownMaster>());
        RegisterCommand(container.Make<CmdModeratorMigrateDatabaseStates>());
    }

    public void SetContext(IModelPlayerState context) => Context = context;
}
