/*
 * Tests which items a player's shop holds as time passes, from a shop definition in JSON and a
 * clock that the tests move by hand. Calculate works out a player's new list and returns whether
 * there is one to deliver; Deliver then brings it into the player's state. Pass does both, while
 * some tests call the two steps apart to act in between. State.shopItems is the delivered list,
 * and State.shopProcessors is the bookkeeping on which later calculations build.
 */
using Core.Logging;

namespace Tests.Shop;

public sealed class ShopCalculatorTests : IDisposable
{
    const int Hour = 3600;
    const int Day = 24 * Hour;

    /// <summary>More than any offer waits for.</summary>
    const int ManyMatches = 1000;

    readonly MasterShop _shop = new(
        """
        { "DefinitionShopNew": { "$type": "DefinitionShopNew", "components": [
          { "$type": "ShopTreeView" },
          { "$type": "ShopSetupDaily", "giftItems": ["Shop_Gift_Hard"], "items": ["Shop_BoxII_Discount", "Shop_BoxII_ForSoft", "Shop_BoxIII_ForSoft", "Shop_Daily_Thunder", "Shop_Daily_Shards"] },
          { "$type": "ShopSetupOfferSimple", "offerItems": ["Offer_Supplies"] },
          { "$type": "ShopSetupOffersInstant", "items": ["Offer_Recruit"], "duration": 172800 },
          { "$type": "ShopSetupOfferCrazy", "offerItems": ["Offer_Comeback"], "offersLimit": 1, "delayTime": 172800 } ] } }
        """
    );

    ModelPlayerState State => _shop.State;

    public void Dispose() => _shop.Dispose();

    [Fact]
    public void OverThirtyDaysItemsComeAndGoAsTheSetupsSay()
    {
        var start = _shop.UtcNow;
        Assert.True(_shop.Definitions.TryGetDataTypedComponent<DurationComponent>("Offer_Comeback", out var comeback));
        // With the setup's delay of 48 hours, a duration of four hours gives one crazy offer every
        // 52 hours.
        comeback.durationSec = 4 * Hour;
        State.statistic.matchCount = ManyMatches;
        State.lastBattleReward = new() { RewardExp = 100 };
        HashSet<ModelShopItem> seen = [];
        for (var hour = 0; hour < 30 * 24; hour++)
        {
            _shop.UtcNow = start + hour * Hour;
            Pass();
            // A second calculation at the same time must find nothing new, or the same list would
            // be delivered over and over.
            Assert.False(_shop.Calculate());
            Assert.All(State.shopItems, item => Assert.True(item.endTime > _shop.UtcNow));
            Assert.Distinct(State.shopItems.Select(item => item.id));
            // These are the gift and three of the five other daily items. The check after the loop
            // shows that all five have their turn within the month.
            Assert.Equal(4, State.shopItems.Count(item => item.processor == Processor.Daily));
            // An item that stays for several passes counts once here, on which the exact lists
            // from Times rely.
            seen.UnionWith(State.shopItems);
        }

        // Each pair is the start in hours since the first pass and the length in hours, so the
        // third gift is (48, 24).
        Assert.Equal(Enumerable.Range(0, 30).Select(day => (day * 24L, 24L)), Times("Shop_Gift_Hard"));
        // An instant offer comes with the first pass, lasts its 172800 seconds and does not
        // return.
        Assert.Equal([(0L, 48L)], Times("Offer_Recruit"));

        // A simple offer is due only after its time has passed, which an hourly pass sees an hour later.
        Assert.Equal(Enumerable.Range(0, 10).Select(batch => (7 + batch * 73L, 24L)), Times("Offer_Supplies"));
        // Thirty days are 720 hourly passes, so the last of the 14 batches starts at 13 * 52 =
        // 676; the next would start at 728. The times of all crazy offers are joined because the
        // batch decides which of them comes.
        Assert.True(_shop.Definitions.TryGetDataTypedComponent<ShopSetupOfferCrazy>(DefinitionConst.definitionShopNew, out var batches));
        Assert.Equal(Enumerable.Range(0, 14).Select(batch => (batch * 52L, 4L)), batches.offerItems.SelectMany(Times).Order());
        Assert.True(_shop.Definitions.TryGetDataTypedComponent<ShopSetupDaily>(DefinitionConst.definitionShopNew, out var daily));
        Assert.Equal(
            daily.giftItems.Concat(daily.items).Order(),
            seen.Where(item => item.processor == Processor.Daily).Select(item => item.id).Distinct().Order()
        );

        IEnumerable<(long Start, long Hours)> Times(string id) =>
            seen.Where(item => item.id == id)
                .Select(item => ((item.createdTime - start) / Hour, (item.endTime - item.createdTime) / Hour))
                .Order();
    }

