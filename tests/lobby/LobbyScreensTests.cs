/*
 * Checks the lobby's screens as a player sees and clicks them: complete texts, reachable controls,
 * closing by double click and Escape, badges, counters and what is left behind. Each test owns a
 * LobbyDesk, prepares window, language or inventory, starts the hub and then taps. Several tests
 * walk through the screens with LobbyTour.Take, which hands a callback the name of a stop and a
 * tap that opens it; the callback has to call the tap itself and may check before or after.
 * GuiManager.History lists the open screens with the foremost last.
 */
using Game.Client;
using Game.DevTools;
using Game.GuiSystem.UI;
using Tests.Gui;

namespace Tests.Lobby;

public class LobbyScreensTests
{
    [Theory]
    [InlineData(Language.English)]
    [InlineData(Language.Russian)]
    public void EveryScreenHasAllItsKeysAndTexts(Language language)
    {
        using var desk = new LobbyDesk(language);
        desk.StartHub();
        LobbyTour.Take(
            desk,
            (_, tap) =>
            {
                tap();
                ScreenCheck.AssertComplete(desk.Stage.Gui.GuiManager);
            }
        );
    }

    /// <summary>
    /// The window is resized before the hub starts, so that the screens are laid out for the narrow
    /// size from the beginning.
    /// </summary>
    [Theory]
    [InlineData(Language.English, 960, 1040)]
    [InlineData(Language.Russian, 640, 900)]
    public void EveryControlCanBeClickedInANarrowWindow(Language language, int width, int height)
    {
        using var desk = new LobbyDesk(language);
        ((NoScreen)desk.World.Host.Screen).Size = new(width, height);
        desk.StartHub();
        LobbyTour.Take(
            desk,
            (_, tap) =>
            {
                tap();
                // Only the foremost screen is checked, because those behind it are covered and
                // need not take clicks.
                ScreenCheck.AssertClickable(desk.Stage.Gui.GuiManager.History.Last().View.Object);
            }
        );
    }

    /// <summary>
    /// The name has 20 characters, the longest that can be entered, and six digits of coins plus
    /// tickets widen the counters. The name may shrink to make room: at 1280 by 720 its text must
    /// be 245 to 250 wide, at 1024 by 768 it may go down to 95.
    /// </summary>
    [Theory]
    [InlineData(1280, 720, 250)]
    [InlineData(1024, 768, 100)]
    public void ALongNameAndTheTicketsLeaveTheRatingItsPlace(int width, int height, float leastNameWidth)
    {
        using var desk = new LobbyDesk();
        ((NoScreen)desk.World.Host.Screen).Size = new(width, height);
        desk.Player.nickName.Value = "Kestrel_of_the_North";
        desk.Stage.Grant(DefinitionConst.soft, 123456);
        desk.Stage.Grant(DefinitionConst.ticket_box_tier_1, 12);
        desk.StartHub();
        var name = desk.FindAll<Label>().Single(label => label.Text == desk.Player.nickName.Value);
        var left = desk.FindAll<GuiViewTopPanel>().Single().LeftRow.Rectangle;
        var counters = desk.FindAll<GuiViewItemsBar>().Single().Rectangle;
        // Both edges are turned into world coordinates first, since each rectangle measures its
        // area in its own space. The right end of the left row must come before the left end of
        // the counters.
        Assert.True(left.ToWorld(new(left.Area.Max, 0)).X < counters.ToWorld(new(counters.Area.Min, 0)).X);
        Assert.InRange(name.TextSize.X, leastNameWidth - 5, 250);
    }

    [Fact]
    public void ADoubleClickThatClosesTheArmoryOrTheShopDoesNotReachWhatLiesBehind()
    {
        using var desk = new LobbyDesk();
        desk.Stage.Grant("Def_Weapon_AK47");
        var searches = 0;
        desk.StartHub().IntentStartMatchMaking.AddSubscription((_, _) => searches++);

        desk.TapPicture("items/Def_Weapon_Separator");
        desk.TapPicture("items/Def_Weapon_AK47");
        var equip = desk.Stage.Translate("key_armory_buttonEquip").ToUpperInvariant();
        // The first click equips and closes the armory; the second falls on the same point, where
        // the hub now lies open. The label shows the text in capitals, hence the conversion above.
        desk.DoubleTap(GuiStage.MiddleOf(desk.FindAll<Label>().Last(label => label.Text == equip)));
        Assert.False(desk.IsSeen("key_armory_buttonEquip"));
        Assert.Equal(0, searches);
        // A deliberate later click must get through, otherwise a button that is simply dead would
        // pass the check before.
        desk.Tap("key_lobby_battle");
        Assert.Equal(1, searches);

        desk.Tap("key_lobby_shop");
        // The same for the shop: the second click on the back button must not open the name dialog
        // through the profile behind it, while the later tap does.
        desk.DoubleTapPicture("lobby/back");
        Assert.Equal(0, desk.CountOpen(GUIMap.ViewChangeNickName));
        desk.TapPicture("lobby/profile");
        Assert.Equal(1, desk.CountOpen(GUIMap.ViewChangeNickName));
    }

