/*
 * Drives the armory screen of the lobby from outside: the tests prepare the player's items, prices
 * and definitions, open the screen, tap keys and pictures, and read the result. Open selects
 * preset and slot in the session before it starts the controller, so preparations have to come
 * before it. GetPair and GetFlag read the view models directly where the visible text doesn't say
 * enough. Each test has its own LobbyDesk, because the test framework makes a new instance for
 * each and disposes it afterwards.
 */
using Game.Client;
using Tests.Shop;

namespace Tests.Lobby;

public sealed class ArmoryTests : IDisposable
{
    const string Separator = "Def_Weapon_Separator";
    const string Reaper = "Def_Weapon_Nightmare";
    const string Bison = "Def_Weapon_AK47";

    readonly LobbyDesk _desk = new();

    /// <summary>
    /// Looked up at each read, so it shows a definition that a test has replaced in the meantime.
    /// </summary>
    DefinitionArmory Definition => (DefinitionArmory)_desk.Stage.Definitions[DefinitionConst.definitionArmory];
    /// <summary>
    /// Single also checks that exactly one armory is open; with none or two it throws.
    /// </summary>
    GuiControllerArmory Screen =>
        _desk.Stage.Gui.GuiManager.History.Select(screen => screen.Controller).OfType<GuiControllerArmory>().Single();

    public void Dispose() => _desk.Dispose();

    [Fact]
    public void AGunIsComparedWithThePreviousOneAndAtFirstWithItself()
    {
        var definitions = _desk.Stage.Definitions;
        definitions.GetGameMeta().upgrades.Find(row => row is { definitionId: Separator, level: 1 })!.power = 100;
        definitions.GetGameMeta().upgrades.Find(row => row is { definitionId: Separator, level: 2 })!.power = 112;
        definitions.GetGameMeta().upgrades.Find(row => row is { definitionId: Reaper, level: 1 })!.power = 160;
        ((DefinitionWeapon)definitions[Separator]).ReloadTime = 2;
        ((DefinitionWeapon)definitions[Reaper]).ReloadTime = 2.6f;
        // Another gun is selected beforehand, yet the screen must begin with the one in the slot,
        // as the pair of 100 and 100 shows.
        _desk.Get<ModelMetaSession>().ArmorySession.SelectedInventoryItem.Value = Reaper;
        Open();
        // X belongs to the gun seen before, Y to the present one. At first both are the same gun.
        Assert.Equal(new(100, 100), GetPair(AttributeInfo.Power, "value"));
        // The green bar reaches beyond the plain one by what the next level adds: 112 less 100 is
        // the +12 seen below.
        Assert.True(GetPair(AttributeInfo.Power, "progressGreen").Y > GetPair(AttributeInfo.Power, "progress").Y);
        Assert.True(_desk.IsSeen("+12"));

        // This gun has more power, but a longer reload time.
        _desk.TapPicture("items/" + Reaper);
        Assert.Equal(new(100, 160), GetPair(AttributeInfo.Power, "value"));
        // Power has only grown, from 100 to 160, so nothing is marked as lost.
        Assert.Equal(Vector2.Zero, GetPair(AttributeInfo.Power, "progressRed"));
        var loss = GetPair(AttributeInfo.ReloadTime, "progressRed");
        // For the reload time less is better, so going from 2 to 2.6 shortens the bar. Red spans
        // from the old length in X down to the new one in Y.
        Assert.True(loss.X > loss.Y);
        // The plain bar ends where the red one begins, so both of its components equal the new
        // length.
        Assert.Equal(new(loss.Y), GetPair(AttributeInfo.ReloadTime, "progress"));
    }

    [Theory]
    [InlineData(Language.English, "2.6")]
    [InlineData(Language.Russian, "2,6")]
    public void DecimalsAreWrittenAsInTheLanguage(Language language, string seconds)
    {
        ((DefinitionWeapon)_desk.Stage.Definitions[Separator]).ReloadTime = 2.6f;
        // The language is set before the screen opens, so its texts are made in that language from
        // the start.
        var localization = _desk.Get<ManagerLocalization>();
        localization.SetCurrentLang(language);
        Open();
        Assert.True(_desk.IsSeen(seconds));
        // A number put into a translated pattern must follow the same rule as one on the screen.
        Assert.Equal($"{seconds} +", localization.GetTranslate("{0} +", 2.6f));
    }

    /// <summary>
    /// The results fit (value - min + margin) / (max - min + margin): at the minimum 1 / 11, at the
    /// maximum 11 / 11. Inverted, the distance is taken from the maximum. Without a range and
    /// margin this would divide zero by zero, and the bar is full instead.
    /// </summary>
    [Theory]
    [InlineData(10, 20, 1, 10, false, 1f / 11)]
    [InlineData(10, 20, 1, 20, false, 1)]
    [InlineData(10, 20, 1, 20, true, 1f / 11)]
    [InlineData(0, 0, 0, 0, false, 1)]
    public void NoBarIsEmptyAndOneWithoutARangeIsFull(float min, float max, float margin, float value, bool invert, float expected) =>
        Assert.Equal(expected, ArmoryItemDetails.GetBarValue(min, max, margin, value, invert), 0.0001f);