    /// <summary>
    /// The day is counted in seconds from the moment the gift was given: after 86399 the taken gift
    /// still stands, and one second later a new one can be bought.
    /// </summary>
    [Fact]
    public void ATakenGiftStaysTakenUntilItsDayIsOver()
    {
        Pass();
        Assert.True(Buy("Shop_Gift_Hard"));
        _shop.UtcNow += Day - 1;
        Pass();
        Assert.False(Buy("Shop_Gift_Hard"));
        _shop.UtcNow++;
        Pass();
        Assert.True(Buy("Shop_Gift_Hard"));
    }

    [Fact]
    public void WhatWasGivenWhileTheClockWasAheadIsReplacedWithinADay()
    {
        Pass();
        var now = _shop.UtcNow;
        _shop.UtcNow += 100 * Day;
        State.statistic.matchCount = ManyMatches;
        State.lastBattleReward = new() { RewardExp = 100 };
        Pass();
        Assert.True(Buy("Shop_Gift_Hard"));

        HashSet<string> seen = [];
        for (_shop.UtcNow = now; _shop.UtcNow <= now + Day; _shop.UtcNow += Hour)
        {
            Pass();
            // In the first round both bounds are `now`, so nothing that was given on the later
            // date may outlive even one pass.
            Assert.All(State.shopItems, item => Assert.InRange(item.createdTime, now, _shop.UtcNow));
            seen.UnionWith(Ids());
        }
        Assert.Superset(new HashSet<string> { "Offer_Supplies", "Offer_Recruit", "Offer_Comeback" }, seen);
        // The gift was also bought on the later date. This succeeds only if that purchase went
        // away together with its item.
        Assert.True(Buy("Shop_Gift_Hard"));
    }

    [Fact]
    public void AClockThatIsTurnedBackByLessThanAnHourChangesNothing()
    {
        State.statistic.matchCount = ManyMatches;
        State.lastBattleReward = new() { RewardExp = 100 };
        Pass();
        _shop.UtcNow += 7 * Hour;
        Pass();
        Assert.Contains("Offer_Supplies", Ids());
        // A false from Calculate tells only that there is no new list. Comparing the written
        // bookkeeping also reveals a timer that was moved or reset.
        var bookkeeping = SharedJson.Write(State.shopProcessors);

        // A step back of exactly 3600 seconds still has to go unnoticed.
        _shop.UtcNow -= Hour;

        Assert.False(_shop.Calculate());
        Assert.Equal(bookkeeping, SharedJson.Write(State.shopProcessors));
    }

    [Fact]
    public void AFirstOfferMayWaitLongerThanTheOffersAreApart()
    {
        // The first wait of five days is longer than the refresh time of one day, and the shorter
        // time must not cut it short.
        Assert.True(_shop.Definitions.TryGetDataTypedComponent<ShopSetupOfferSimple>(DefinitionConst.definitionShopNew, out var setup));
        (setup.firstShowAfter, setup.refreshTime) = (5 * Day, Day);
        var start = _shop.UtcNow;
        Pass();
        // The limit of ten days ends the loop if the offer does not come, and the check below then
        // fails.
        while (!Ids().Contains("Offer_Supplies") && _shop.UtcNow < start + 10 * Day)
        {
            _shop.UtcNow += Hour;
            Pass();
        }
        // It is due only after its time has passed.
        Assert.Equal(start + 5 * Day + Hour, _shop.UtcNow);
    }

    /// <summary>
    /// The list is calculated before the purchase and delivered after it, so delivery has to
    /// respect what the player did meanwhile. A bought offer must not come back for a second sale,
    /// one that was not bought stays, and in neither case is it announced again.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AListThatArrivesLateKeepsAnOfferOnlyIfItWasNotBoughtMeanwhile(bool buys)
    {
        State.statistic.matchCount = ManyMatches;
        State.FindItem(DefinitionConst.hard)!.Add(1000);
        Pass();
        _shop.UtcNow += Day;
        // The end of the day renews the daily items, so there is a list to deliver although the 48
        // hours of Offer_Recruit go on.
        Assert.True(_shop.Calculate());
        if (buys)
            Assert.True(Buy("Offer_Recruit"));
        var announcements = CountAnnouncements();
        _shop.Deliver();
        Assert.Equal((!buys, announcements), (Ids().Contains("Offer_Recruit"), CountAnnouncements()));
        Assert.Equal(!buys, Buy("Offer_Recruit"));

        int CountAnnouncements() => State.notification.Count(notification => notification.notificationTargetData == "Offer_Recruit");
    }

