/*
 * Plays the shop's windows as a player would: tests tap on texts, let frames pass and check what
 * is seen, what the player owns and which commands were sent. The constructor sets the test
 * prices, puts the daily items on sale, starts the lobby hub and then the popups. Many tests enter
 * through OpenShop and Tap, while others start single controllers, often with StartPreview.
 * Stage.Commands takes the commands and can be told to hold them, to fail or to refuse them. Shop
 * contents change through Stage.PutOnSale, which replaces the whole list.
 */
using Core.EventSystem;
using EngineCore.TaskSystem;
using Game.Client;
using Game.DevTools;
using Tests.Gui;
using Tests.Lobby;
using Tests.Meta;

namespace Tests.Shop;

public sealed class ShopWindowTests : IDisposable
{
    const string Boxes = "key_shop_tab_boxes";
    const string Daily = "key_shop_tab_daily";
    const string Recruit = "Offer_Recruit";
    const string Gift = "Shop_Gift_Hard";

    // Prices of these tests, each unlike any other number on the screens.
    const int RecruitPrice = 7777;
    const int DiscountPrice = 8888;
    const int ElitePrice = 9999;

    /// <summary>
    /// Tests refer to these by index, so the order matters: 1 is priced in diamonds, 2 in coins,
    /// and 3 is the pack of shards.
    /// </summary>
    static readonly string[] _dailyItems = [Gift, "Shop_BoxII_Discount", "Shop_BoxIII_ForSoft", "Shop_Daily_Shards"];

    readonly LobbyDesk _desk = new();
    readonly LogicControllerLobby _hub;

    public ShopWindowTests()
    {
        // The prices are set before the hub starts, so that its tiles already show the numbers by
        // which the tests find them.
        foreach (var (id, price) in new[] { (Recruit, RecruitPrice), (_dailyItems[1], DiscountPrice), (_dailyItems[2], ElitePrice) })
            Get<ShopPrice>(id).price.count = price;
        Stage.PutOnSale(_dailyItems);
        _hub = _desk.StartHub();
        Stage.Start<LogicControllerPopups>();
    }

    LobbyStage Stage => _desk.Stage;
    ModelPlayerState State => _desk.Player;

    public void Dispose() => _desk.Dispose();

    /// <summary>
    /// The full calculator offers the items at once, where an ordinary shop would show a selection.
    /// Each preview is opened over the one before it, so parts left behind by one item would spoil
    /// the check of the next.
    /// </summary>
    [Theory]
    [InlineData(Language.English)]
    [InlineData(Language.Russian)]
    public void EveryTileAndPreviewIsCompleteAndEveryItemCanBeReceived(Language language)
    {
        Stage.Get<ManagerLocalization>().SetCurrentLang(language);
        var everything = Stage.Start<LcShopPreviewFull>();
        Stage.Start<LogicControllerTestShop>(shop => shop.Calculator = everything).IsOpen = true;
        var preview = StartPreview(out _);
        foreach (var item in everything.GetActualItems())
        {
            preview.Open(item.id, new(_ => { }));
            ScreenCheck.AssertComplete(Stage.Gui.GuiManager);
        }

        var view = Stage.Start<LogicControllerNotificationView>();
        var items = ((DefinitionGameMeta)Stage.Definitions[DefinitionConst.definitionGameMeta]).gameItems;
        view.Open();
        view.SetPreviewItemList([
            .. items
                .Where(item => item.definitionId != DefinitionConst.defaultPreset)
                .Select(item => new InventoryItem(item.definitionId, 1)),
        ]);
        Stage.Start<LogicControllerShopInfoScreen>().Open(DefinitionConst.boxTier3);
        ScreenCheck.AssertComplete(Stage.Gui.GuiManager);
    }

    /// <summary>
    /// The sale of four daily items has left four marks, of which one is removed here. Opening the
    /// tab keeps the other three while the gift is still to be taken, and the visit after it clears
    /// them.
    /// </summary>
    [Fact]
    public void AGiftIsTakenOnceAndOnlyThenDoesItsTabClearTheNewMarks()
    {
        State.notification.RemoveAt(0);
        OpenShop(Daily);
        Assert.Equal(3, State.notification.Count);
        Tap("key_gift");
        Assert.True(_desk.IsSeen($"{CountIn(Gift, DefinitionConst.hard)}"));
        Tap("key_take");
        // A tap on the sold tile must do nothing; the single purchase event below confirms it.
        Tap("key_shop_sold");
        Tap(Daily);

        Assert.Equal(TestPrices.Diamonds + CountIn(Gift, DefinitionConst.hard), State.GetHardCurrency());
        Assert.False(IsOpen(GUIMap.ViewNotification));
        Assert.Empty(State.notification);
        Assert.Single(Stage.Analytics.Events, sent => sent.Key == "shop_Purchase");
    }

