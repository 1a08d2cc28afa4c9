/*
 * Runs a game client, a balancer and a master in one rig and checks that gifts, offers and chests
 * survive wrong clocks, lost links and restarts. The constructor starts the master, then the
 * balancer, then the game, which connects through the balancer's port. Tests act through _game and
 * compare the client's copy, _game.Player, with the master's state, Stored. They let time pass
 * with Run, RunUntil and Until, since a command needs time to reach the other side.
 */
using EngineCore.Utils;
using MasterServer;
using Tests.Flow;
using Tests.Meta;
using Tests.Servers;

namespace Tests.Shop;

/// <summary>The whole client against the real master.</summary>
[Collection(ServerTestCollection.Name)]
public sealed class ShopOnMasterTests : IDisposable
{
    readonly ServerRig _rig = new() { HasTimedShopItems = true };
    /// <summary>
    /// Both clocks wrap the rig's clock and can be given an Error, so master and device can be
    /// wrong independently of each other.
    /// </summary>
    readonly WrongClock _masterClock;
    readonly WrongClock _deviceClock;
    readonly int _balancerPort;
    readonly int _coins;
    PlayedGame _game;

    public ShopOnMasterTests()
    {
        _masterClock = new(_rig.Clock);
        _deviceClock = new(_rig.Clock);
        _rig.StartMaster(clock: _masterClock);
        _balancerPort = _rig.StartBalancer();
        _game = Enter();
        // A chest takes all coins and gives a gun, whatever the game's prices and chances are.
        _coins = Stored.GetSoftCurrency();
        Stored.lucky.Value = 1000;
        // Master and client hold definitions of their own, so the price is changed in both;
        // otherwise they would disagree on the cost.
        foreach (var definitions in new[] { _rig.Get<IDefinitionHolder>(), _game.Get<IDefinitionHolder>() })
        {
            Assert.True(definitions.TryGetDataTypedComponent<ShopPrice>("Shop_Supply_Buy", out var price));
            price.price.count = _coins;
        }
    }

    public enum Interruption
    {
        Match,
        Quit,
        LostLink,
        KilledMaster,
    }

    /// <summary>
    /// The state is looked up on each use, because a test may start a new master. A reference kept
    /// from before would show the state of the old one.
    /// </summary>
    ModelPlayerState Stored => _rig.Get<ManagerMasterPlayerStates>().GetPlayerState(_game.Player.playerId);

    DefinitionChest Chest => (DefinitionChest)_rig.Get<IDefinitionHolder>()[DefinitionConst.definitionChest];

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void AnOfferEndsAtOnceForWhoGetsItsSkinElsewhere()
    {
        Stored.statistic.matchCount = 2;
        // The diamonds go to the master's state and to the client's copy, so that a lack of money
        // cannot be the reason for the refusal below.
        Stored.FindItem(DefinitionConst.hard)!.Add(100);
        _game.Player.FindItem(DefinitionConst.hard)!.Add(100);
        _rig.Run(12);
        Assert.Single(_game.Player.shopItems, item => item.id == "Offer_Recruit");
        _rig.Master.Type<DebugConsoleMasterInitializer>($"CmdModeratorAddItem {_game.Player.playerId} defSkin2 1");
        _rig.Until(() => Stored.CountOf("defSkin2") == 1);

        Assert.NotEqual(ExecutionResult.Done, _game.Execute<CmdClientShopExchange>(new SharedArgsSimpleString("Offer_Recruit")));
    }

