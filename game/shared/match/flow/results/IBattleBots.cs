using ApplicationSystems;

namespace Game.Match;

/// <summary>Knows which characters of a battle are bots.</summary>
public interface IBattleBots
{
    /// <summary>The characters by the id of their bot, which no player has.</summary>
    IReadOnlyDictionary<int, ID> BotIdCharacterMap { get; }
}