    [Fact]
    public void TheLastTicketOpensABoxAndItsTileIsThenForSale()
    {
        Stage.Grant(DefinitionConst.ticket_box_tier_1);
        OpenShop(Boxes);
        Tap("key_open");
        Assert.False(_desk.IsSeen("key_take"));
        _desk.Step(5);
        // Four seconds are longer than the three after which the watchdog opens a leftover box, so
        // a second opening would show in the checks below.
        Tap("key_take", 4);

        Assert.Equal((1, 0), (State.statistic.openBoxCount, State.CountOf(DefinitionConst.ticket_box_tier_1)));
        Assert.False(_desk.IsSeen("key_open") || IsOpen(GUIMap.ViewNotification));
    }

    /// <summary>
    /// Each balance is one short of its price. The first tap opens the preview and the second tries
    /// to buy. A lack of coins leads to the exchange tab, while a lack of diamonds leaves the daily
    /// tab selected.
    /// </summary>
    [Theory]
    [InlineData(ElitePrice, "key_not_enought_coins", "ShopTab_Exchange")]
    [InlineData(DiscountPrice, "key_not_enought_diamonds", "ShopTab_Daily")]
    public void APurchaseThatOneCannotPayNamesTheCurrency(int price, string toast, string tab)
    {
        State.FindItem(DefinitionConst.soft)!.count.Value = ElitePrice - 1;
        State.FindItem(DefinitionConst.hard)!.count.Value = DiscountPrice - 1;
        OpenShop(Daily);
        Tap($"{price}");
        Tap($"{price}");

        Assert.True(_desk.IsSeen(toast));
        Assert.False(IsOpen(GUIMap.ViewShopPreview));
        Assert.Equal(tab, SelectedTab());
        Assert.Equal((ElitePrice - 1, DiscountPrice - 1), (State.GetSoftCurrency(), State.GetHardCurrency()));
    }

    [Fact]
    public void ADoubleClickOnAPriceShowsTheItemAndBuysNothing()
    {
        // The coins are just enough, so an unwanted purchase would show as a balance of 0.
        State.FindItem(DefinitionConst.soft)!.count.Value = ElitePrice;
        OpenShop(Daily);
        Tap($"{ElitePrice}");
        // The place of the button is measured while the preview is open, and the preview is then
        // closed. The second click of the double tap can thus land on a button that was not there
        // at the first.
        var buy = GuiStage.MiddleOf(_desk.FindAll<Image>().Last(image => image.Object.Name == "Buy"));
        _desk.Press(Key.Escape);

        _desk.DoubleTap(buy);
        Assert.True(IsOpen(GUIMap.ViewShopPreview));
        Assert.Equal(ElitePrice, State.GetSoftCurrency());
    }

    [Fact]
    public void TheShopIsLockedWhileTheMasterOpensABox()
    {
        Stage.Grant(DefinitionConst.ticket_box_tier_1, 2);
        OpenShop(Boxes);
        // The command stays open until Confirm, which makes the time between click and answer
        // visible to the test.
        Stage.Commands.WaitsForMaster = true;
        Tap("key_open");
        Assert.True(IsLocked());
        Stage.Commands.Confirm();
        _desk.Step(5);
        Tap("key_take");
        Assert.False(IsLocked());
    }

