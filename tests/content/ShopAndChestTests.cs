/*
 * Checks that the shop's definitions agree with one another and that commands run on a MasterShop
 * have the intended results. Some tests change the player's state through commands, while others
 * only read definitions and do sums. State and Chest are looked up in _shop at each use. xUnit
 * makes a new instance of the class for each test, so each has its own shop, which Dispose ends.
 */
using Tests.Shop;

namespace Tests.Content;

public sealed class ShopAndChestTests : IDisposable
{
    readonly MasterShop _shop = new();

    ModelPlayerState State => _shop.State;
    DefinitionChest Chest => (DefinitionChest)_shop.Definitions[DefinitionConst.definitionChest];

    public void Dispose() => _shop.Dispose();

    [Fact]
    public void TheTicketOfTheFirstMatchAlwaysPaysForAnUpgradeAndANewGun()
    {
        for (var player = 0; player < 200; player++)
        {
            // Each round has its own player, ids 2 to 201, and gives its own number to the
            // calculator.
            var state = _shop.GetPlayerState(player + 2);
            var calculator = new ChestsDropCalculator(_shop.Definitions, new((ulong)player));
            calculator.Initialize();
            var drop = calculator.GetChestItems(1, state);
            var price = ((DefinitionGameMeta)_shop.Definitions[DefinitionConst.definitionGameMeta]).upgradesPrice[0];
            // The shards of one gun must pay for the upgrade by themselves, so the larger count is
            // taken and not the sum. A gun without shards in the drop counts as 0.
            Assert.True(Math.Max(drop.GetValueOrDefault("Shard_Separator"), drop.GetValueOrDefault("Shard_Hawk")) >= price.shards);
            Assert.True(drop[DefinitionConst.soft] >= price.soft);
            // Just one key may come from the chest's item list: a chest with no new gun fails, and
            // so does one with two.
            Assert.Single(drop.Keys, Chest.dropItemList.Contains);
            Assert.Equal((Chest.luckModifier, 2), (state.lucky.Value, state.skinLucky.Value));
        }

        // The same way is now gone through commands, and their order matters: the ticket must be
        // in the inventory before the exchange, and the opened box is delivered before an upgrade
        // is tried.
        State.inventory.Add(new(DefinitionConst.ticket_box_tier_1, 1));
        Assert.True(_shop.Execute<CmdClientShopExchange>("Shop_Supply_Open").IsDone);
        Assert.True(_shop.Execute<CmdClientOpenBoxIntent>(DefinitionConst.boxTier1).IsDone);
        _shop.Deliver();
        // One successful upgrade is enough, since either gun may be the one whose shards were
        // dropped.
        Assert.Contains(["Def_Weapon_Separator", "Def_Weapon_Hawk"], gun => _shop.Execute<CmdClientUpgradeItem>(gun).IsDone);
    }

    [Fact]
    public void EverythingOnSaleCanBeBoughtAgainExceptAnOfferWhoseGunOrSkinThePlayerHas()
    {
        var meta = (DefinitionGameMeta)_shop.Definitions[DefinitionConst.definitionGameMeta];
        var sold = ((DefinitionShopNew)_shop.Definitions[DefinitionConst.definitionShopNew]).SoldIds.ToList();
        var player = new ModelPlayerStateHolder { PlayerState = State };
        // Only items with a maxCount of 0 are filled up, so that no purchase fails for want of
        // them. Items limited to one are left for the purchases themselves to bring.
        foreach (var item in meta.gameItems.Where(item => item.maxCount == 0))
            player.TryAddInventoryItem(item.definitionId, 10_000);
        for (var round = 1; round <= 2; round++)
        {
            // The offers are laid out anew in each round and end after the shop's present time, so
            // that the second round tries the same ids as the first.
            State.shopItems.Clear();
            State.shopItems.AddRange(sold.ConvertAll(id => new ModelShopItem { id = id, endTime = _shop.UtcNow + 1 }));
            // The expected value is worked out before the command runs, as the purchase itself may
            // bring the gun. An offer with a gun that the player lacks must succeed in round 1 and
            // be refused in round 2.
            Assert.All(sold, id => Assert.Equal(!HoldsOwnedGunOrSkin(id), _shop.Execute<CmdClientShopExchange>(id).IsDone));
        }

        // An id without an item list gives false, so its purchase is expected to succeed.
        bool HoldsOwnedGunOrSkin(string id) =>
            _shop.Definitions.TryGetDataTypedComponent<ItemList>(id, out var items)
            && items.content.Exists(item => meta.FindItem(item.itemId)?.maxCount == 1 && State.FindItem(item.itemId) is not null);
    }

