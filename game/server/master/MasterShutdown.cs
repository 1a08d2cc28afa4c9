namespace MasterServer;

/// <summary>Takes a running master off the network and saves everything, for the console and for moderators.</summary>
public sealed class MasterShutdown(
    INetServer server,
    ManagerMasterClientRequestHandler clientHandler,
    ManagerMasterPlayerStates playerStates
)
{
    public IEnumerator StopAndSave()
    {
        var stop = server.StopServer();
        while (!stop.IsCompleted)
            yield return null;
        clientHandler.CloseAllSessions();
        playerStates.Dispose();
    }
}