    [Fact]
    public void ABusyShopTakesNoClicksFromTheFirstFrameOnButDarkensOnlyIfItTakesLong()
    {
        OpenShop(Daily);
        var shop = (GuiControllerShopNew)
            Stage.Gui.GuiManager.History.Single(screen => screen.ViewDescription == GUIMap.ViewShopNew).Controller;
        // The second round shows that the delay starts anew with each lock and does not go on from
        // the last one.
        for (var wait = 0; wait < 2; wait++)
        {
            shop.SetHoverLock(true);
            // The key is tapped on the stage itself, without a frame in between, because the lock
            // has to work before anything is drawn.
            Stage.Gui.TapKey(Boxes);
            _desk.Step(0.2f);
            Assert.Equal(("ShopTab_Daily", false), (SelectedTab(), IsDarkened()));
            // That makes 0.6 seconds in all: the shade is absent at 0.2 and present now.
            _desk.Step(0.4f);
            Assert.True(IsDarkened());
            shop.SetHoverLock(false);
            Assert.False(IsDarkened());
        }
        Stage.Start<LogicControllerNotificationView>().OpenReward("", "", null);
        _desk.World.Step(0.02);
        Assert.False(IsDarkened());

        // A shape over the whole window, in the colour of the shade.
        bool IsDarkened()
        {
            // The colour is one packed number: the top byte is the opacity, and the lowest byte is
            // compared with the red of the shade. A fully transparent shape does not count.
            foreach (var shape in _desk.World.CanvasPicture.Quads)
                if (shape.Right.X >= 640 && shape.UpperLeft >> 24 > 0 && (shape.UpperLeft & 0xFF) == MathF.Round(HouseStyle.Shade.R * 255))
                    return true;
            return false;
        }
    }

    /// <summary>
    /// Recruit's popup opens by itself once the offer is on sale, so one tap on its price buys. The
    /// command then fails, and the preview must still close and its popup mark go, or the player
    /// would be stuck behind a locked window.
    /// </summary>
    [Fact]
    public void APurchaseWhoseTaskFailsStillEndsItsLockedPreview()
    {
        Stage.Grant(DefinitionConst.hard, RecruitPrice);
        Stage.PutOnSale(Recruit);
        _desk.Step(0.8f);
        Stage.Commands.Broken.Add(WireNames.CmdClientShopExchange);
        Tap($"{RecruitPrice}");

        Assert.False(IsOpen(GUIMap.ViewShopPreview));
        Assert.DoesNotContain(State.notification, mark => mark.NotificationType == NotificationType.OfferPopup);
        Assert.NotEmpty(_desk.Errors);
        _desk.Errors.Clear();
    }

    [Fact]
    public void ABoxWhoseOpeningFailsLeavesTheShopUnlockedAndAbleToSell()
    {
        Stage.Grant(DefinitionConst.ticket_box_tier_1);
        OpenShop(Boxes);
        Stage.Commands.Broken.Add(WireNames.CmdClientOpenBoxIntent);

        // The wait stays below the watchdog's three seconds, so the failure comes from the click
        // alone.
        Tap("key_open", 1.5f);

        Assert.NotEmpty(_desk.Errors);
        _desk.Errors.Clear();
        Assert.False(IsLocked());
        // The failed opening has left its box in the inventory. It is removed so that the watchdog
        // does not try to open it during the purchase that follows.
        Stage.Grant(DefinitionConst.boxTier1, -1);
        Tap(Daily);
        Tap("key_gift");
        Assert.Equal(TestPrices.Diamonds + CountIn(Gift, DefinitionConst.hard), State.GetHardCurrency());
    }

    /// <summary>
    /// The same lack of coins would lead to the exchange tab in the full shop. Here no item of that
    /// tab is left, so the selection has to stay where it is.
    /// </summary>
    [Fact]
    public void LackingCoinsKeepsTheSelectedTabWhenThereIsNoExchangeTab()
    {
        var dailyOnly = Stage.Start<LcShopPreviewFull>();
        dailyOnly.GetActualItems().RemoveAll(item => !_dailyItems.Contains(item.id));
        Stage.Start<LogicControllerTestShop>(shop => shop.Calculator = dailyOnly).IsOpen = true;
        _desk.Step(0.8f);

        Tap($"{ElitePrice}");

        Assert.True(_desk.IsSeen("key_not_enought_coins"));
        Assert.Equal("ShopTab_Daily", SelectedTab());
    }

    /// <summary>
    /// The amounts 71 and 72 tell the two lists apart on the screen. Counting the controllers also
    /// catches an old list that is no longer visible but still runs, and opening the view again
    /// must leave none.
    /// </summary>
    [Fact]
    public void TheReceivedItemsWindowKeepsOnlyItsLastList()
    {
        var view = Stage.Start<LogicControllerNotificationView>();
        view.Open();

        view.SetPreviewItemList([new(DefinitionConst.soft, 71)]);
        view.SetPreviewItemList([new(DefinitionConst.hard, 72)]);
        _desk.Step(2);

        Assert.Equal((false, true, 1), (_desk.IsSeen("71"), _desk.IsSeen("72"), CountParts<LogicControllerPreviewItemList>()));
        view.Open();
        Assert.Equal(0, CountParts<LogicControllerPreviewItemList>());
    }

