using Game.Match;

namespace ApplicationSystems;

/// <summary>What a player's matchmaking has led to.</summary>
public class ModelLadderSession
{
    /// <summary>The match that the player was invited to; null before the invitation.</summary>
    public NotifierProperty<GameInfo?> Game { get; } = new();
}
