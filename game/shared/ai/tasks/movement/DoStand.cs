/*
 * Sets a zero direction and ends successfully in the same call.
 */
namespace Game.Match;

/// <summary>Stops walking.</summary>
public sealed class DoStand : AiAction
{
    protected override void Execute()
    {
        Bot.Stand();
        End(true);
    }
}