    [Fact]
    public void AGroupAndItsTabComeAndGoWithTheirItems()
    {
        OpenShop(Daily);
        // Without arguments nothing is on sale. The daily tab was the selected one, so the
        // selection has to move on to a tab that still exists.
        Stage.PutOnSale();
        _desk.Step(0.8f);
        Assert.False(_desk.IsSeen(Daily));
        Assert.Equal("ShopTab_Boxes", SelectedTab());

        Stage.PutOnSale("Shop_BoxIII_ForSoft", "Shop_Gift_Hard");
        _desk.Step(0.8f);
        // The returning tab takes its old place at the front and is not appended at the end.
        Assert.Equal(["ShopTab_Daily", "ShopTab_Boxes", "ShopTab_Exchange"], Tabs().ElemsOrder.Value);
        Assert.True(_desk.IsSeen($"{ElitePrice}"));
    }

    /// <summary>
    /// The gift's reward is left open when the lobby ends. It must survive as a notification, be
    /// offered again by the next lobby and be paid once.
    /// </summary>
    [Fact]
    public void LeavingTheLobbyClosesEveryWindowAndKeepsWhatWasNotTaken()
    {
        OpenShop(Daily);
        Tap("key_gift");
        Stage.End(_hub);
        _desk.Step(0.8f);
        Assert.Equal([GUIMap.ViewToastHandler], Stage.Gui.GuiManager.History.Select(screen => screen.ViewDescription));

        Stage.Start<LogicControllerLobby>();
        _desk.Step(0.8f);
        Tap("key_take");
        Assert.False(IsOpen(GUIMap.ViewNotification));
        Assert.Equal(TestPrices.Diamonds + CountIn(Gift, DefinitionConst.hard), State.GetHardCurrency());
    }

    /// <summary>
    /// The popup of the new offer takes over the preview that the player has open for another item.
    /// The price tapped next must buy the offer and not the item that was there before.
    /// </summary>
    [Fact]
    public void AnOfferThatReplacesTheShopsPreviewIsBoughtOnceAndThePopupsGoOn()
    {
        Stage.Grant(DefinitionConst.hard, RecruitPrice);
        OpenShop(Daily);
        Tap($"{ElitePrice}");
        Stage.PutOnSale([.. _dailyItems, Recruit]);
        _desk.Step(0.8f);
        Assert.Equal(1, _desk.CountOpen(GUIMap.ViewShopPreview));
        Tap($"{RecruitPrice}", 1);
        Tap("key_take");

        // The granted diamonds equal the price, so the balance is back at its starting value after
        // exactly one purchase.
        Assert.Equal(
            (TestPrices.Diamonds, TestPrices.Coins + CountIn(Recruit, DefinitionConst.soft), 1),
            (State.GetHardCurrency(), State.GetSoftCurrency(), State.CountOf("defSkin2"))
        );
        Assert.Single(Stage.Commands.Executed, WireNames.CmdClientShopExchange);
        Assert.False(_desk.IsSeen("key_shop_tab_offers") || _desk.IsSeen("key_offer_recruit"));
    }

    [Fact]
    public void OneLookAtAnOfferThatCameBackClearsItsMark()
    {
        Stage.Grant(DefinitionConst.hard, RecruitPrice);
        Stage.PutOnSale(Recruit);
        _desk.Step(0.8f);
        Tap($"{RecruitPrice}", 1);
        Tap("key_take");
        // The offer is withdrawn and sold again after it was bought, so it is announced a second
        // time. One visit to the shop has to clear what both announcements left.
        Stage.PutOnSale();
        Stage.PutOnSale(Recruit);
        _desk.Step(0.8f);
        Tap("✕");

        Tap("key_lobby_shop");
        Assert.DoesNotContain(State.notification, mark => mark.NotificationType == NotificationType.NewItem);
    }