    /// <summary>
    /// GetValue turns each id into coins and calls itself for the rows of a chest. A row counts
    /// with its chance times its average, where max itself is left out: chance 0.5, min 10 and max
    /// 21 give 0.5 * (10 + 21 - 1) / 2 = 7.5 pieces.
    /// </summary>
    [Fact]
    public void NoChainOfPurchasesMakesMoney()
    {
        // A diamond buys fewer coins than this, and one from a chest costs more. If no purchase gains at one rate, no chain of them does.
        const double CoinsPerDiamond = 70;

        Assert.All(
            _shop.Definitions.HardGetAllComponents<ShopPrice>(),
            sold =>
            {
                Assert.True(_shop.Definitions.TryGetDataTypedComponent<ItemList>(sold.Id, out var items));
                var price = sold.Component.price;
                // Both bounds are allowed: an offer for 10 diamonds is worth 700, so it may hold
                // 700 coins but not 701.
                Assert.InRange(
                    items.content.Sum(item => item.itemCount * GetValue(item.itemId)),
                    0,
                    price.count * GetValue(price.definitionId)
                );
            }
        );

        // What can't be turned into money again has no value, and a ticket has that of its chest.
        double GetValue(string id) =>
            id switch
            {
                DefinitionConst.soft => 1,
                DefinitionConst.hard => CoinsPerDiamond,
                _ when _shop.Definitions.TryGetDataTypedComponent<ChestShardfallRandom>(id.Replace("tiket_", ""), out var chest) =>
                    chest.boxCount * Chest.permanentItems.Sum(row => row.chance * (row.min + row.max - 1) / 2 * GetValue(row.definitionId)),
                _ => 0,
            };
    }

    [Fact]
    public void EverySoldItemHasATileInItsOwnPlaceAndEveryUsableItemCanBeObtained()
    {
        var definitions = _shop.Definitions;
        Assert.True(definitions.TryGetDataTypedComponent<ShopTreeView>(DefinitionConst.definitionShopNew, out var tree));
        List<string> order = [];
        tree.rootNode.GetItemsOrder(order);
        // Contains looks for a part of the string here, so an id fails not only when it is listed
        // twice but also when it is a piece of another id in the tree.
        Assert.All(order, id => Assert.Single(order, other => other.Contains(id)));
        Assert.All(definitions.HardGetAllComponents<ItemShowcase>(), item => Assert.Contains(item.Id, order));

        var sold = ((DefinitionShopNew)definitions[DefinitionConst.definitionShopNew]).SoldIds.ToHashSet();
        // Gathers what sold lists hold, what the chest drops, the shards of the guns it drops and
        // what the player holds at the start. A new way to get items must be added here, or its
        // items are reported as missing.
        var obtainable = definitions
            .HardGetAllComponents<ItemList>()
            .Where(list => sold.Contains(list.Id))
            .SelectMany(list => list.Component.content)
            .Select(item => item.itemId)
            .Concat([.. Chest.dropItemList, .. Chest.dropSkinsBonus, .. Chest.permanentItems.Select(row => row.definitionId)])
            .Concat(Chest.dropItemList.Select(gun => ((IUpgradableItem)definitions[gun]).ShardItem))
            .Concat(State.inventory.Select(item => item.definitionId))
            .ToHashSet();
        var all = ((DefinitionGameMeta)definitions[DefinitionConst.definitionGameMeta]).gameItems.ConvertAll(item => item.definitionId);

        // A new player's preset has no slot for the first-aid kit.
        var missing = string.Join(", ", all.Except(obtainable).Except(["Def_Weapon_Heal_1"]));
        Assert.True(missing.Length == 0, $"No chest drops these items, and no set-up in shop.json sells them: {missing}.");
        // The same two sets are compared the other way round, so an item that is only obtainable
        // is found as well.
        var unlisted = string.Join(", ", obtainable.Except(all));
        Assert.True(unlisted.Length == 0, $"Players can get these items, but gameMeta.json, gameItems, lacks them: {unlisted}.");
    }
}
