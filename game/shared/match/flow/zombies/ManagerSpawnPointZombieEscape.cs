namespace Game.Match;

/// <summary>Spawns everybody at the start of the generated level.</summary>
public class ManagerSpawnPointZombieEscape(ManagerServerZombieEscapeMapGenerator mapGenerator) : IManagerSpawnPoints
{
    public SpawnPlace GetSpawnPoint(TeamNumber team) => mapGenerator.GeneratedParts[0].CurrentSpawnPoint!.GetSpawnPoint();
}
