using ApplicationSystems.DataModels;
using Game.Definitions;
using Tests.Meta;

namespace Tests.Shop;

public sealed class ChestsDropCalculatorTests : IDisposable
{
    const string Separator = "Def_Weapon_Separator";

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
        var calculator = Create();
        Dictionary<string, int> hits = [];
        var coins = 0L;
        for (var box = 0; box < Boxes; box++)
        {
            State.lucky.Value = Luck;
            State.skinLucky.Value = SkinLuck;
            var drop = calculator.GetChestItems(1, State);
            coins += drop[DefinitionConst.soft];
            foreach (var id in drop.Keys)
                hits[id] = hits.GetValueOrDefault(id) + 1;
        }

        foreach (var row in Chest.permanentItems.Where(row => row.definitionId != DefinitionConst.shard))
            AssertRate(row.definitionId, row.chance);
        var reach = 1.0;
        foreach (var (list, luck) in new[] { (Chest.dropItemList, Luck), (Chest.dropSkinsBonus, SkinLuck) })
        foreach (var row in Chest.rareChances)
        {
            var id = list.Single(id => State.FindItem(id) is null && ((IRareItem)_shop.Definitions[id]).Rarity == row.rarity);
            AssertRate(id, reach * luck * row.baseChance);
            reach *= 1 - luck * row.baseChance;
        }
        Assert.Equal(hits["Shard_Hawk"], hits["Shard_Separator"], 4 * Math.Sqrt(Boxes));
        var coinRow = Chest.permanentItems[0];
        Assert.Equal(
            (coinRow.min + coinRow.max - 1) / 2.0,
            (double)coins / Boxes,
            4 * (coinRow.max - coinRow.min) / Math.Sqrt(12.0 * Boxes)
        );

        void AssertRate(string id, double chance) => Assert.Equal(Boxes * chance, hits[id], 4 * Math.Sqrt(Boxes * chance * (1 - chance)));
    }

    [Fact]
    public void TheTicketOfTheFirstMatchAlwaysPaysForAnUpgradeAndANewGun()
    {
        for (var player = 0; player < 200; player++)
        {
            var state = _shop.GetPlayerState(player + 2);
            var drop = Create((ulong)player).GetChestItems(1, state);
            var price = ((DefinitionGameMeta)_shop.Definitions[DefinitionConst.definitionGameMeta]).upgradesPrice[0];
            Assert.True(Math.Max(drop.GetValueOrDefault("Shard_Separator"), drop.GetValueOrDefault("Shard_Hawk")) >= price.shards);
            Assert.True(drop[DefinitionConst.soft] >= price.soft);
            Assert.Single(drop.Keys, Chest.dropItemList.Contains);
            Assert.Equal((Chest.luckModifier, 2), (state.lucky.Value, state.skinLucky.Value));
        }

        State.inventory.Add(new(DefinitionConst.ticket_box_tier_1, 1));
        Assert.True(_shop.Execute<CmdClientShopExchange>("Shop_Supply_Open").IsDone);
        Assert.True(_shop.Execute<CmdClientOpenBoxIntent>(DefinitionConst.boxTier1).IsDone);
        _shop.Deliver();
        Assert.Contains([Separator, "Def_Weapon_Hawk"], gun => _shop.Execute<CmdClientUpgradeItem>(gun).IsDone);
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
        Assert.Equal((80, 16), (State.lucky.Value, State.skinLucky.Value));
        State.inventory.Add(new("Def_Weapon_AK47", 0));
        State.inventory.Add(new("defSkin2", 1));
        Create().GetChestItems(1, State);
        Assert.Equal((1, 1), (State.lucky.Value, State.skinLucky.Value));
    }

    [Fact]
    public void ShardsGoOnlyWhereTheyCanBeUsed()
    {
        DefineShardChest(min: 10, max: 10);
        State.FindItem("Def_Weapon_Hawk")!.level.Value = 9;
        State.inventory.Add(new("Shard_Hawk", 126));
        var results = Enumerable
            .Range(0, 50)
            .Select(seed => Create((ulong)seed).GetChestItems(3, State))
            .Select(drop => (drop["Shard_Separator"], drop.GetValueOrDefault("Shard_Hawk")));
        Assert.Equal([(26, 4), (30, 0)], results.Distinct().Order());

        State.FindItem(Separator)!.level.Value = 10;
        Assert.Equal([new("Shard_Hawk", 4)], Create().GetChestItems(3, State).ToList());
    }

    [Fact]
    public void ShardsSpreadOverNoItemsAreNotGiven()
    {
        DefineShardChest(min: 10, max: 10);
        Assert.Empty(Create().GetChestItems(boxCount: 2, State));
    }

    [Fact]
    public void AFailedOpeningKeepsTheBoxAndTheLuck()
    {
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
        State.lucky.Value = 100;
        State.inventory.Add(new("Def_Weapon_Thompson", 1));
        var chances = Create().GetChestItemChance(State);
        Assert.Equal((0, 160), (chances[TypeRarity.rare], MathF.Round(chances[TypeRarity.superRare])));
        Assert.Equal(0.65, Create().GetChestSkinsSumChance(State), 0.001);
    }

    [Fact]
    public void EverySoldItemHasATileInItsOwnPlaceAndEveryUsableItemCanBeObtained()
    {
        var definitions = _shop.Definitions;
        Assert.True(definitions.TryGetDataTypedComponent<ShopTreeView>(DefinitionConst.definitionShopNew, out var tree));
        List<string> order = [];
        tree.rootNode.GetItemsOrder(order);
        Assert.All(order, id => Assert.Single(order, other => other.Contains(id)));
        Assert.All(definitions.HardGetAllComponents<ItemShowcase>(), item => Assert.Contains(item.Id, order));

        var obtainable = definitions
            .HardGetAllComponents<ItemList>()
            .SelectMany(list => list.Component.content)
            .Select(item => item.itemId)
            .Concat([.. Chest.dropItemList, .. Chest.dropSkinsBonus, .. Chest.permanentItems.Select(row => row.definitionId)])
            .Concat(Chest.dropItemList.Select(gun => ((IUpgradableItem)definitions[gun]).ShardItem))
            .Concat(State.inventory.Select(item => item.definitionId));
        var all = ((DefinitionGameMeta)definitions[DefinitionConst.definitionGameMeta]).gameItems.Select(item => item.definitionId);

        // A new player's preset has no slot for the first-aid kit.
        Assert.Equal(["Def_Weapon_Heal_1"], all.Except(obtainable));
    }

    ChestsDropCalculator Create(ulong seed = 7)
    {
        var calculator = new ChestsDropCalculator(_shop.Definitions, new(seed));
        calculator.Initialize();
        return calculator;
    }

    void DefineChest(string members) => _shop.Define($$"""{ "DefinitionChest": { "$type": "DefinitionChest", {{members}} } }""");

    void DefineShardChest(int min, int max) =>
        DefineChest(
            $$"""
            "dropItemList": ["{{Separator}}", "Def_Weapon_Hawk"],
            "permanentItems": [{ "definitionId": "money_shard", "chance": 1, "min": {{min}}, "max": {{max}} }]
            """
        );
}
