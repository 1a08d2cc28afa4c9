using System.Numerics;

namespace Game.Match;

/// <summary>Says where the characters of a team begin, the first time and after each death.</summary>
public interface IManagerSpawnPoints
{
    SpawnPlace GetSpawnPoint(TeamNumber team);
}

/// <param name="Direction">The way the character looks first.</param>
public readonly record struct SpawnPlace(Vector3 Position, Vector3 Direction);