    [Theory]
    [InlineData(0, Separator)]
    [InlineData(4, "Def_Weapon_Grenade_Common")]
    public void TheWeakestOfAKindStillHasAVisibleBarOfPower(ushort slot, string item)
    {
        // Guns have ten times the power of grenades.
        var definitions = _desk.Stage.Definitions;
        // At level 1 a gun of the main kind gets 110 and a grenade 11. Measured against guns, the
        // grenade's bar would hardly be seen.
        foreach (var row in definitions.GetGameMeta().upgrades)
            row.power = (10 + row.level) * (((DefinitionWeapon)definitions[row.definitionId]).itemType == TypeItem.Main ? 10 : 1);
        Open(slot);
        _desk.TapPicture("items/" + item);
        Assert.InRange(GetPair(AttributeInfo.Power, "progress").Y, 0.1f, 0.5f);
    }

    /// <summary>
    /// The colour depends on the coins alone: with 50 it is green even if a shard is missing, with
    /// none it is blue. Both deficits are named together when both exist.
    /// </summary>
    [Theory]
    [InlineData(0, 2, "Not enough coins.", "blue")]
    [InlineData(50, 1, " Not enough shards.", "green")]
    [InlineData(0, 0, "Not enough coins. Not enough shards.", "blue")]
    [InlineData(50, 2, "Lv 2", "green")]
    public void AnUpgradeSucceedsOrSaysWhatIsMissing(int coins, int shards, string shown, string color)
    {
        _desk.Player.FindItem(DefinitionConst.soft)!.count.Value = coins;
        _desk.Stage.Grant("Shard_Separator", shards);
        Open();
        Assert.True(GetFlag("actions", UiConst.ArmoryButtonUpgrade, color));
        _desk.Tap("key_upgrade");
        Assert.True(_desk.IsSeen(shown));
    }

    /// <summary>
    /// Level 9 is the critical row: the first click reaches level 10, and the second one must not
    /// hit the button that appears there.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(9)]
    public void ADoubleClickOnUpgradeBuysOneLevelAndNothingElse(int level)
    {
        _desk.Player.FindItem(DefinitionConst.soft)!.count.Value = 100_000;
        _desk.Stage.Grant(Bison);
        _desk.Stage.Grant("Shard_AK47", 10_000);
        _desk.Player.FindItem(Bison)!.level.Value = level;
        Open();
        _desk.TapPicture("items/" + Bison);
        // After the last level, the button to equip the gun takes this place.
        _desk.Stage.Gui.TapKey("key_upgrade");
        _desk.Stage.Gui.TapKey("key_upgrade");
        _desk.Step(1);
        // The slot still holds the other gun, so the second click neither bought a level nor
        // equipped this one.
        Assert.Equal((level + 1, Separator), (_desk.Player.FindItem(Bison)!.level.Value, _desk.Preset.slots[0].content.Value));
    }

    [Fact]
    public void EachOfManyQuickClicksOnUpgradeBuysALevel()
    {
        _desk.Player.FindItem(DefinitionConst.soft)!.count.Value = 100_000;
        _desk.Stage.Grant("Shard_Separator", 10_000);
        Open();
        for (var level = 1; level <= 9; level++)
        {
            // The stored level may still be 0 before the first upgrade, which counts as level 1.
            Assert.Equal(level, Math.Max(1, _desk.Player.FindItem(Separator)!.level.Value));
            _desk.Stage.Gui.TapKey("key_upgrade");
            // Nine frames of 0.05 seconds leave 0.45 seconds between clicks. That is long enough
            // for each to count, unlike the double click above.
            for (var step = 0; step < 9; step++)
                _desk.World.Step(0.05);
        }
        Assert.Equal(10, _desk.Player.FindItem(Separator)!.level.Value);
    }

    [Fact]
    public void EveryQuickClickOnAnUpgradeThatLacksShardsIsAnswered()
    {
        Open();
        // Counts the events of the component that plays the answer to a click. One that ignored
        // clicks during its animation would give fewer than three.
        var answers = 0;
        (
            (ModelComponentClicked)Screen.ViewModel.ViewInfo.ComponentsModels[GuiControllerViewInfo.Keys.ProgressAnimation]
        ).OnEvent.AddSubscription((_, _) => answers++);
        for (var click = 0; click < 3; click++)
        {
            _desk.Stage.Gui.TapKey("key_upgrade");
            _desk.Step(0.2f);
        }
        Assert.Equal(3, answers);
    }

    [Fact]
    public void ARefusalWithoutADeficitChangesNothing()
    {
        // The command is refused although the client finds nothing missing, so there is no deficit
        // to name and the level has to stay.
        _desk.Stage.Commands.Refused.Add(WireNames.CmdClientUpgradeItem);
        Open();
        _desk.Tap("key_upgrade");
        Assert.True(_desk.IsSeen("Lv 1"));
    }

