/*
 * Pairs the player input model with the controller type that processes it.
 */
namespace Game.Match;

public class DefinitionPlayerInputProcessor : DefinitionBase
{
    public override Type GetModelType() => typeof(ModelPlayerInput);

    public override Type GetControllerType() => typeof(ControllerPlayerInputProcessor);
}
