namespace Game.Match;

/// <summary>Everybody begins at the beginning of the level.</summary>
public class ManagerSpawnPointZombieEscape(ManagerServerZombieEscapeMapGenerator mapGenerator) : IManagerSpawnPoints
{
    public SpawnPlace GetSpawnPoint(TeamNumber team) => mapGenerator.GeneratedParts[0].CurrentSpawnPoint!.GetSpawnPoint();
}