    /// <summary>
    /// The popup's purchase fails for lack of diamonds, and the offer remains as a widget on the
    /// hub. When it is withdrawn, its preview and its widget vanish without a further frame.
    /// </summary>
    [Fact]
    public void AnOfferThatOneCannotPaySaysSoAndStaysOnTheHubUntilItEnds()
    {
        Stage.PutOnSale(Recruit);
        _desk.Step(0.8f);
        Tap($"{RecruitPrice}");
        Assert.True(_desk.IsSeen("key_not_enought_diamonds"));

        Tap("key_offer_recruit");
        Assert.True(IsOpen(GUIMap.ViewShopPreview));
        Stage.PutOnSale();
        Assert.False(IsOpen(GUIMap.ViewShopPreview) || _desk.IsSeen("key_offer_recruit"));
        // Both ways of opening are reported, each with its own place and in the order in which
        // they happened.
        Assert.Equal(
            ["popUp", "widget"],
            Stage.Analytics.Events.Where(sent => sent.Key == "offer_open").Select(sent => sent.Data["location"])
        );
    }

    [Fact]
    public void APreviewCountsDownToTheNewEndOfAnItemThatIsDrawnAgain()
    {
        StartPreview(out _).Open(_dailyItems[1], new(_ => { }));
        // The 30 seconds on top of 20 hours keep the text at `20h 0m`; with exactly 20 hours the
        // first second to pass would turn it into 19 hours and 59 minutes.
        var nextDay = new ModelShopItem { id = _dailyItems[1], endTime = Stage.Get<IUnixDateTime>().UtcNow + 20 * 3600 + 30 };
        Stage.Commands.ExecuteCommand<CmdClientShopItemsActualize>(new SharedArgsShopItems { shopItems = [nextDay] });
        Assert.True(_desk.IsSeen("20<size=75%>h<size=100%> 0<size=75%>m<size=100%>"));
    }

    [Fact]
    public void ADiscountIsCountedFromTheOldPrice()
    {
        Get<ShopPrice>(_dailyItems[1]).price.count = 30;
        StartPreview(out _).Open(_dailyItems[1], new(_ => { }));
        // The price fell from 45 to 30, and 15 is 33% of 45. Counted from the new price it would
        // be 50%.
        Assert.True(_desk.IsSeen("45") && _desk.IsSeen("-33%"));
    }

    /// <summary>
    /// Opening an item closes the one before it, so four openings report three closings in order,
    /// and the fourth item is still open. Recruit is listed twice because each opening has a
    /// listener of its own.
    /// </summary>
    [Fact]
    public void ThePreviewTellsEachListenerOnceAndKeepsNoOldParts()
    {
        var preview = StartPreview(out _);
        List<string> closed = [];
        foreach (var id in new[] { Recruit, "Shop_Supply_Open", Recruit, "Shop_Box_Tier_2" })
            preview.Open(id, new(_ => { }, () => closed.Add(id)));
        _desk.Step(0.8f);
        Assert.Equal([Recruit, "Shop_Supply_Open", Recruit], closed);
        Assert.False(_desk.IsSeen("key_skin_breacher"));
        // Recruit's preview shows a character. Its controller must have ended with it, not just be
        // hidden behind the box.
        Assert.Equal(0, CountParts<LogicControllerPreviewCharacter>());

        var info = Stage.Start<LogicControllerShopInfoScreen>();
        info.Open(DefinitionConst.boxTier1);
        info.Open(DefinitionConst.boxTier2);
        Assert.Equal(1, _desk.CountOpen(GUIMap.ViewBoxInfo));
    }

    [Theory]
    [InlineData(1, 100)]
    [InlineData(10, 0)]
    public void AChestPromisesShardsOnlyIfThePlayersGunsCanUseThem(int gunLevel, int percent)
    {
        // The level is set on the whole inventory, so no gun of a lower level is left that could
        // still use shards. It is done before the window opens and works out its percentages.
        foreach (var item in State.inventory)
            item.level.Value = gunLevel;
        Stage.Start<LogicControllerShopInfoScreen>().Open(DefinitionConst.boxTier1);
        Assert.Contains(_desk.FindAll<Label>(), label => label.Text.Contains($"{Stage.Translate("key_item_shards")}: {percent}%"));
    }

