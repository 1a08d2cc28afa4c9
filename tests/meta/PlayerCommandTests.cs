/*
 * Runs player commands against a single player state, with no network or client, and checks the
 * result, the message and the state that follows. The test class is itself the context that the
 * commands change, and it also plays analytics, logins and other players' states, which the
 * constructor binds into the container. Sent events and known logins are kept in fields that the
 * tests read or fill. xUnit makes a new instance per test case, so each case begins with the same
 * fresh player, who has 300 soft and 30 hard currency. Time moves only through Pass.
 */
using Core.ErrorHandling;

namespace Tests.Meta;

public sealed class PlayerCommandTests : IModelPlayerState, IAnalyticsManager, IAccountLogins, IPlayerStates, IDisposable
{
    const string Soft = DefinitionConst.soft;
    const string Hard = DefinitionConst.hard;
    const string Separator = MetaApplication.Separator;
    const string Grenade = MetaApplication.Grenade;

    readonly World _world = MetaApplication.CreateWorld();
    readonly MetaApplication _application;
    readonly ManagerSharedLogicClient _table;
    /// <summary>
    /// Maps a login of the form kind=name to the account that owns it; the login methods below
    /// answer from it.
    /// </summary>
    readonly Dictionary<string, int> _logins = [];
    /// <summary>
    /// Keeps the data of each analytics event in the order sent, without the event's key.
    /// </summary>
    readonly List<Dictionary<string, object?>> _events = [];

    public PlayerCommandTests()
    {
        _application = new(
            _world,
            container =>
            {
                container.Given<IAnalyticsPurchase>(new AnalyticsPurchase(this, this));
                container.Given<IAccountLogins>(this).As<IPlayerStates>();
            }
        );
        // The state needs the application's definitions, so it can only be made after the
        // application. The table gets this instance as its context and so works on PlayerState.
        PlayerState = ModelPlayerState.CreateNew(1, _application.Definitions);
        _table = new(this, _application.Container);
    }

    public ModelPlayerState PlayerState { get; set; }

    Dictionary<string, object?> IAnalyticsManager.GetDataContainer => [];

    public void Dispose()
    {
        _application.Dispose();
        _world.Dispose();
    }

    /// <summary>
    /// A count outside the limits is clamped and the command still succeeds. From 300 soft, adding
    /// -1000 ends at 0, and adding int.MaxValue stops at int.MaxValue instead of wrapping round. A
    /// skin is held at most once, so setting 500 gives 1.
    /// </summary>
    [Theory]
    [InlineData(WireNames.CmdClientSetItem, Soft, -5, 0)]
    [InlineData(WireNames.CmdClientSetItem, Soft, 500, 500)]
    [InlineData(WireNames.CmdClientSetItem, "defSkin2", 500, 1)]
    [InlineData(WireNames.CmdClientAddItem, Soft, -1000, 0)]
    [InlineData(WireNames.CmdClientAddItem, Soft, int.MaxValue, int.MaxValue)]
    [InlineData(WireNames.CmdClientAddItem, "defSkin2", -10, 0)]
    public void CountsStayWithinTheirLimits(string command, string item, int value, int expected)
    {
        Assert.True(_table.ExecuteCommand(command, new SharedArgsSimpleKeyValue(item, value)).IsDone);
        Assert.Equal(expected, PlayerState.FindItem(item)!.count.Value);
    }

    /// <summary>
    /// The messages are compared letter by letter, spelling and trailing space included, so
    /// rewording one in a command breaks its case here.
    /// </summary>
    [Theory]
    [InlineData(WireNames.CmdClientPresetAdd, "presset_0", "Can't create presset id:presset_0 Presset allready!")]
    [InlineData(WireNames.CmdClientItemConsumable, Separator, $"Item:{Separator} is not consumable")]
    [InlineData(WireNames.CmdClientUpgradeItem, "defSkin1", "Item:defSkin1 is not upgradable ")]
    [InlineData(WireNames.CmdClientUpgradeItem, "Def_Weapon_AK47", "Item: Def_Weapon_AK47 not exist in inventory!")]
    [InlineData(WireNames.CmdClientShopExchange, "Offer", "Offer not aviable")]
    [InlineData(WireNames.CmdClientShopExchange, "Twice", "Twice names an item twice in its ItemList")]
    [InlineData(WireNames.CmdClientShopItemAdsReward, "EmptyAdvert", "EmptyAdvert not has ItemList")]
    [InlineData(WireNames.CmdClientShopItemAdsReward, "UnlistedAdvert", "UnlistedAdvert not aviable")]
    [InlineData(WireNames.CmdClientChangeNickName, "a< size = 90>b", "key_error_nickNameSizeTag")]
    [InlineData(WireNames.CmdClientChangeNickName, "a\0b", "key_error_nickNameCharacter")]
    public void ARefusalSaysWhyAndChangesNothing(string command, string value, string message)
    {
        // Comparing the whole state as JSON also catches a command that changes something before
        // it refuses.
        var before = SharedJson.Write(PlayerState);
        var result = _table.ExecuteCommand(command, new SharedArgsSimpleString(value));
        Assert.Equal((ExecutionResult.MiscError, message), (result.GetResult(), result.Message));
        Assert.Equal(before, SharedJson.Write(PlayerState));
    }

