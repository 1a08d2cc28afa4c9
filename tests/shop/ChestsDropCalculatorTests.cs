/*
 * Checks what ChestsDropCalculator puts into a box: drop rates, the growth of luck, the sharing
 * out of shards and the chances shown to a player. The tests adjust the definitions and the
 * player's state in a MasterShop, then build a calculator with a fixed seed, so results repeat
 * from run to run. Definitions must be in place before Create, which initializes the calculator
 * with them. Rates are tested statistically, the other rules with exact numbers.
 */
using Tests.Meta;

namespace Tests.Shop;

public sealed class ChestsDropCalculatorTests : IDisposable
{
    const string Separator = "Def_Weapon_Separator";

    /// <summary>The rolls of the chest that <see cref="DefineShardChest"/> defines.</summary>
    const int Rolls = 30;

    readonly MasterShop _shop = new();

    ModelPlayerState State => _shop.State;
    DefinitionChest Chest => (DefinitionChest)_shop.Definitions[DefinitionConst.definitionChest];

    public void Dispose() => _shop.Dispose();

    [Fact]
    public void EveryRateOfAHundredThousandBoxesIsWithinFourStandardDeviations()
    {
        const int Boxes = 100_000;
        const float Luck = 3;
        const float SkinLuck = 2;
        var coinRow = Chest.permanentItems.Find(row => row.definitionId == DefinitionConst.soft)!;
        // Makes coins certain, so that they can be read from each drop below and their average is
        // taken over the full number of boxes.
        coinRow.chance = 1;
        var calculator = Create();
        Dictionary<string, int> hits = [];
        var coins = 0L;
        for (var box = 0; box < Boxes; box++)
        {
            // Opening a box changes the luck, so it is set back each time to keep the chances
            // equal for all boxes.
            State.lucky.Value = Luck;
            State.skinLucky.Value = SkinLuck;
            var drop = calculator.GetChestItems(1, State);
            coins += drop[DefinitionConst.soft];
            foreach (var id in drop.Keys)
                hits[id] = hits.GetValueOrDefault(id) + 1;
        }

        // The shard row is left out because its drops appear under the ids of single items'
        // shards.
        foreach (var row in Chest.permanentItems.Where(row => row.definitionId != DefinitionConst.shard))
            AssertRate(row.definitionId, row.chance);
        // The chance that no earlier row has hit. If a row hits with 0.3, the next is reached in
        // 0.7 of the boxes. It carries over from items to skins, and rows without candidates leave
        // it unchanged.
        var reach = 1.0;
        foreach (var (list, luck) in new[] { (Chest.dropItemList, Luck), (Chest.dropSkinsBonus, SkinLuck) })
        foreach (var row in Chest.rareChances)
        {
            var candidates = list.FindAll(id => State.FindItem(id) is null && ((IRareItem)_shop.Definitions[id]).Rarity == row.rarity);
            if (candidates.Count == 0)
                continue;
            foreach (var id in candidates)
                AssertRate(id, reach * luck * row.baseChance / candidates.Count);
            reach *= 1 - luck * row.baseChance;
        }
        // The difference between the two counts changes by at most one per box, so its standard
        // deviation is at most the square root of the number of boxes.
        Assert.Equal(hits["Shard_Hawk"], hits["Shard_Separator"], 4 * Math.Sqrt(Boxes));
        // The upper bound is exclusive: from 10 to 20 the amounts are 10 to 19, with a mean of
        // 14.5. The tolerance is four standard deviations of the mean of such even draws.
        Assert.Equal(
            (coinRow.min + coinRow.max - 1) / 2.0,
            (double)coins / Boxes,
            4 * (coinRow.max - coinRow.min) / Math.Sqrt(12.0 * Boxes)
        );

        // Four standard deviations of a yes-or-no count. For 100,000 boxes and a chance of 0.1
        // that is about 380 around 10,000. A chance of 1 leaves no tolerance.
        void AssertRate(string id, double chance) => Assert.Equal(Boxes * chance, hits[id], 4 * Math.Sqrt(Boxes * chance * (1 - chance)));
    }

    [Fact]
    public void LuckGrowsWithEachMissAndRestsWhenNothingIsLeft()
    {
        DefineChest(
            """
            "luckModifier": 2, "dropItemList": ["Def_Weapon_AK47"], "dropSkinsBonus": ["defSkin2"], "rareChances": [{ "rarity": "superRare" }]
            """
        );
        Assert.Empty(Create().GetChestItems(3, State));
        // Three misses double the starting values 10 and 2 three times, to 80 and 16.
        Assert.Equal((80, 16), (State.lucky.Value, State.skinLucky.Value));
        State.inventory.Add(new("Def_Weapon_AK47", 0));
        State.inventory.Add(new("defSkin2", 1));
        // Both possible drops are now owned, so nothing can be missed and both luck values go back
        // to 1.
        Create().GetChestItems(1, State);
        Assert.Equal((1, 1), (State.lucky.Value, State.skinLucky.Value));
    }