    [Fact]
    public void AtTheLastLevelNothingIsOffered()
    {
        _desk.Player.FindItem(Separator)!.level.Value = 10;
        Open();
        // None of these texts may be seen: no upgrade, no equipping of what is already in the
        // slot, no hint where to find the gun and no count.
        Assert.DoesNotContain(new[] { "key_upgrade", "key_armory_buttonEquip", "key_item_location_chest", "1/1" }, _desk.IsSeen);
    }

    [Fact]
    public void TheLockMessageOfAMissingGunAsksWhereToFindIt()
    {
        List<string> asked = [];
        // The controller only announces the wish with the item's id; the test listens in place of
        // whoever would open the right screen.
        Open().IntentFindItem.AddSubscription((_, args) => asked.Add(args.value));
        _desk.TapPicture("items/" + Reaper);
        _desk.Tap("key_item_location_chest");
        Assert.Equal([Reaper], asked);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ASlotWithoutItemsShowsNoTiles(bool hasFilter)
    {
        // Either there is a filter for the slot's kind that lists no items, or there is no filter
        // at all. Both must give an empty list instead of an exception.
        var definition = new DefinitionArmory { definitionId = DefinitionConst.definitionArmory };
        if (hasFilter)
            definition.filters.Add(new() { slotType = TypeItem.ConsumableWeapon });
        _desk.Stage.ExtraDefinitions.AddOrReplaceDefinition(definition);
        // Makes sure that the replacement is in force before the screen opens; otherwise the test
        // would check the usual items.
        Assert.Same(definition, Definition);
        Open(slot: 4);
        Assert.Empty(Screen.ArmoryItems.Model.Elems);
        Assert.Equal("", _desk.Get<ModelMetaSession>().ArmorySession.SelectedInventoryItem.Value);
    }

    [Fact]
    public void TheFirstShardsLightTheTile()
    {
        Open();
        Assert.False(GetFlag("items", Separator, "IsNotificate"));
        // The screen stays open throughout, so the tile has to follow the player's items by
        // itself.
        _desk.Stage.Grant("Shard_Separator", 2);
        Assert.True(GetFlag("items", Separator, "IsNotificate"));
        // A negative grant takes coins away. The shards are still there, so the light depends on
        // both.
        _desk.Stage.Grant(DefinitionConst.soft, -TestPrices.Coins);
        Assert.False(GetFlag("items", Separator, "IsNotificate"));
    }

    [Theory]
    [InlineData("unknown", "other", 0)]
    [InlineData("money_soft", "money_hard", 0)]
    [InlineData("unknown", "money_soft", -1)]
    [InlineData("money_soft", Separator, -1)]
    [InlineData(Separator, Reaper, -1)]
    public void ItemsAreOrderedByRarityTheSameFromBothSides(string x, string y, int expected)
    {
        var order = new SortItemsByRarity(_desk.Stage.Definitions, false);
        Assert.Equal(expected, order.Compare(x, y));
        // Swapping the arguments must turn the sign around, or sorting could give a different
        // order depending on where it starts. Two ids that count as equal give 0 both ways.
        Assert.Equal(-expected, order.Compare(y, x));
    }

    [Fact]
    public void APerkIsDescribedWithTheWeaponsFigure()
    {
        Open(slot: 1);
        _desk.TapPicture("perks/headshot");
        _desk.TapPicture("perks/zoom");
        // Read from the definition, so the expected text follows the weapon's figure if that
        // changes.
        var zoom = ((DefinitionWeapon)_desk.Stage.Definitions["Def_Weapon_Hawk"]).Zoom;
        Assert.True(_desk.IsSeen($"Aiming brings the target {zoom} times closer."));
        // Two perks were tapped, but Single accepts exactly one event, and it has to be the one
        // with the number 1.
        Assert.Equal(1, _desk.Stage.Analytics.Events.Single(sent => sent.Key == "armory_open_perk").Data["perk_num"]);
    }

    /// <summary>
    /// Takes the place of the lobby, which would choose preset and slot. The step lets the screen
    /// appear before a test looks at it, and the controller is returned for tests that listen to
    /// its intents.
    /// </summary>
    LogicControllerArmory Open(ushort slot = 0)
    {
        var session = _desk.Get<ModelMetaSession>().ArmorySession;
        session.SelectedPreset.Value = _desk.Preset.id;
        session.SelectedSlot.Value = slot;
        var armory = _desk.Stage.Start<LogicControllerArmory>();
        armory.OpenArmory();
        _desk.Step();
        return armory;
    }

    /// <summary>
    /// Elements are filed under the name of the attribute. A missing key or a component of another
    /// type throws, so a wrong name can't pass for a zero.
    /// </summary>
    Vector2 GetPair(AttributeInfo attribute, string key) =>
        ((ModelComponentVector2)Screen.ViewModel.ModelItemsAttributes.Elems[$"{attribute}"].ComponentsModels[key]).Vector.Value;

    /// <summary>
    /// Goes down three levels: the list in the view info, the element in it, such as an item's id,
    /// and the flag of that element.
    /// </summary>
    bool GetFlag(string list, string element, string key) =>
        (
            (ModelComponentBool)
                ((ModelComponentDictionary)Screen.ViewModel.ViewInfo.ComponentsModels[list]).Elems[element].ComponentsModels[key]
        )
            .Value
            .Value;
}
