namespace Tests.Shop;

/// <summary>What players own at first and pay for upgrades in tests that count it, so that balancing the game breaks none of them.</summary>
public static class TestPrices
{
    public const int Coins = 300;
    public const int Diamonds = 30;

    const int TopLevel = 10;

    /// <summary>Level 2 costs 2 shards and 50 coins, and each further one twice as much. Call it before a player is created.</summary>
    public static void Set(World world)
    {
        var definitions = world.Resources.Load<DefinitionHolderProject>("DefinitionHolder")!;
        var start = ((DefinitionPlayerState)definitions[DefinitionConst.definitionPlayerState]).startItems;
        start.RemoveAll(item => item.itemId is DefinitionConst.soft or DefinitionConst.hard);
        start.InsertRange(0, [new(DefinitionConst.soft, Coins, 0), new(DefinitionConst.hard, Diamonds, 0)]);
        definitions.GetGameMeta().upgradesPrice =
        [
            .. Enumerable
                .Range(0, TopLevel - 1)
                .Select(step => new DefinitionUpgradePrice
                {
                    level = (short)(step + 2),
                    shards = (short)(2 << step),
                    soft = (short)(50 << step),
                }),
        ];
    }
}