    [Fact]
    public void APlayerTakesTheGiftBuysABoxAndEquipsWhatItGave()
    {
        Click("key_lobby_shop");
        Click("key_gift");
        Click("key_take");
        Click("key_shop_tab_boxes");
        Click("key_item_box_1");
        // The price button shows the player's whole balance, as the constructor has made that the
        // price.
        Click($"{_coins}");
        Click("key_take");

        // Grenades share the prefix of the guns and are left out by name. First throws if the
        // chest gave no gun.
        var gun = _game.Player.inventory.First(item =>
            item.definitionId.StartsWith("Def_Weapon_") && item.level.Value == 0 && !item.definitionId.Contains("Grenade")
        );
        Assert.Equal(
            ExecutionResult.Done,
            _game.Execute<CmdClientPresetChangeSlot>(new SharedArgsPresetChangeSlot(DefinitionConst.defaultPreset, 0, gun.definitionId))
        );
        Assert.Contains(gun.definitionId, Stored.presets[0].GetWeapons());
        Assert.True(Stored.shopItems.Find(item => item.id == "Shop_Gift_Hard")!.isPurchased.Value);
        AssertOpenedOnce();
    }

    /// <summary>
    /// The device's clock jumps by three days while the session runs, or while the link is down.
    /// The game has to keep to the master's time in each case, or it would judge the gift by a
    /// wrong date.
    /// </summary>
    [Theory]
    [InlineData(3, false)]
    [InlineData(-3, false)]
    [InlineData(3, true)]
    public void TheGiftCanBeTakenAfterTheDevicesClockWasCorrected(int days, bool losesLink)
    {
        if (losesLink)
            _game.Get<INetClient>().Disconnect();
        _deviceClock.Error = TimeSpan.FromDays(days);
        // Without a lost link the condition holds at once. Otherwise the game runs until its
        // recovery has reported `4_SessionRecovery`.
        _game.RunUntil(() => !losesLink || _game.Reported("app_recovery").Contains("4_SessionRecovery"));
        _rig.Run(1);

        Assert.Equal(_rig.Clock.Utc.ToUnixTimestamp(), _game.Get<IUnixDateTime>().UtcNow);
        Assert.Equal(ExecutionResult.Done, TakeGift());
    }

    /// <summary>The player stays in the lobby meanwhile, so his game has to learn the master's new time, too.</summary>
    [Fact]
    public void AMasterWhoseClockWasAheadGivesANewGiftOnceItIsCorrected()
    {
        _masterClock.Error = TimeSpan.FromDays(30);
        _rig.Run(90);
        Assert.Equal(ExecutionResult.Done, TakeGift());
        // The refusal proves that the gift is used up, so the success at the end can only come
        // from a new one.
        Assert.NotEqual(ExecutionResult.Done, TakeGift());

        // This puts the master back by 30 days, so the taken gift now lies in its future and has
        // to be replaced.
        _masterClock.Error = TimeSpan.Zero;
        _rig.Run(90);
        Assert.Equal(ExecutionResult.Done, TakeGift());
    }

    [Fact]
    public void ThePlayerCanLookAtNewItemsWhenHisNextSessionIsLostBeforeItsStateWasLoaded()
    {
        _game.RunUntil(() => _game.Player.notification.Exists(item => item.NotificationType == NotificationType.NewItem));
        // The new master does not know the running session. The link is cut as soon as the client
        // has noticed that, which leaves the game with marks to remove and no session that would
        // accept the command.
        _rig.StartMaster(clock: _masterClock);
        _game.RunUntil(() => !_game.Get<PlayerContexts>().AreOfCurrentSession);
        _game.Get<INetClient>().Disconnect();

        // The shop removes the marks of the items that it shows until there are none to remove.
        var commands = _game.Get<IManagerSharedLogicClient>();
        Assert.False(commands.CanExecuteCommand<CmdClientEnterLobby>(new SharedArgsMessage()).IsDone);
        _game.Click("key_lobby_shop");
        // A loop that went on in spite of refused commands would not return from the click, and
        // the window would not open.
        _rig.Run(0.1);
        Assert.True(_game.IsOpen(GUIMap.ViewShopNew));
    }