    [Fact]
    public void EscapeClosesTheForemostScreenAndNothingElse()
    {
        using var desk = new LobbyDesk();
        desk.StartHub();
        var screens = desk.Stage.Gui.GuiManager.History;
        LobbyTour.Take(
            desk,
            (name, tap) =>
            {
                tap();
                // History is live, so the expected rest is copied before Escape changes it.
                var others = screens.SkipLast(1).ToList();
                desk.Press(Key.Escape);
                Assert.True(others.SequenceEqual(screens), $"Escape did not close {name} alone");
                // The editor is opened from the settings, which are not open after Escape here, so
                // they have to be opened again before the tap can repeat.
                if (name == "layout editor")
                    desk.TapPicture("lobby/settings");
                // Opens the screen a second time, because the tour goes on from an open screen.
                tap();
            }
        );
        // The hub itself has to survive Escape, as there is nothing behind it to return to.
        var hub = screens.ToList();
        desk.Press(Key.Escape);
        Assert.Equal(hub, screens);
    }

    [Fact]
    public void LaterTripsLeaveNoMoreBehindThanTheSecond()
    {
        using var desk = new LobbyDesk();
        desk.StartHub();
        // Both calls use the same desk, so the counts are taken after two trips and after five.
        // The first trips may build things that are kept for reuse; something left behind by each
        // trip would make the second count larger.
        Assert.Equal(TakeTrips(2), TakeTrips(3));

        object TakeTrips(int count)
        {
            for (var i = 0; i < count; i++)
                LobbyTour.Take(desk, (_, tap) => tap());
            return LobbyTour.CountHeld(desk);
        }
    }

    /// <summary>
    /// The armory and a perk are open when the hub ends, and the number of screens must fall back
    /// to what it was before the hub started. Starting the same hub object again shows that
    /// disposing it left it usable.
    /// </summary>
    [Fact]
    public void EndingTheHubClosesEverythingThatItOpenedAndItCanStartAgain()
    {
        using var desk = new LobbyDesk();
        var screens = desk.Stage.Gui.GuiManager.History;
        var before = screens.Count;
        var hub = desk.StartHub();
        desk.TapPicture("items/Def_Weapon_Hawk");
        desk.TapPicture("perks/zoom");
        hub.Dispose();
        Assert.Equal(before, screens.Count);
        Assert.Empty(desk.FindAll<Camera>());

        hub.Initialize();
        desk.Step();
        desk.TapPicture("items/Def_Weapon_Hawk");
        Assert.True(desk.IsSeen("key_weapon_hawk"));
    }

    [Fact]
    public void AnEmptySlotHasABadgeOnlyWhileSomethingFits()
    {
        using var desk = new LobbyDesk();
        desk.StartHub();
        // The player's only grenades are equipped in the other slot.
        Assert.False(desk.IsSeen("!"));
        // One more grenade fits the empty slot and brings the badge; taking it away again with -1
        // removes the badge.
        foreach (var count in new[] { 1, -1 })
        {
            desk.Stage.Grant("Def_Weapon_Grenade_Rare", count);
            desk.Step(1.5f);
            Assert.Equal(count > 0, desk.IsSeen("!"));
        }

        // Emptying slot 1 frees the weapon it held, which then fits the slot again, so the badge
        // returns without any new item.
        desk.Get<ManagerPresets>().PresetChangeSlot(desk.Preset.id, 1, "");
        Assert.Null(desk.Stage.Gui.FindPicture("items/Def_Weapon_Hawk"));
        desk.Step(1.5f);
        Assert.True(desk.IsSeen("!"));
    }

    /// <summary>
    /// The request name is the slot joined with the select component. While lit, the item sits
    /// below a GuiViewContextSelections and afterwards no longer does, yet its place and size may
    /// differ by at most 0.1, or the slot would seem to jump.
    /// </summary>
    [Theory]
    [InlineData(UiConst.MainSlotFirst, "items/Def_Weapon_Separator")]
    [InlineData(UiConst.MainSlotSecond, "items/Def_Weapon_Hawk")]
    [InlineData(UiConst.MainSlotThird, "items/defSkin1")]
    public void ARequestLightsUpAPresetSlotWhereItIs(string slot, string picture)
    {
        using var desk = new LobbyDesk();
        desk.StartHub();
        var item = desk.Stage.Gui.FindPicture(picture)!.Rectangle;
        var place = item.Position;
        var size = item.Size;
        foreach (var isLit in new[] { true, false })
        {
            // The result must be true as well, since a misspelt name would otherwise pass
            // unnoticed when the light is turned off.
            Assert.True(
                desk.Stage.Gui.GuiManager.BroadcastRequest(new ComponentRequestSelectObject($"{slot}_{UiConst.ComponentSelect}", isLit))
            );
            desk.Step();
            Assert.Equal(isLit, item.Object.GetAbove<GuiViewContextSelections>() is not null);
            Assert.InRange(Vector3.Distance(place, item.Position), 0, 0.1f);
            Assert.InRange(Vector2.Distance(size, item.Size), 0, 0.1f);
        }
    }