    /// <summary>
    /// Owning defSkin2 is what stops Offer_Recruit. `Withdrawn` has no definition, and as its
    /// endTime is the highest possible number, time cannot be what removes it.
    /// </summary>
    [Fact]
    public void AnOfferLeavesWhenItsStopConditionHoldsAndAnUndefinedItemAtOnce()
    {
        State.statistic.matchCount = ManyMatches;
        Pass();
        Assert.Contains("Offer_Recruit", Ids());
        State.inventory.Add(new("defSkin2", 1));
        State.shopItems.Add(new() { id = "Withdrawn", endTime = long.MaxValue });
        Pass();
        Assert.DoesNotContain("Offer_Recruit", Ids());
        Assert.DoesNotContain("Withdrawn", Ids());
    }

    [Fact]
    public void AFailedRunWritesNothingAndLeavesNothingForTheNextPlayer()
    {
        // This is taken before DefineShop replaces the definition, so that the end of the test can
        // check the full shop for problems.
        var complete = (DefinitionShopNew)_shop.Definitions[DefinitionConst.definitionShopNew];
        State.statistic.matchCount = ManyMatches;
        DefineShop("""{ "$type": "ShopSetupOffersInstant", "items": ["Offer_Recruit"] }""");
        // The definition has no ShopSetupOfferCrazy, so the run throws. Neither the instant offer
        // nor the time of the simple setup may have reached the player's state by then.
        Assert.Throws<ExceptionDefinition>(() => _shop.Calculate());
        Assert.Empty(State.shopProcessors.instantOffer.doneOffers);
        Assert.Equal(0, State.shopProcessors.simpleOffer.lastCalculateTime);

        DefineShop("""{ "$type": "ShopSetupOffersInstant" }, { "$type": "ShopSetupOfferCrazy" }""");
        // This shop sells nothing, so a true would mean that player 2 is handed what the failed
        // run had gathered. The time below shows that his own run was completed and stored.
        Assert.False(_shop.Calculate(2));
        Assert.NotEqual(0, _shop.GetPlayerState(2).shopProcessors.simpleOffer.lastCalculateTime);
        Assert.Empty(complete.FindProblems());
    }

    /// <summary>
    /// `Broken` has rules without a start condition. It must not keep Offer_Recruit, which follows
    /// it in the same setup, from being offered.
    /// </summary>
    [Fact]
    public void BadEntriesAreSkippedAndACrazyBatchKeepsItsLimit()
    {
        // An AndList without conditions holds, so these offers may start at once.
        const string Always = """{ "$type": "RulesStartStop", "start": { "$type": "AndList" } }""";
        const string Lasting = """{ "$type": "DurationComponent", "durationSec": 50 }""";
        _shop.Define($$"""{ "Broken": { "$type": "DefinitionComponented", "components": [{ "$type": "RulesStartStop" }] } }""");
        foreach (var id in new[] { "A", "B", "C" })
            _shop.Define($$"""{ "{{id}}": { "$type": "DefinitionComponented", "components": [{{Always}}, {{Lasting}}] } }""");
        DefineShop(
            """
            { "$type": "ShopSetupOffersInstant", "items": ["Broken", "Offer_Recruit"] },
            { "$type": "ShopSetupOfferCrazy", "offerItems": ["A", "B", "C"], "offersLimit": 2, "delayTime": 7 }
            """
        );
        State.statistic.matchCount = ManyMatches;
        Pass();
        Assert.Equal([Processor.OffersInstant, Processor.OfferCrazy, Processor.OfferCrazy], State.shopItems.Select(item => item.processor));
        // The pause counts from the end of the batch: 50 seconds of duration and 7 of delay. Two
        // of the three possible offers were taken, as offersLimit says.
        Assert.Equal(_shop.UtcNow + 57, State.shopProcessors.crazyOffer.pauseEndTime);
        Assert.False(_shop.Calculate());
    }