    /// <summary>
    /// Each case breaks in when the master has already taken the chest from the inventory but the
    /// player has not yet taken its content. Afterwards the content must be offered exactly once,
    /// whichever side was interrupted.
    /// </summary>
    [Theory]
    [InlineData(Interruption.Match)]
    [InlineData(Interruption.Quit)]
    [InlineData(Interruption.LostLink)]
    [InlineData(Interruption.KilledMaster)]
    public void AnInterruptedOpeningCostsNothingAndDoublesNothing(Interruption interruption)
    {
        if (interruption == Interruption.Match)
            _rig.StartGameServer();
        _game.Execute<CmdClientShopExchange>(new SharedArgsSimpleString("Shop_Supply_Buy"));
        var commands = _game.Get<IManagerSharedLogicClient>();
        // The battle button comes before the opening, so the chest's content can arrive while the
        // game is already leaving for the match.
        if (interruption == Interruption.Match)
            _game.Click("key_lobby_battle");
        commands.ExecuteCommand<CmdClientOpenBoxIntent>(new SharedArgsSimpleString(DefinitionConst.boxTier1));
        _rig.Until(() => Stored.CountOf(DefinitionConst.boxTier1) == 0);

        if (interruption == Interruption.LostLink)
        {
            _game.Get<INetClient>().Disconnect();
        }
        else if (interruption == Interruption.KilledMaster)
        {
            // The state has to be read before StartMaster replaces the master, and it is then
            // written into the database of the new one.
            var saved = Save();
            _rig.StartMaster();
            _rig.Get<ManagerDatabase>().SavePlayerState(_game.Player.playerId, saved);
        }
        else if (interruption == Interruption.Quit)
        {
            _game.End();
            _game = Enter();
        }
        else
        {
            _game.RunUntil(() => _game.Shows("key_battle_start"));
            // The reward must not cover the match; it waits until the player is back in the lobby.
            Assert.False(_game.IsOpen(GUIMap.ViewNotification));
            _game.Get<SceneSwitcher>().Run(_game.Get<Container>().Make<TryGoToLobbyTask>());
            _game.RunUntil(() => _game.IsInLobby);
        }
        Click("key_take");

        AssertOpenedOnce();
        // The chest cost all coins, so what is left now is its coin drop alone. The upper bound of
        // a drop is exclusive, hence max - 1.
        var drop = Chest.permanentItems.Find(row => row.definitionId == DefinitionConst.soft)!;
        Assert.InRange(Stored.GetSoftCurrency(), drop.min, drop.max - 1);
    }

    /// <summary>
    /// Chests that an operator has granted are opened in turn, while the player still looks at the first. A gun that is granted meanwhile
    /// waits behind its content.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AChestDoesNotGiveTheGunThatThePlayerHasYetToTake(bool isGunGranted)
    {
        var player = _rig.LogIn();
        // The requests stay unanswered, so the first chest's content is still pending when the
        // second chest is opened.
        player.EchoesRequests = false;
        var state = _rig.Get<ManagerMasterPlayerStates>().GetPlayerState(player.AccountId);
        state.inventory.Add(new(DefinitionConst.boxTier1, 2));
        var guns = Chest.dropItemList;
        // The player owns each gun but the last, which makes that one the gun a chest can still
        // give as new.
        state.inventory.AddRange(guns.SkipLast(1).Select(gun => new ModelItem(gun, 1)));
        if (isGunGranted)
            _rig.Master.Type<DebugConsoleMasterInitializer>($"CmdModeratorAddItem {player.AccountId} {guns[^1]} 1");
        for (var chest = 0; chest < 2; chest++)
        {
            // A gun ends the luck, so it is set again for the second chest.
            state.lucky.Value = 1000;
            _rig.Execute(player, WireNames.CmdClientOpenBoxIntent, new SharedArgsSimpleString(DefinitionConst.boxTier1));
        }

        Assert.True(_rig.Get<ManagerMasterSessions>().TryGetSession(player.AccountId, TypeSession.Player, out var session));
        var drops = session.PlayerRequests!.GetNotDoneRequests().Select(request => request.CommandArgs).OfType<SharedArgsPlayerBoxItems>();
        // Without a grant the first chest gives the missing gun, and the second must not repeat
        // it. With a grant neither may give it, as it is already on its way to the player.
        Assert.Equal([!isGunGranted, false], drops.Select(drop => drop.Items.ContainsKey(guns[^1])));
    }

