namespace MasterServer;

/// <summary>Only logs the choice: reward tiles grant nothing.</summary>
public sealed class ManagerServerRewardTiles : IManagerServerRewardTiles
{
    public void OpenRewardTile(int playerId, int tileIndex) =>
        LoggerRewardTiles.LogDebug($"Open tile index: {tileIndex}, player:{playerId}");
}