    [Fact]
    public void ANicknameHasAtMostAHundredCharacters()
    {
        // The tag takes 8 characters and is padded with 92 more to exactly 100, the longest name
        // allowed. It also shows that a size tag as such is not refused.
        Assert.True(Do<CmdClientChangeNickName>("<SIZE=9>".PadRight(100, 'x')).IsDone);
        Assert.Equal("key_error_nickNameTooLong", Do<CmdClientChangeNickName>(new string('x', 101)).Message);
    }

    [Fact]
    public void AnItemGoesIntoOneSlotOfItsTypeInEachPreset()
    {
        // An inventory entry is enough to add the preset, even with a count of 0.
        PlayerState.inventory.Add(new("presset_1", 0));
        Assert.True(Do<CmdClientPresetAdd>("presset_1").IsDone);

        // The first preset already holds this weapon in slot 0, so slot 1 refuses it as a
        // duplicate. Slot 2 takes skins and refuses it for its type.
        Assert.Equal("Item allready use in presset", Equip("presset_0", 1, Separator).Message);
        Assert.Equal("need slot type:Skin item slot:Main", Equip("presset_0", 2, Separator).Message);
        // The same weapon may be used in another preset. The empty string then clears slot 0, yet
        // the next line shows that lastWeapon keeps the weapon.
        Assert.True(Equip("presset_1", 0, Separator).IsDone && Equip("presset_1", 1, Grenade).IsDone && Equip("presset_1", 0, "").IsDone);
        Assert.Equal(Separator, PlayerState.presets[1].lastWeapon.Value);

        // With two grenades, the first use leaves one and the slot stays filled. The second use
        // takes the last one and empties the slot in the first preset, whereas the second preset
        // keeps its grenade. A third use is refused with a deficit of 1.
        PlayerState.FindItem(Grenade)!.count.Value = 2;
        Assert.True(Do<CmdClientItemConsumable>(Grenade).IsDone);
        Assert.Equal([Separator, "Def_Weapon_Hawk", Grenade], PlayerState.presets[0].GetWeapons());
        Assert.True(Do<CmdClientItemConsumable>(Grenade).IsDone);
        Assert.Equal([Separator, "Def_Weapon_Hawk"], PlayerState.presets[0].GetWeapons());
        Assert.Equal([Grenade], PlayerState.presets[1].GetWeapons());
        Assert.Equal(new() { [Grenade] = 1 }, Deficit(Do<CmdClientItemConsumable>(Grenade)));
    }

    [Fact]
    public void AnUpgradeTakesItsPriceAndSucceedsWithoutHardCurrency()
    {
        // The entry is removed, not set to 0, so the upgrade has to cope with an inventory that
        // lacks hard currency altogether.
        PlayerState.inventory.Remove(PlayerState.FindItem(Hard)!);
        // A stored level of 0 counts like level 1, so one upgrade leads to 2. It costs 50 soft and
        // 2 shards: 149 becomes 99 and 3 becomes 1. The next one costs 100 soft and 2 shards,
        // which leaves a deficit of 1 each.
        PlayerState.FindItem(Separator)!.level.Value = 0;
        PlayerState.FindItem(Soft)!.count.Value = 149;
        PlayerState.inventory.Add(new("Shard_Separator", 3));

        Assert.True(Do<CmdClientUpgradeItem>(Separator).IsDone);

        Assert.Equal(
            (2, 99, 1),
            (PlayerState.FindItem(Separator)!.level.Value, PlayerState.CountOf(Soft), PlayerState.CountOf("Shard_Separator"))
        );
        Assert.Equal([0, 100, Separator, 2], Assert.Single(_events).Values);
        Assert.Equal(new() { [Soft] = 1, ["Shard_Separator"] = 1 }, Deficit(Do<CmdClientUpgradeItem>(Separator)));
    }

