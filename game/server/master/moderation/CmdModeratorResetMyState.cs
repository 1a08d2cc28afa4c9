namespace MasterServer;

/// <summary>Replaces the moderator's own state with a new one that has no preset, and closes his session.</summary>
[CommandName(WireNames.CmdModeratorResetMyState)]
public sealed class CmdModeratorResetMyState(
    IDefinitionHolder definitions,
    ManagerMasterSessions sessions,
    ManagerMasterPlayerStates playerStates
) : CmdModerator<SharedArgsMessage>
{
    protected override string Perform(IModelPlayerState moderator, SharedArgsMessage args)
    {
        var id = moderator.PlayerState.playerId;
        var state = ModelPlayerState.CreateNew(id, definitions);
        state.presets.Clear();
        playerStates.Replace(state);
        sessions.ForceCloseSession(id);
        return Green("Done");
    }
}
