using Game.Utilities;

namespace Game.Match;

/// <summary>Builds the same level that the server has.</summary>
public class ManagerClientZombieEscapeMapGenerator(GameInfo gameInfo, World world) : IInitializable
{
    public void Initialize() =>
        ZombieEscapeMapGenerator.BuildMap(
            world,
            gameInfo.customParams.GetCustomParam<int>(Constants.GameInfoParams.mapSeed),
            serverMap: false
        );
}
