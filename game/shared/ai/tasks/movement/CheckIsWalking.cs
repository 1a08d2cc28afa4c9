namespace Game.Match;

/// <summary>Whether the bot has a move direction.</summary>
public sealed class CheckIsWalking : AiCondition
{
    protected override bool Check() => Agent.Model.MoveDirection.Value != ExactNormalizedVector2.Zero;
}