    /// <summary>
    /// No preview is set up for this shop, so the tap on the tile is itself the purchase. The coins
    /// are set to exactly its price.
    /// </summary>
    [Fact]
    public void WithoutAPreviewScreenATileBuysAtOnce()
    {
        var shards = _dailyItems[3];
        State.FindItem(DefinitionConst.soft)!.count.Value = Get<ShopPrice>(shards).price.count;
        Stage.Start<LogicControllerTestShop>().IsOpen = true;
        _desk.Step(0.8f);
        Tap("key_shop_starter_shards");
        Assert.Equal(CountIn(shards, "Shard_Hawk"), State.CountOf("Shard_Hawk"));
    }

    /// <summary>
    /// The first press skips the opening and shows the button, and a later one closes the reward.
    /// Escape closes it with the second press. A second click 0.3 seconds after the first is taken
    /// as part of a double click, so the mouse needs a third.
    /// </summary>
    [Theory]
    [InlineData(Key.Escape, 2)]
    [InlineData(Key.MouseLeft, 3)] // the second click still belongs to the first
    public void WhoGoesOnPressingSkipsTheOpeningOfAChestAndClosesItsReward(Key key, int presses)
    {
        var view = Stage.Start<LogicControllerNotificationView>();
        // The view only reports the wish to close, so the test has to carry it out.
        view.IntentClose.AddSubscription((_, _) => view.Close());
        view.OpenReward("", "Take", null);
        view.ShowBox(DefinitionConst.boxTier2, [new(DefinitionConst.soft, 71)]);
        _desk.World.Input.Feed.MoveMouse(new(640, 56));
        Run(0.2);
        for (var press = 0; press < presses; press++)
        {
            Assert.Equal((true, press > 0), (IsOpen(GUIMap.ViewNotification), _desk.IsSeen("Take")));
            _desk.World.Input.Feed.Set(key, true);
            Run(0.05);
            _desk.World.Input.Feed.Set(key, false);
            Run(0.25);
        }
        Assert.False(IsOpen(GUIMap.ViewNotification));

        void Run(double seconds)
        {
            // Runs in frames of a sixtieth of a second. The limit of 0.001 absorbs rounding
            // errors, which could otherwise add a frame: 0.2 seconds are 12 frames.
            for (var left = seconds; left > 0.001; left -= 1 / 60.0)
            {
                _desk.World.Step(1 / 60.0);
                // This is checked in each frame, as a flash could be over before the end of the
                // run. If there is no such picture, the comparison with null is false and the
                // check passes.
                Assert.False(Stage.Gui.FindPicture("effects/shockwave")?.Color.A > 0, "The burst flashes up.");
            }
        }
    }

    /// <summary>
    /// Seven rewards fit into one row at a width of 1280 and need two at 960. The centre of each
    /// has to stay 75 away from both sides.
    /// </summary>
    [Theory]
    [InlineData(1280, 1)]
    [InlineData(960, 2)]
    public void ARowHoldsAsManyRewardsAsFitIntoTheWindow(int width, int rows)
    {
        ((NoScreen)_desk.World.Host.Screen).Size = new(width, 720);
        string[] items = ["money_soft", "money_hard", "Shard_AK47", "Shard_Hawk", "Def_Weapon_AK47", "defSkin2", "Def_Weapon_Grenade_Rare"];
        var view = Stage.Start<LogicControllerNotificationView>();
        view.OpenReward("", "", null);
        view.ShowBox(DefinitionConst.boxTier2, [.. items.Select(id => new InventoryItem(id, 1))]);
        _desk.Step(20);

        var places = items.Select(id => Stage.Gui.FindPicture("items/" + id)!.Transform.Position).ToList();
        Assert.All(places, place => Assert.InRange(place.X, 75, width - 75));
        // Rounding the heights makes pictures of one row count as equal in spite of small
        // differences.
        Assert.Equal(rows, places.Select(place => MathF.Round(place.Y)).Distinct().Count());
    }

    /// <summary>
    /// Six notifications wait in the queue, and just the two with coins need a tap. The others must
    /// pass without holding up what follows, with a single error among them, and the queue has to
    /// be empty at the end.
    /// </summary>
    [Fact]
    public void NotificationsAreShownInTheirOrderAndOneThatCannotBeShownBlocksNothing()
    {
        State.notification.Clear();
        State.notification.Add(new(NotificationType.OpenChest, "old"));
        State.notification.Add(new(NotificationType.OfferPopup, "withdrawn"));
        foreach (var items in new[] { "\"presset_0\": 1", "\"money_soft\": 71", "\"box_tier_1\": 1", "\"money_soft\": 72" })
            State.notification.Add(new(NotificationType.AddItems, $$"""{ "Items": { {{items}} } }"""));
        _desk.Step(2);
        Assert.Single(_desk.Errors);
        _desk.Errors.Clear();

        foreach (var count in new[] { "71", "72" })
        {
            Assert.True(_desk.IsSeen(count));
            Tap("key_take", 1);
        }
        Assert.Empty(State.notification);
        Assert.False(IsOpen(GUIMap.ViewNotification));
    }

