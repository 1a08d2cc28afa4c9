/*
 * Checks the services behind the lobby without the hub: upgrades, presets, shop items,
 * notifications, sorting and one click resolver. Each test changes the player or the definitions
 * on its own LobbyDesk and asks a service for the result, or listens to its events.
 * Commands.Executed and Commands.Refused stand for the master's side, recording what was sent and
 * naming what is to be turned down.
 */
using Game.Client;

namespace Tests.Lobby;

public sealed class LobbyServicesTests : IDisposable
{
    readonly LobbyDesk _desk = new();

    public void Dispose() => _desk.Dispose();

    /// <summary>
    /// With 3 shards the bar reads 3 of 2 at level 0 and 3 of 8 at level 3, where a next upgrade
    /// exists although the shards do not suffice. At level 10 there is none and the bar is a full 1
    /// of 1, as for the skin, which has no stars.
    /// </summary>
    [Theory]
    [InlineData("Def_Weapon_Hawk", 0, 1, 3, 2, true)]
    [InlineData("Def_Weapon_Hawk", 3, 2, 3, 8, true)]
    [InlineData("Def_Weapon_Hawk", 10, 5, 1, 1, false)]
    [InlineData("Def_Weapon_AK47", 0, 0, 0, 2, false)]
    [InlineData("defSkin1", 0, 0, 1, 1, false)]
    public void StarsShardsAndTheNextLevelFollowTheInventory(string id, int level, int stars, int shards, int needed, bool hasNext)
    {
        _desk.Stage.Grant("Shard_Hawk", 3);
        // An item the player does not own is null, and the assignment is then skipped, so the AK47
        // row runs without a level.
        _desk.Player.FindItem(id)?.level.Value = level;
        var meta = _desk.Get<ManagerMetaV2>();
        Assert.Equal(
            (stars, new Vector2(shards, needed), hasNext),
            (meta.GetStars(id), meta.GetShardsBar(id), meta.GetNextUpgrade(id, out _, out _))
        );
    }

    [Fact]
    public void TheArmorySaysOfAllThatChestsGiveWhereItIsFound()
    {
        var chest = (DefinitionChest)_desk.Stage.Definitions[DefinitionConst.definitionChest];
        var meta = _desk.Get<ManagerMetaV2>();
        Assert.All(
            [.. chest.permanentItems.Select(row => row.definitionId), .. chest.dropItemList, .. chest.dropSkinsBonus],
            id => Assert.Equal(_desk.Stage.Translate("key_item_location_chest"), meta.GetItemLocation(id))
        );
    }

    /// <summary>
    /// The new presets have one main and one skin slot, so they take a weapon and a skin and
    /// nothing else. The events come for "b" before "a". The listener is added before the presets
    /// are owned, or it would miss them.
    /// </summary>
    [Fact]
    public void NewPresetsAreAddedAndThenFilledFromTheLastAsFarAsTheirSlotsGo()
    {
        var presets = _desk.Get<ManagerPresets>();
        List<string> changes = [];
        presets.OnSlotChange.AddSubscription((_, args) => changes.Add($"{args.presetId} {args.slotId} {args.contentId}"));
        OwnPresets("a", "b");
        Assert.Equal("Def_Weapon_Separator", presets.GetPreset("a").lastWeapon.Value);
        Assert.Equal(["b 0 Def_Weapon_Separator", "b 1 defSkin1", "a 0 Def_Weapon_Separator", "a 1 defSkin1"], changes);

        _desk.Stage.Commands.Executed.Clear();
        // With nothing new to add, a further pass must not send a command to the master; the list
        // was cleared to show just this pass.
        presets.ActualizePresets();
        Assert.Empty(_desk.Stage.Commands.Executed);
    }

    [Fact]
    public void APresetThatCannotBeAddedIsSkipped()
    {
        // Has to be set before the presets are owned. The one preset that remains is the one the
        // player had from the start.
        _desk.Stage.Commands.Refused.Add(WireNames.CmdClientPresetAdd);
        OwnPresets("a");
        Assert.Single(_desk.Get<ManagerPresets>().GetActualPresets());
    }