    [Fact]
    public void ADayIsCountedOnceInTwentyFourHours()
    {
        var days = new List<int>();
        // The visits fall at 0, 23 and 24 hours. The one at 23 hours neither counts nor restarts
        // the period, so the one at 24 hours counts as the second day.
        foreach (var hours in new[] { 0, 23, 1 })
        {
            Pass(hours * 3600);
            _table.ExecuteCommand<CmdClientEnterLobby>(new SharedArgsMessage());
            days.Add(PlayerState.statistic.daysInGame);
        }
        Assert.Equal([1, 1, 2], days);

        // Puts the last visit 100 days into the future. The two visits must add exactly one day,
        // from 2 to 3, so the counter neither stalls until that date nor counts both.
        PlayerState.statistic.lastVisit += 100 * TimeSpan.SecondsPerDay;
        for (var visit = 0; visit < 2; visit++)
            _table.ExecuteCommand<CmdClientEnterLobby>(new SharedArgsMessage());
        Assert.Equal(3, PlayerState.statistic.daysInGame);
    }

    [Fact]
    public void AnAdvertDoublesAMatchRewardOnceAndAnUnknownItemSpoilsAReward()
    {
        // One unknown item refuses the whole reward, including its 1 soft and the match itself.
        // The final 500 is 300 from the start, 100 from the match and 100 from the advert, with a
        // match count of 1.
        var spoilt = new SharedPlayerRewardArgs { RewardItems = { [Soft] = 1, ["unknown"] = 1 } };
        Assert.Equal(ExecutionResult.NoDefinition, _table.ExecuteCommand<CmdClientMatchReward>(spoilt).GetResult());
        _table.ExecuteCommand<CmdClientMatchReward>(new SharedPlayerRewardArgs { RewardItems = { [Soft] = 100 } });

        Assert.True(_table.ExecuteCommand<CmdClientMatchAdsReward>(new SharedArgsSimpleUint()).IsDone);
        // The first advert has used up the match reward, so nothing is left to double.
        Assert.False(_table.ExecuteCommand<CmdClientMatchAdsReward>(new SharedArgsSimpleUint()).IsDone);
        Assert.Equal((500, 1), (PlayerState.CountOf(Soft), PlayerState.statistic.matchCount));
    }

    [Fact]
    public void APurchaseReportsItsDeficitOrItsChangesAndAGiftIsFreeDespiteAPrice()
    {
        // The shards cost 400 soft and the player has 300, so 100 is missing. Neither refused
        // purchase takes anything, which the change from 300 to 301 confirms below.
        Assert.Equal(new() { [Soft] = 100 }, Deficit(Do<CmdClientShopExchange>("Shards")));
        Assert.Equal(new() { [DefinitionConst.ticket_box_tier_1] = 1 }, Deficit(Do<CmdClientShopExchange>("Box")));

        Assert.True(
            SlExecutionResultExtended.TryGetComponent<ResultChangeResources>(Do<CmdClientShopExchange>("PricedGift"), out var changes)
        );

        Assert.Equal([new(Soft, 300, 301)], changes.Changes);
        // The gift has a price, but the 30 hard currency from the start is untouched.
        Assert.Equal(30, PlayerState.CountOf(Hard));
        Assert.Equal("""{"Items":{"money_soft":1}}""", Assert.Single(PlayerState.notification).notificationTargetData);
    }

    [Fact]
    public void AShopListAppliedLateDoesNotBringTheDailyGiftBack()
    {
        // The end time tells one day's gift from the next. One second below the maximum leaves
        // room for a later gift.
        SharedArgsShopItems today = new() { shopItems = [new() { id = "Gift", endTime = long.MaxValue - 1 }] };
        _table.ExecuteCommand<CmdClientShopItemsActualize>(today);
        Assert.True(Do<CmdClientShopExchange>("Gift").IsDone);

        // The same end time means the same gift, so applying the list again does not undo the
        // purchase.
        _table.ExecuteCommand<CmdClientShopItemsActualize>(today);
        Assert.False(Do<CmdClientShopExchange>("Gift").IsDone);

        _table.ExecuteCommand<CmdClientShopItemsActualize>(
            new SharedArgsShopItems { shopItems = [new() { id = "Gift", endTime = long.MaxValue }] }
        );
        Assert.True(Do<CmdClientShopExchange>("Gift").IsDone);
    }

