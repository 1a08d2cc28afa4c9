/*
 * Supplies a new ModelHealMapObject on each Create call, found under GAME_MODEL_CREATOR.
 */
namespace Game.Match;

public class DefinitionComponentModelCreatorHealMapObject : IDefinitionGameModelCreator
{
    public string ComponentName => Constants.Components.GAME_MODEL_CREATOR;

    public ModelNetworkBase Create() => new ModelHealMapObject();
}