    [Fact]
    public void AListThatWaitsFromTheLastSessionIsNotReplacedByANewOne()
    {
        var player = _rig.LogIn();
        var state = _rig.Get<ManagerMasterPlayerStates>().GetPlayerState(player.AccountId);
        _rig.Get<ManagerMasterSessions>().RemoveSession(player.SessionKey);
        player = _rig.LogIn(player.Login);
        _rig.Get<ManagerMasterSessions>().RemoveSession(player.SessionKey);
        // One request means that the list left over from the first session was kept and the second
        // login added none.
        Assert.Single(state.requests);
    }

    /// <summary>
    /// In the second case a chest's untaken content stands before the shop's list, so the list is
    /// calculated but has not reached the player when the game ends.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnOfferThatEndedBeforeItsPlayerGotItComesAgainAndAnOldGiftDoesNot(bool waitsBehindAReward)
    {
        if (waitsBehindAReward)
        {
            _game.Execute<CmdClientShopExchange>(new SharedArgsSimpleString("Shop_Supply_Buy"));
            _game.Execute<CmdClientOpenBoxIntent>(new SharedArgsSimpleString(DefinitionConst.boxTier1));
        }
        // More matches than the offer waits for.
        Stored.statistic.matchCount = 1000;
        if (waitsBehindAReward)
            _rig.Run(12);
        _game.End();
        _rig.Run(32);
        _rig.Clock.Advance(TimeSpan.FromDays(3).TotalSeconds);

        _game = Enter();
        if (waitsBehindAReward)
            Click("key_take");
        _rig.Run(1);
        var now = new DateTimeOffset(_rig.Clock.Utc).ToUnixTimeSeconds();
        // Nothing that ended during the absence may reach the player, even if it had been waiting
        // for him.
        Assert.DoesNotContain(_game.Player.shopItems, item => item.endTime <= now);
        _rig.Run(12);
        Assert.Single(_game.Player.shopItems, item => item.id == "Offer_Recruit");
        Assert.Single(_game.Player.shopItems, item => item.id == "Shop_Gift_Hard");
    }

    /// <summary>Returns what a killed master would leave.</summary>
    string Save()
    {
        // The state is saved first because the database may be behind the one in memory.
        _rig.Get<ManagerMasterPlayerStates>().SavePlayerState(Stored);
        return _rig.Get<ManagerDatabase>().GetPlayerState(_game.Player.playerId).State;
    }

    PlayedGame Enter()
    {
        var game = new PlayedGame(_rig, _balancerPort, clock: _deviceClock);
        game.WaitForLobby();
        _rig.Run(0.5);
        return game;
    }

    /// <summary>
    /// Waits up to 30 for the text to appear. The short runs let the window settle before the click
    /// and let the click take effect after it.
    /// </summary>
    void Click(string text)
    {
        _game.RunUntil(() => _game.Shows(text), 30);
        _rig.Run(0.5);
        _game.Click(text);
        _rig.Run(0.5);
    }

    ExecutionResult TakeGift() => _game.Execute<CmdClientShopExchange>(new SharedArgsSimpleString("Shop_Gift_Hard"));

    /// <summary>Waits long enough for the watchdog and for a repeated request to show.</summary>
    void AssertOpenedOnce()
    {
        _game.RunUntil(() => Stored.statistic.openBoxCount > 0, 30);
        _rig.Run(4);
        Assert.False(_game.IsOpen(GUIMap.ViewNotification));
        Assert.Equal(1, Stored.statistic.openBoxCount);
        // The sequences are compared in order, so a content that was added twice, or on one side
        // alone, shows up here.
        Assert.Equal(Counts(Stored), Counts(_game.Player));
        // A gun ends the luck for guns but not that for skins.
        Assert.All([Stored, _game.Player], state => Assert.Equal((Chest.luckModifier, 2f), (state.lucky.Value, state.skinLucky.Value)));

        static IEnumerable<(string, int)> Counts(ModelPlayerState state) =>
            state.inventory.Select(item => (item.definitionId, item.count.Value));
    }
}
