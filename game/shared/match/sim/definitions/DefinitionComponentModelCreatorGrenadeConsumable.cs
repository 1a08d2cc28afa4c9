/*
 * Supplies a new ModelGrenadeProjectile on each Create call, found under GAME_MODEL_CREATOR.
 */
namespace Game.Match;

public class DefinitionComponentModelCreatorGrenadeConsumable : IDefinitionGameModelCreator
{
    public string ComponentName => Constants.Components.GAME_MODEL_CREATOR;

    public ModelNetworkBase Create() => new ModelGrenadeProjectile();
}