    [Fact]
    public void ShardsGoOnlyWhereTheyCanBeUsed()
    {
        DefineShardChest();
        State.FindItem("Def_Weapon_Hawk")!.level.Value = 9;
        // The Hawk is one level below the top and four shards short of the last upgrade, so it can
        // use just four more.
        State.inventory.Add(new("Shard_Hawk", _shop.Definitions.GetGameMeta().upgradesPrice[^1].shards - 4));
        // The share depends on chance, so fifty seeds are tried to meet both outcomes. The state
        // is the same for all of them, as the calculator returns the shards without adding them.
        var results = Enumerable
            .Range(0, 50)
            .Select(seed => Create((ulong)seed).GetChestItems(Rolls, State))
            .Select(drop => (drop["Shard_Separator"], drop.GetValueOrDefault("Shard_Hawk")));
        // Either the Hawk gets its four and the Separator the other 26, or the Separator gets all
        // 30.
        Assert.Equal([(26, 4), (30, 0)], results.Distinct().Order());

        // At level 10 the Separator can use no shards. The Hawk still takes only four, and the
        // remaining 26 are dropped.
        State.FindItem(Separator)!.level.Value = 10;
        Assert.Equal([new("Shard_Hawk", 4)], Create().GetChestItems(Rolls, State).ToList());
    }

    [Fact]
    public void ShardsSpreadOverNoItemsAreNotGiven()
    {
        DefineShardChest();
        // With 29 rolls the chest stays below the boxCount of 30, so no item is chosen to receive
        // the shards.
        Assert.Empty(Create().GetChestItems(Rolls - 1, State));
    }

    [Fact]
    public void AFailedOpeningKeepsTheBoxAndTheLuck()
    {
        // A minimum above the maximum makes the draw fail in the middle of the opening. The box
        // and the starting luck of 10 and 2 must then be untouched.
        using var shop = new MasterShop(
            """
            { "DefinitionChest": { "$type": "DefinitionChest", "permanentItems": [{ "definitionId": "money_soft", "chance": 1, "min": 2, "max": 1 }] } }
            """
        );
        shop.State.inventory.Add(new(DefinitionConst.boxTier1, 1));
        Assert.False(shop.Execute<CmdClientOpenBoxIntent>(DefinitionConst.boxTier1).IsDone);
        Assert.Equal((1, 10, 2), (shop.State.CountOf(DefinitionConst.boxTier1), shop.State.lucky.Value, shop.State.skinLucky.Value));
        Assert.Empty(shop.Requests);
    }

    [Fact]
    public void ShownChancesFollowTheLuckAndWhatIsOwned()
    {
        DefineChest(
            """
            "dropItemList": ["Def_Weapon_Hawk", "Def_Weapon_AK47"],
            "dropSkinsBonus": ["defSkin1", "defSkin2", "defSkin3"],
            "rareChances": [{ "rarity": "superRare", "baseChance": 0.016 }, { "rarity": "rare", "baseChance": 0.1 }]
            """
        );
        State.lucky.Value = 100;
        var chances = Create().GetChestItemChance(State);
        // The Hawk is owned, so no rare weapon is left and its chance is 0. For the other, 100 *
        // 0.016 = 1.6 is shown as 160 percent, without a cap at 100.
        Assert.Equal((0, 160), (chances[TypeRarity.rare], MathF.Round(chances[TypeRarity.superRare])));
        Assert.Equal(0.58, Create().GetChestSkinsSumChance(State), 0.001);
    }

    ChestsDropCalculator Create(ulong seed = 7)
    {
        var calculator = new ChestsDropCalculator(_shop.Definitions, new(seed));
        calculator.Initialize();
        return calculator;
    }

    void DefineChest(string members) => _shop.Define($$"""{ "DefinitionChest": { "$type": "DefinitionChest", {{members}} } }""");

    /// <summary>Each roll gives one shard.</summary>
    void DefineShardChest()
    {
        DefineChest(
            $$"""
            "dropItemList": ["{{Separator}}", "Def_Weapon_Hawk"],
            "permanentItems": [{ "definitionId": "money_shard", "chance": 1, "min": 1, "max": 1 }]
            """
        );
        _shop.Define(
            $$"""
            { "Chest": { "$type": "DefinitionComponented", "components": [
              { "$type": "ChestShardfallRandom", "boxCount": {{Rolls}}, "shardDistributionCount": 2 } ] } }
            """
        );
    }
}
