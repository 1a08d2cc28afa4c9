namespace Game.Match;

/// <summary>Provides the spawn points of each team.</summary>
public interface IManagerSpawnPoints
{
    SpawnPlace GetSpawnPoint(TeamNumber team);
}

/// <param name="Direction">The way the character looks first.</param>
public readonly record struct SpawnPlace(Vector3 Position, Vector3 Direction);
