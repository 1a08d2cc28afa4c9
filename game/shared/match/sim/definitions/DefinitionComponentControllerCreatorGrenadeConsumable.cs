/*
 * Supplies a new ControllerGrenade on each Create call, not yet injected or initialised.
 */
namespace Game.Match;

public class DefinitionComponentControllerCreatorGrenadeConsumable : IDefinitionGameControllerCreator
{
    public string ComponentName => Constants.Components.GAME_CONTROLLER_CREATOR;

    public IControllerDef Create() => new ControllerGrenade();
}
