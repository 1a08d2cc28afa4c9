/*
 * Takes the position from the bot's model and ends successfully in the same call.
 */
namespace Game.Match;

/// <summary>Gives the bot's own position.</summary>
public sealed class UpdateCharacterPosition(Parameter<Vector3> movePosition) : AiAction
{
    protected override void Execute()
    {
        movePosition.Value = Agent.Model.Position.Value;
        End(true);
    }
}
