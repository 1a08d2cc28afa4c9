namespace MasterServer;

/// <summary>Replaces the moderator's own state with a new one that has no preset, and closes his session.</summary>
[CommandName(WireNames.CmdModeratorResetMyState)]
public sealed class CmdModeratorResetMyState(
    IDefinitionHolder definitions,
    ManagerMasterSessions sessions,
    ManagerMasterPlayerStates playerStates,
    World world
) : CmdModerator<SharedArgsMessage>
{
    protected override string Perform(IModelPlayerState moderator, SharedArgsMessage args)
    {
        var id = moderator.PlayerState.playerId;
        var entry = playerStates.GetModelPlayerState(id);
        entry.PlayerState = ModelPlayerState.CreateNew(id, definitions);
        entry.PlayerState.presets.Clear();
        entry.CountCommand(world.GameTime);
        sessions.ForceCloseSession(id);
        return Green("Done");
    }
}