    /// <summary>
    /// One context serves all cases, and just its OfferId changes. The cases fix the edges: an
    /// empty AndList holds and an empty OrList does not, an inventory entry with count 0 still
    /// exists, and an offer counts as shown whether it is in doneOffers or still in the shop. A
    /// time limit is met when it is equal: an offer created 10 seconds ago passes 10 and fails 11.
    /// </summary>
    [Fact]
    public void ConditionsAnswerForThePlayerAndTheOfferInQuestion()
    {
        State.statistic.daysInGame = 3;
        State.inventory.Add(new("used up", 0));
        State.shopItems.Add(new() { id = "open", createdTime = _shop.UtcNow - 10 });
        State.shopItems.Add(new() { id = "bought", isPurchased = { Value = true } });
        State.shopProcessors.instantOffer.doneOffers.Add("done");
        (IChecker Condition, string Offer, bool Holds)[] cases =
        [
            (new AndList(), "", true),
            (new OrList(), "", false),
            (new AndList { and = [new OrList(), null!] }, "", false),
            (new OrList { or = [new CheckIsDonator(), new CheckIsNewbie()] }, "", true),
            (new CheckIsNewbie { not = true }, "", false),
            (new CheckDaysInGame { comparator = CompareOperand.GreaterOrEqual, daysInGame = 3 }, "", true),
            (new CheckDaysInGame { comparator = CompareOperand.Greater, daysInGame = 3 }, "", false),
            (new InventoryItemExist { itemDefinitionId = "used up", not = true }, "", false),
            (new CheckLastBattle(), "", false),
            (new CheckArmorySelectedItem(), "", false),
            (new OfferIsActive { offerDefinitionId = "open" }, "", true),
            (new OfferIsActive { offerDefinitionId = "bought" }, "", false),
            (new CheckOfferIsNotShownBefore(), "done", false),
            (new CheckOfferIsNotShownBefore(), "open", false),
            (new CheckOfferIsNotShownBefore(), "other", true),
            (new CheckOfferIsNotPurchased(), "bought", false),
            (new CheckOfferIsNotPurchased(), "open", true),
            (new IsOfferNoShownForTime { offerId = "open", timeInSecond = 11 }, "", false),
            (new IsOfferNoShownForTime { offerId = "open", timeInSecond = 10 }, "", true),
        ];
        var context = new CheckerContext(State, _shop, _shop.Definitions);
        Assert.All(
            cases,
            @case =>
            {
                context.OfferId = @case.Offer;
                Assert.Equal(@case.Holds, @case.Condition.CheckTrigger(context));
            }
        );
    }

    /// <summary>
    /// `a` is both a constant item and the daily gift, while `b` occurs once and is not reported.
    /// </summary>
    [Fact]
    public void AnIdInTwoSetupsIsAProblemOfTheDefinition()
    {
        var shop = NewShop(new ShopSetupConstant { items = ["a", "b"] }, gift: "a");
        Assert.Equal(["components sell a more than once."], shop.FindProblems());
    }

    /// <summary>
    /// Builds a chain of groups below the root, from `level 1` to `level n`. Three are accepted;
    /// the fourth is reported, and just once.
    /// </summary>
    [Theory]
    [InlineData(3, false)]
    [InlineData(4, true)]
    public void AGroupDeeperThanTheWindowCanShowIsAProblemOfTheDefinition(int levels, bool isProblem)
    {
        var root = new ShopGroupNode { id = "root" };
        var group = root;
        for (var level = 1; level <= levels; level++)
        {
            var inner = new ShopGroupNode { id = $"level {level}" };
            group.nodes.Add(inner);
            group = inner;
        }
        var problems = NewShop(new ShopTreeView { rootNode = root }, gift: "a").FindProblems();
        Assert.Equal(isProblem, problems.Any(problem => problem.Contains("the group level 4 too deep")));
        Assert.Equal(isProblem ? 1 : 0, problems.Count());
    }

    [Fact]
    public void AShopWithoutGiftsIsNoError()
    {
        // The filter lets through only errors of LoggerOffers, so other messages cannot fail the
        // test.
        using var log = new OwnLog((tag, level) => tag == nameof(LoggerOffers) && level >= LogLevel.Error);
        DefineShop("""{ "$type": "ShopSetupOffersInstant" }, { "$type": "ShopSetupOfferCrazy" }""");
        Assert.False(_shop.Calculate());
        Assert.Empty(log.Messages);
    }

    /// <summary>
    /// The other setups are there so that a missing one does not add a problem of its own. The part
    /// stands first, so a ShopTreeView that is passed in comes before the blank one.
    /// </summary>
    static DefinitionShopNew NewShop(IDefinitionComponent part, string gift) =>
        new()
        {
            components =
            [
                part,
                new ShopTreeView(),
                new ShopSetupDaily { giftItems = [gift] },
                new ShopSetupOfferSimple(),
                new ShopSetupOffersInstant(),
                new ShopSetupOfferCrazy(),
            ],
        };

    /// <summary>
    /// Replaces the shop by one with empty daily and simple setups. The caller adds the other two,
    /// or leaves one out to make a calculation fail. With `$$` a placeholder needs double braces,
    /// so the single ones stay part of the JSON.
    /// </summary>
    void DefineShop(string offerSetups) =>
        _shop.Define(
            $$"""
            { "DefinitionShopNew": { "$type": "DefinitionShopNew", "components": [
              { "$type": "ShopSetupDaily" }, { "$type": "ShopSetupOfferSimple" }, {{offerSetups}} ] } }
            """
        );

    IEnumerable<string> Ids() => State.shopItems.Select(item => item.id);

    /// <summary>
    /// Goes through the client's purchase command, so the answer is false for an item that is
    /// already taken.
    /// </summary>
    bool Buy(string id) => _shop.Execute<CmdClientShopExchange>(id).IsDone;

    void Pass()
    {
        _shop.Calculate();
        _shop.Deliver();
    }
}
