/*
 * Builds the level once at initialization and keeps its sections in order, the start section
 * first. ManagerSpawnPointZombieEscape takes every spawn place from that section, so a start
 * without a spawn point stops the initialization instead of the first spawn.
 */
using Game.Utilities;

namespace Game.Match;

/// <summary>Builds the level that the match's seed asks for, as a server needs it.</summary>
public class ManagerServerZombieEscapeMapGenerator(GameInfo gameInfo, World world) : IServerMapInitializer, IInitializable
{
    public IReadOnlyList<MapPart> GeneratedParts { get; private set; } = [];

    public void Initialize()
    {
        GeneratedParts = ZombieEscapeMapGenerator.BuildMap(
            world,
            gameInfo.customParams.GetCustomParam<int>(Constants.GameInfoParams.mapSeed),
            serverMap: true
        );
        if (GeneratedParts[0] is { CurrentSpawnPoint: null } start)
            throw new InvalidOperationException(
                $"{GetType().Name}. Not correct create map. \"{start.Object.Name}\" begins the level and has no spawn point."
            );
    }
}