    /// <summary>A client that never confirms the next list keeps an ended offer in its player's state.</summary>
    [Theory]
    [InlineData(-59, true)]
    [InlineData(-60, false)]
    public void AnEndedOfferCanBeBoughtForAnotherMinute(int secondsLeft, bool isOnSale)
    {
        // The clock stands still between these lines, so the limit is exact: 59 seconds after its
        // end the offer still sells, and after 60 it does not.
        var end = new UnixRealDateTime(_world).UtcNow + secondsLeft;
        PlayerState.shopItems.Add(new() { id = "Gift", endTime = end });
        Assert.Equal(isOnSale, Do<CmdClientShopExchange>("Gift").IsDone);
    }

    [Fact]
    public void AnOfferIsAnnouncedWhileItLastsAndLeavesWhenItIsBought()
    {
        var updates = 0;
        PlayerState.OnShopActualize.AddSubscription((_, _) => updates++);
        SharedArgsShopItems offer = new() { shopItems = [new() { id = "Offer", endTime = long.MaxValue }] };
        _table.ExecuteCommand<CmdClientShopItemsActualize>(offer);
        // Applying the same list again must not announce the offer a second time, though the
        // subscriber is still called.
        _table.ExecuteCommand<CmdClientShopItemsActualize>(offer);
        Assert.Equal(
            [NotificationType.NewItem, NotificationType.OfferPopup],
            PlayerState.notification.Select(item => item.NotificationType)
        );

        // An empty list withdraws the offer together with both of its notifications. The
        // subscriber has now run three times, once per applied list.
        _table.ExecuteCommand<CmdClientShopItemsActualize>(new SharedArgsShopItems());
        Assert.Equal((0, 3), (PlayerState.notification.Count, updates));

        _table.ExecuteCommand<CmdClientShopItemsActualize>(offer);
        Assert.True(Do<CmdClientShopExchange>("Offer").IsDone);
        // The bought offer has left the shop and cost 10 of the 30 hard currency.
        Assert.Equal((0, 20), (PlayerState.shopItems.Count, PlayerState.CountOf(Hard)));
    }

    [Fact]
    public void AnAdvertItemRecharges()
    {
        Assert.True(Do<CmdClientShopItemAdsReward>("Advert").IsDone);
        // After exactly 60 seconds the item is still refused, with a remaining time of 0; one
        // second more frees it. Two adverts at 25 soft each turn 300 into 350.
        Pass(60);
        Assert.True(SlExecutionResultExtended.TryGetComponent<ResultNoTime>(Do<CmdClientShopItemAdsReward>("Advert"), out var wait));
        Assert.Equal(0, wait.TimeSec);
        Pass(1);
        Assert.True(Do<CmdClientShopItemAdsReward>("Advert").IsDone);
        Assert.Equal(350, PlayerState.CountOf(Soft));
    }

    [Fact]
    public void AnEventGrantsTheTileItPreviewedAndNeverTheLast()
    {
        // The commands are made and called directly because the test needs CanExecute, whose
        // result previews the tile that Execute then grants.
        var start = _application.Container.Make<CmdClientEventTilesStart>();
        var open = _application.Container.Make<CmdClientEventTilesOpen>();
        Assert.True(start.Execute(this, new SharedArgsEventTile { TileRewards = ["b", "a", "c"] }).IsDone);
        Assert.Equal("Event is already active!", start.Execute(this, start.GetEmptyArgs()).Message);

        // Three tiles are set but only two are granted, worth 10 and 1 soft. The third attempt is
        // refused, and once the event's time is over the refusal names the time instead.
        foreach (var expected in new[] { 310, 311 })
        {
            Assert.True(
                SlExecutionResultExtended.TryGetComponent<ResultChangeResources>(
                    open.CanExecute(this, open.GetEmptyArgs()),
                    out var preview
                )
            );
            open.Execute(this, open.GetEmptyArgs());
            Assert.Equal((expected, expected), (preview.Changes[0].End, PlayerState.CountOf(Soft)));
        }
        Assert.Equal("All rewards is receive", open.Execute(this, open.GetEmptyArgs()).Message);
        Pass(100);
        Assert.Equal("EventTile time out", open.Execute(this, open.GetEmptyArgs()).Message);
    }