    /// <summary>
    /// The command that removes the notification is refused, so the reward's entry is not removed.
    /// The window must nevertheless not offer the same reward again.
    /// </summary>
    [Fact]
    public void ARewardIsShownOnceEvenIfTheSessionHasEnded()
    {
        Stage.Commands.Refused.Add(WireNames.CmdClientRemoveNotification);
        OpenShop(Daily);
        Tap("key_gift");
        Tap("key_take", 1);
        Assert.False(IsOpen(GUIMap.ViewNotification));
    }

    /// <summary>
    /// The checks fall just before and between the openings: at 2.7 seconds both boxes are left, at
    /// 5.4 the one opened at 3 is gone, and at 8.1 the one opened at 6.
    /// </summary>
    [Fact]
    public void TheWatchdogOpensOneLeftOverBoxEveryThreeSeconds()
    {
        Stage.Grant(DefinitionConst.boxTier2, 2);
        foreach (var left in new[] { 2, 1, 0 })
        {
            _desk.Step(2.7f);
            Assert.Equal(left, State.CountOf(DefinitionConst.boxTier2));
        }
    }

    /// <summary>
    /// The new box has the components of a known one under an id of its own. The watchdog therefore
    /// has to recognise a box by its components and not by a fixed list of ids.
    /// </summary>
    [Fact]
    public void ANewKindOfBoxIsOpenedLikeTheOthers()
    {
        var parts = ((DefinitionComponented)Stage.Definitions[DefinitionConst.boxTier2]).components;
        Stage.ExtraDefinitions.AddOrReplaceDefinition(new DefinitionComponented { definitionId = "new box", components = parts });
        State.inventory.Add(new("new box", 1));
        StartPreview(out var chain);
        Stage.Start<LogicControllerOpenBoxWatchDog>(watchDog => watchDog.Setup(chain));
        _desk.Step(4);
        Assert.Equal((0, true), (State.CountOf("new box"), IsOpen(GUIMap.ViewNotification)));
    }

    /// <summary>
    /// A skipped advert ends the task with a message and leaves the coins as they were. Once an
    /// advert has paid, the chain answers the same item with a PurchaseDefaultHandler, and after a
    /// skip with a different handler.
    /// </summary>
    [Theory]
    [InlineData(WatchAdResultType.Finished, "", true)]
    [InlineData(WatchAdResultType.Skip, "WatchResult:Skip", false)]
    public void AnAdvertPaysOnlyWhenItIsWatchedToItsEnd(WatchAdResultType end, string message, bool isPaid)
    {
        StartPreview(out var chain);
        Stage.PutOnSale("Shop_Advert");
        Stage.Adverts.ReadyRewardedVideo = true;
        var handler = chain.GetHandler("Shop_Advert");
        chain.ProcessAggregator!.RunTask(TaskPerformingMode.Sequence, handler);
        _desk.Step(0.8f);
        Stage.Adverts.Video!.Completed(end);
        _desk.Step(0.8f);

        var coins = TestPrices.Coins + (isPaid ? CountIn("Shop_Advert", DefinitionConst.soft) : 0);
        Assert.Equal((message, coins), (handler.Result!.Message, State.GetSoftCurrency()));
        Assert.Equal(handler.Result.IsDone, chain.GetHandler("Shop_Advert") is PurchaseDefaultHandler);
    }

    /// <summary>
    /// The old price is the price plus the profit in percent. 15 with 50% gives 22.5, which rounds
    /// to the even 22, and 100 with 30% gives 130. Without a profit there is no old price, and the
    /// text is empty.
    /// </summary>
    [Theory]
    [InlineData(15, 50, "22")]
    [InlineData(100, 30, "130")]
    [InlineData(100, 0, "")]
    public void TheOldPriceRoundsHalvesToEven(int price, int profit, string expected)
    {
        Stage.ExtraDefinitions.AddOrReplaceDefinition(
            new DefinitionComponented
            {
                definitionId = "Sale",
                components = [new ItemShowcase { profit = profit }, new ShopPrice { price = new(DefinitionConst.soft, price) }],
            }
        );
        StartPreview(out var chain);
        Assert.Equal((profit > 0, expected), (chain.TryGetOldPrice("Sale", out var text), text));
    }

