namespace MasterServer;

/// <summary>A game server holds no player states. Its copy of a player command succeeds, and the master's copy does the work.</summary>
public sealed class PlayerRequestFromPeerExecute : IPlayerRequestExecute
{
    public SlExecutionResult RequestExecuteSharedCommand(int accId, string commandKey, ISharedCommandArgs args) =>
        SlExecutionResult.Done("");
}
