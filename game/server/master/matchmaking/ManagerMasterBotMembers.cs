namespace MasterServer;

/// <summary>Hands out the bot records and gives each bot a random nickname and skin for its match.</summary>
public sealed class ManagerMasterBotMembers(DefinitionBotsBalance botsBalance, IDefinitionHolder definitions, World world) : IInitializable
{
    /// <summary>A draw selects the first row whose threshold is above it.</summary>
    static readonly (TypeRarity Rarity, int Threshold)[] _chances =
    [
        (TypeRarity.legendary, 10),
        (TypeRarity.mythical, 35),
        (TypeRarity.epic, 85),
        (TypeRarity.superRare, 160),
        (TypeRarity.rare, 260),
        (TypeRarity.normal, 385),
    ];

    List<string?> _nickNames = [];
    List<DefinitionSkin> _skins = [];

    public void Initialize()
    {
        _nickNames = [.. botsBalance.bots.Select(bot => bot.Nick).Distinct().OrderBy(_ => world.Host.Random.Float(0, 1))];
        _skins = [.. definitions.GetDefinitions(typeof(DefinitionSkin)).Cast<DefinitionSkin>().Where(skin => skin.useInMmRandom)];
    }

    public DefinitionParamsAi GetBot(int id) =>
        botsBalance.bots.Find(bot => bot.id == id) ?? throw new KeyNotFoundException($"The bots balance has no bot with the id {id}.");

    /// <summary>Draws from the half of the names that was used longest ago, so that the bots of one match rarely share a name.</summary>
    public void SetRandomNickName(DefinitionParamsAi bot)
    {
        var index = world.Host.Random.Int(0, (_nickNames.Count + 1) / 2);
        bot.Nick = _nickNames[index];
        _nickNames.RemoveAt(index);
        _nickNames.Add(bot.Nick);
    }

    /// <param name="random">The draw that decides the rarity; 0 to have one drawn.</param>
    /// <returns>False if no skin has the rarity. The bot keeps its own then.</returns>
    public bool SetRandomSkin(DefinitionParamsAi bot, int random)
    {
        if (random == 0)
            random = world.Host.Random.Int(0, _chances[^1].Threshold);
        var row = Array.FindIndex(_chances, chance => chance.Threshold > random);
        var skins = row < 0 ? [] : _skins.FindAll(skin => skin.rare == _chances[row].Rarity);
        if (skins.Count == 0)
        {
            LoggerLadder.LogWarning($"Can't set randomSkin:{random} + ex:no skin for bots has this rarity");
            return false;
        }
        bot.Skin = skins[world.Host.Random.Int(0, skins.Count)].DefinitionId;
        return true;
    }
}