    /// <summary>
    /// Owning the ticket removes the item that opens the box from the shop and adds the one that
    /// opens it with the ticket. Actualize reports both and changes the shown list in place, which
    /// must then equal a fresh one, order included.
    /// </summary>
    [Fact]
    public void ATicketSwapsTheShopItemThatOpensItsBox()
    {
        var items = _desk.Stage.Start<ShopItemsShopItemsActualizer>();
        _desk.Stage.Definitions.TryGetDataTypedComponent<ShopSetupSelfItems>(DefinitionConst.definitionShopNew, out var selfItems);
        var group = selfItems!.groupItem[0];
        var shown = items.GetActualItems();
        _desk.Stage.Grant(group.targetItem);
        var (removed, added) = shown.Actualize(items.GetActualItems(), sortByActual: true);
        Assert.Equal((group.shopOpenItem, group.selfOpenItem), (removed.Single().id, added.Single().id));
        Assert.Equal(items.GetActualItems(), shown);
    }

    /// <summary>
    /// The gift is both a shop item and a notification, yet it counts as 1 and not 2. Once
    /// purchased it counts 0, although the notification is still there.
    /// </summary>
    [Fact]
    public void AGiftCountsOnceUntilItIsTaken()
    {
        var gift = new ModelShopItem { id = "Shop_Gift_Hard" };
        _desk.Player.shopItems.Add(gift);
        _desk.Player.notification.Add(new(NotificationType.NewItem, gift.id));
        var checker = new NotificationShopChecker(_desk.Stage.Definitions, _desk.Stage);
        Assert.Equal(1, checker.GetCount(gift.id));
        gift.isPurchased.Value = true;
        Assert.Equal(0, checker.GetCount(gift.id));
    }

    [Fact]
    public void TheShopOrderPutsUnknownIdsFirstAndEmptyOnesLast()
    {
        var tab = new ShopGroupNode
        {
            id = "G",
            isTabGroup = true,
            tabGroupInfo = "T",
            nodes = [new ShopItemNode { itemId = "A" }],
        };
        // The order follows the tree from top to bottom, with the tab's own "T" ahead of the "A"
        // inside it. "Bo" counts as unknown although it begins "Box", so ids are compared whole.
        var order = new StringListComparer(new ShopGroupNode { nodes = [tab, new ShopItemNode { itemId = "Box" }] });
        Assert.Equal(["?", "Bo", "T", "A", ""], new[] { "", "A", "T", "?", "Bo" }.Order(order));
    }

    /// <summary>
    /// The comparison is "greater or equal" with 3, so 3 chooses the true mediator and 2 the false
    /// one. The list must hold one name, which also shows that the other mediator stayed silent.
    /// </summary>
    [Theory]
    [InlineData(3, "true")]
    [InlineData(2, "false")]
    public void AClickGoesToTheMediatorThatTheCountChooses(int count, string expected)
    {
        var place = _desk.Stage.Gui.Root.GetRoot(UILayers.Screen)!.Object.AddChild("Resolver");
        var button = place.AddButton("key_ok");
        List<string> heard = [];
        var resolver = place.Add<GuiViewComponentCountEventResolver>(resolver =>
        {
            resolver.Buttons = [button];
            resolver.Comparison = CompareOperand.GreaterOrEqual;
            resolver.Value = 3;
            resolver.EventMediatorTrueAction = AddMediator("true");
            resolver.EventMediatorFalseAction = AddMediator("false");
        });
        resolver.Init(new ModelComponentInt { Value = { Value = count } }, null!);
        _desk.Step();
        _desk.Stage.Gui.Tap("key_ok");
        _desk.Step();
        Assert.Equal([expected], heard);

        ComponentEventMediator AddMediator(string name)
        {
            var mediator = place.Add<ComponentEventMediator>();
            mediator.OnEvent.AddSubscription((_, _) => heard.Add(name));
            return mediator;
        }
    }

    /// <summary>
    /// Each definition is registered before its item enters the inventory, so that whatever reacts
    /// to the new item can look up its slots.
    /// </summary>
    void OwnPresets(params string[] ids)
    {
        foreach (var id in ids)
        {
            _desk.Stage.ExtraDefinitions.AddOrReplaceDefinition(
                new DefinitionItemPreset { definitionId = id, typeSlots = [TypeItem.Main, TypeItem.Skin] }
            );
            _desk.Player.inventory.Add(new(id, 1));
        }
    }
}