    [Fact]
    public void TheOpenArmoryIsNotDrawnAnewWhileNothingChanges()
    {
        using var desk = new LobbyDesk();
        desk.StartHub();
        desk.TapPicture("items/Def_Weapon_Hawk");
        // Lets the opening come to rest, so that the version compared afterwards changes only if
        // something is redrawn without need.
        desk.Step(5);
        var version = desk.World.CanvasPicture.Version;
        desk.Step(1);
        Assert.Equal(version, desk.World.CanvasPicture.Version);
    }

    [Fact]
    public void BehindTheArmoryTheHubIsNotDrawn()
    {
        using var desk = new LobbyDesk();
        desk.StartHub();
        var hub = desk.World.Visuals.Cameras.ToArray();
        desk.TapPicture("items/Def_Weapon_Hawk");
        desk.Step(1);
        // Exactly one camera is left, and it is none of the hub's. Going back must restore the
        // same cameras in the same order.
        Assert.DoesNotContain(Assert.Single(desk.World.Visuals.Cameras.ToArray()), hub);
        desk.TapPicture("lobby/back");
        Assert.Equal(hub, desk.World.Visuals.Cameras.ToArray());
    }

    [Fact]
    public void TheShopButtonCountsTicketsAndFollowsTheNotifications()
    {
        using var desk = new LobbyDesk();
        desk.Stage.Grant(DefinitionConst.ticket_box_tier_1, 6);
        desk.StartHub();
        var mark = new ModelNotification(NotificationType.NewItem, "Shop_Box_Tier_2");
        desk.Player.notification.Add(mark);
        // Six tickets and one notification add up to 7. Removing the notification lowers the
        // number at once, without a step in between.
        Assert.True(desk.IsSeen("7"));
        desk.Get<ManagerNotifications>().RemoveNotification(mark);
        Assert.False(desk.IsSeen("7"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheFirstTicketsAppearInTheTopBar(bool isInShop)
    {
        using var desk = new LobbyDesk();
        desk.StartHub();
        if (isInShop)
            desk.Tap("key_lobby_shop");
        var counters = CountCounters();
        desk.Stage.Grant(DefinitionConst.ticket_box_tier_1);
        // The count covers the whole stage, so only the difference tells something: one new
        // counter in the hub, two while the shop is open.
        Assert.Equal(counters + (isInShop ? 2 : 1), CountCounters());

        int CountCounters() => desk.FindAll<GuiViewItemWidget>().Count;
    }

    [Fact]
    public void TheItemsListShowsOwnedItemsFirstAndARemovedTileIsSilent()
    {
        using var desk = new LobbyDesk();
        var selector = desk.Stage.Start<LogicControllerItemSelector>();
        List<string> chosen = [];
        selector.IntentSelect.AddSubscription((_, args) => chosen.Add(args.value));
        // The unowned skin is passed first, so its place behind the owned one can come only from
        // the sorting.
        selector.OpenItemList(
            ["defSkin2", "defSkin1"],
            [new FilterByAllItems("all", null, "All")],
            [new(new SortingByAvailable(), null, "Own", "own")]
        );
        desk.Step();
        var screen = (GuiControllerItemsList)desk.Stage.Gui.GuiManager.History.Last().Controller;
        var tiles = screen.ViewModel.Values.ToList();
        Assert.Equal([("defSkin1", "1"), ("defSkin2", "0")], tiles.Select(tile => (tile.ItemId, tile.Level.Value)));

        desk.Tap("key_skin_breacher");
        screen.ItemRemove(tiles[1]);
        // The select event is raised by hand on the removed tile. The choice stays a single entry,
        // so removing a tile also ends its subscription.
        tiles[1].ViewOnSelect.Dispatch(this, new(tiles[1]));
        Assert.Equal(["defSkin2"], chosen);
        Assert.False(desk.IsSeen("key_skin_breacher"));
    }

    [Fact]
    public void TheItemPageShowsOnlyItsLatestFieldsAndSkipsUnknownOnes()
    {
        using var desk = new LobbyDesk();
        var page = desk.Stage.Gui.GuiManager.CreateDialog<Game.GuiSystem.UI.GuiControllerItemInfo, GuiViewItemInfo, GuiModelItemInfo>(
            GuiViewItemInfo.Template,
            ShowDialogOptions.DefaultDialogOption
        );
        page.SetInfo([new(value: "old")]);
        // The second call replaces the first, so "old" must go. The value 9 stands for a field
        // type that the page does not know; it is skipped and the field after it is still shown.
        page.SetInfo([new((TypeInfoField)9, value: "odd"), new(TypeInfoField.SimpleText, value: "new")]);
        Assert.Equal(["new"], new[] { "old", "odd", "new" }.Where(desk.IsSeen));
        ScreenCheck.AssertComplete(desk.Stage.Gui.GuiManager);
    }
}