    [Fact]
    public void TheRewardBoardOpensOnceAndTakesOneClickAtATime()
    {
        using var tiles = Stage.Container.Make<ManagerRewardTilesClient>();
        tiles.ShowTiles();
        tiles.ShowTiles();
        Assert.Equal(1, _desk.CountOpen(GUIMap.ViewRewardTileDialog));

        var board = tiles.Dialog!;
        board.Tiles.CreateTile(0);
        var click = (ModelComponentClicked)board.Tiles.Model.Elems["0"].ComponentsModels[GuiControllerComponentRewardTiles.ButtonKey];
        // The first click sends a command and blocks the board, so the second sends none.
        // HandleOpenRewardTile frees the board again, and the third click sends the second
        // command.
        click.OnEvent.Dispatch(this, GameEventArgs.Empty);
        click.OnEvent.Dispatch(this, GameEventArgs.Empty);
        board.HandleOpenRewardTile(0);
        click.OnEvent.Dispatch(this, GameEventArgs.Empty);
        Assert.Equal(2, Stage.Commands.Executed.Count(name => name == WireNames.CmdOpenRewardTileIntent));
        // Opening a tile sends no more than an intent, so the client must not pay out anything by
        // itself.
        Assert.Equal(TestPrices.Coins, State.GetSoftCurrency());
    }

    /// <summary>
    /// Throws if the definition or its component is missing, so that a test stops there with the id
    /// and not later on a null.
    /// </summary>
    T Get<T>(string id)
        where T : class, IDefinitionComponent =>
        Stage.Definitions.TryGetDataTypedComponent<T>(id, out var component) ? component : throw new KeyNotFoundException(id);

    /// <summary>
    /// Takes the expected amount from the definitions, so a change of the game's balance does not
    /// break the tests. Single throws unless the item occurs exactly once in the content.
    /// </summary>
    int CountIn(string id, string item) => Get<ItemList>(id).content.Single(content => content.itemId == item).itemCount;

    int CountParts<T>() => ((ManagerControllerBase)Stage.Get<IManagerLogicController>()).Controllers.Values.OfType<T>().Count();

    bool IsOpen(ViewDescription view) => _desk.CountOpen(view) > 0;

    /// <summary>
    /// The default of 0.8 seconds gives windows time to open or close. Tests pass another time if
    /// they have to stay below or go beyond one of the game's delays.
    /// </summary>
    void Tap(string text, float seconds = 0.8f)
    {
        _desk.Tap(text);
        _desk.Step(seconds);
    }

    void OpenShop(string tabKey)
    {
        Tap("key_lobby_shop");
        Tap(tabKey);
    }

    LogicControllerPreviewScreen StartPreview(out LogicControllerShopItemAggregator chain)
    {
        // The local variable is needed because a lambda cannot capture an out parameter. The
        // aggregator is started first, as the preview is set up with it.
        var purchases = Stage.Start<LogicControllerShopItemAggregator>();
        chain = purchases;
        return Stage.Start<LogicControllerPreviewScreen>(preview => preview.Setup(purchases));
    }

    /// <summary>
    /// Single throws unless the shop window is open exactly once, so the helpers below may be used
    /// only while it is.
    /// </summary>
    ModelsComponentContainer Window() =>
        (ModelsComponentContainer)
            Stage.Gui.GuiManager.History.Single(screen => screen.ViewDescription == GUIMap.ViewShopNew).Controller.ViewModel;

    ModelComponentDictionary Tabs() => (ModelComponentDictionary)Window().ComponentsModels[GuiControllerShopTabs.Key];

    /// <summary>
    /// Single also ensures that exactly one tab is selected.
    /// </summary>
    string SelectedTab() => Tabs().Elems.Single(tab => IsSet(tab.Value, GuiControllerShopTab.Keys.Selected)).Key;

    bool IsLocked() => IsSet(Window(), GuiControllerShopNew.Keys.HoverLock);

    static bool IsSet(ModelsComponentContainer model, string key) => ((ModelComponentBool)model.ComponentsModels[key]).Value.Value;
}
