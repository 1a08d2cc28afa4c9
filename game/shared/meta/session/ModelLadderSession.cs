using Game.Match;
using Newtonsoft.Json;

namespace ApplicationSystems;

/// <summary>What a player's matchmaking has led to.</summary>
public class ModelLadderSession
{
    /// <summary>The match that the player was invited to; null before the invitation.</summary>
    [JsonConverter(typeof(NotifierPropertyJsonConverter<GameInfo?>))]
    public NotifierProperty<GameInfo?> Game { get; } = new();
}