    /// <summary>
    /// Account 1 asks. A login owned by another account is reported as not free but can still be
    /// bound, while a second login of a kind the account already has cannot. Two logins in one
    /// string, or a kind with extra letters in front, are not accepted at all.
    /// </summary>
    [Theory]
    [InlineData("Android=free", TypeBindingStatus.LoginFree, true)]
    [InlineData("Android=other", TypeBindingStatus.LoginNotFree, true)]
    [InlineData("Pc=mine", TypeBindingStatus.LoginAlreadyBinding, false)]
    [InlineData("Pc=second", TypeBindingStatus.AccountLoginTypeExist, false)]
    [InlineData("Android=a;Pc=b", TypeBindingStatus.None, false)]
    [InlineData("MyAndroid=a", TypeBindingStatus.None, false)]
    public void ALoginIsBoundOnlyIfTheAccountHasNoneOfItsKind(string login, TypeBindingStatus status, bool isBound)
    {
        _logins["Pc=mine"] = 1;
        _logins["Android=other"] = 2;
        var args = new SharedArgsAccount(login, "password");

        var check = CmdClientCheckPrimaryId.GetResult(_table.ExecuteCommand<CmdClientCheckPrimaryId>(args).SyncResultData);

        // The 300 soft belongs to the login's present owner, whose state GetPlayerState creates
        // fresh with the starting amounts.
        Assert.Equal((status, status == TypeBindingStatus.LoginNotFree ? 300 : 0), (check.status, check.softCount));
        // BindHybridIdToAccount below reports success for any input, so an empty result comes from
        // the command's own checks.
        Assert.Equal(isBound ? "Success" : "", _table.ExecuteCommand<CmdClientBindLoginToId>(args).SyncResultData);
        Assert.DoesNotContain(login, args.ToString());
    }

    [Fact]
    public void EndTimesAreUtcOnTheDevicesClock()
    {
        // The server runs an hour ahead of the device, so an end 60 seconds away in server time
        // must come out as 60 seconds away on the device's clock.
        PlayerState.serverDeltaTime = 3600;
        var end = this.TimeEndTimeToClient(new UnixServerDateTime(_world, this).UtcNow + 60);
        // Kind is compared separately because DateTime equality looks only at the ticks.
        Assert.Equal((_world.Clock.Utc.AddSeconds(60), DateTimeKind.Utc), (end, end.Kind));
    }

    void IAnalyticsManager.SendEvent(
        string eventKey,
        Dictionary<string, object?> data,
        Dictionary<Type, IAnalyticsEventResolver>? resolvers
    ) => _events.Add(data);

    /// <summary>
    /// Turns any crash report into a test failure, so an error that a command reports this way
    /// cannot pass unnoticed.
    /// </summary>
    void ICrashReports.SendCrashReport(string error, string stacktrace) => Assert.Fail(error);

    ModelPlayerState IPlayerStates.GetPlayerState(int id) => ModelPlayerState.CreateNew(id, _application.Definitions);

    /// <summary>
    /// When the login is unknown, accId comes out as 0.
    /// </summary>
    AuthResult IAccountLogins.CheckHybridTypeId(string hybridTypeId, out int accId) =>
        _logins.TryGetValue(hybridTypeId, out accId) ? AuthResult.Success : AuthResult.NotExist;

    /// <summary>
    /// Matches by prefix, so the kind Pc finds Pc=mine for account 1.
    /// </summary>
    AuthResult IAccountLogins.GetAccountTypeBinding(string typeKey, int accId) =>
        _logins.Any(login => login.Value == accId && login.Key.StartsWith(typeKey)) ? AuthResult.Success : AuthResult.NotExist;

    AuthResult IAccountLogins.BindHybridIdToAccount(string hybridElemId, string hybridElemPwd, int accountId) => AuthResult.Success;

    /// <summary>
    /// Returns null when the result carries no missing resources, so a comparison with an expected
    /// deficit also fails on success or another refusal.
    /// </summary>
    static Dictionary<string, int>? Deficit(SlExecutionResult result) =>
        SlExecutionResultExtended.TryGetComponent<ResultNoResources>(result, out var missing) ? missing.deficit : null;

    SlExecutionResult Do<T>(string value)
        where T : ISharedCommand => _table.ExecuteCommand<T>(new SharedArgsSimpleString(value));

    SlExecutionResult Equip(string preset, ushort slot, string item) =>
        _table.ExecuteCommand<CmdClientPresetChangeSlot>(new SharedArgsPresetChangeSlot(preset, slot, item));

    void Pass(int seconds) => ((ManualClock)_world.Clock).Advance(seconds);
}
