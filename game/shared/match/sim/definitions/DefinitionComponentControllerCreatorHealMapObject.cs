/*
 * Supplies a new ControllerHealMapObject on each Create call, not yet injected or initialised.
 */
namespace Game.Match;

public class DefinitionComponentControllerCreatorHealMapObject : IDefinitionGameControllerCreator
{
    public string ComponentName => Constants.Components.GAME_CONTROLLER_CREATOR;

    public IControllerDef Create() => new ControllerHealMapObject();
}
