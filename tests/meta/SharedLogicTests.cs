/*
 * Tests how client and master keep two copies of a player's state equal when links break, messages
 * repeat and sessions restart. A client command changes the client's copy at once and is then
 * confirmed by the master; a master's request is applied there only when the client echoes it.
 * Tests use the rig to choose when messages travel, or write messages by hand with Forge and
 * AnswerStatistic. Settle brings both sides to rest, after which the copies can be compared.
 */
using System.Text;
using App.Network;
using Core.Logging;

namespace Tests.Meta;

public sealed class SharedLogicTests : IDisposable
{
    const string Soft = DefinitionConst.soft;

    /// <summary>
    /// xUnit makes an instance per test case, so each one gets its own pair of applications,
    /// already logged in.
    /// </summary>
    readonly MetaRig _rig = new();

    public void Dispose() => _rig.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void BothCopiesAgreeThroughThousandsOfCommandsWithOutagesAndReloads(int seed)
    {
        // The second kind of ticket comes only from the "Token" gift, and the third only from the master's grants. So the number of tickets
        // shows how often these were executed.
        var random = new Random(seed);
        var grants = new List<SlExecutionResult>();
        var gifts = new List<SlExecutionResult>();
        // Ids that begin with tiket are left out, because random grants of them would spoil the
        // counting by tickets. The unknown id adds commands that must be refused.
        string[] items =
        [
            .. ((DefinitionGameMeta)_rig.Master.Definitions[DefinitionConst.definitionGameMeta])
                .gameItems.Select(row => row.definitionId)
                .Where(id => !id.StartsWith("tiket")),
            "unknown",
        ];
        string Pick(params string[] ids) => ids[random.Next(ids.Length)];
        // Do starts a command on the client, whereas Ask starts a request at the master.
        void Do<T>(ISharedCommandArgs args)
            where T : ISharedCommand => _rig.Commands.ExecuteCommand<T>(args);
        void Ask<T>(ISharedCommandArgs args)
            where T : ISharedCommand => _rig.Requestor.ExecuteCommand<T>(args);
        // With no notification the command still goes out, with type 0 and empty data, so removal
        // is also tried when there is nothing to remove.
        void RemoveNotification(ModelNotification? first) =>
            Do<CmdClientRemoveNotification>(new SharedArgsNotification(first?.NotificationType ?? 0, first?.notificationTargetData ?? ""));
        // Picks one of two end times. A list therefore sometimes repeats the offer already known
        // and sometimes brings a new one.
        ModelShopItem Timed(string id) => new() { id = id, endTime = long.MaxValue - random.Next(2) };
        // All moves are equally likely. Only the token gifts and the tier 3 grants keep their
        // results, since those are counted after each round.
        Action[] moves =
        [
            () => gifts.Add(_rig.Commands.ExecuteCommand<CmdClientShopExchange>(Text("Token"))),
            () => Do<CmdClientShopExchange>(Text(Pick("Box", "Shards", "Gift", "Offer", "Twice"))),
            () => Do<CmdClientOpenBoxIntent>(Text(Pick(DefinitionConst.boxTier1, DefinitionConst.boxTier2))),
            () => Do<CmdClientUpgradeItem>(Text(Pick(MetaApplication.Separator, "Def_Weapon_Hawk", Pick(items)))),
            () =>
                Do<CmdClientPresetChangeSlot>(
                    new SharedArgsPresetChangeSlot("presset_0", (ushort)random.Next(6), Pick("", Pick(items), Pick(items)))
                ),
            () => Do<CmdClientChangeNickName>(Text(Pick("Ann", "Юля", "2030-01-01T12:00:00", "<size=9>"))),
            () => Do<CmdClientShopItemAdsReward>(Text("Advert")),
            () => Do<CmdClientMatchAdsReward>(new SharedArgsSimpleUint()),
            () => Do<CmdClientRateUs>(new ModelRateUs { isRateDone = random.Next(2) == 0 }),
            () => RemoveNotification(_rig.ClientState.notification.FirstOrDefault()),
            () => grants.Add(_rig.Grant(DefinitionConst.ticket_box_tier_3, 1)),
            () => _rig.Grant(Pick(items), random.Next(-20, 20)),
            () => Ask<CmdClientItemConsumable>(Text(MetaApplication.Grenade)),
            () => Ask<CmdClientMatchReward>(new SharedPlayerRewardArgs { RewardItems = { [DefinitionConst.ticket_box_tier_1] = 1 } }),
            () => Ask<CmdClientShopItemsActualize>(new SharedArgsShopItems { shopItems = [Timed("Gift"), Timed("Offer")] }),
        ];
        // Recover is listed twice to double its chance. Disconnect leaves the link down, so later
        // moves run offline until another outage or the end of the round reconnects.
        Action[] outages = [_rig.Recover, _rig.Recover, _rig.Reload, _rig.LogIn, _rig.Net.Disconnect];

        for (var round = 0; round < 100; round++)
        {
            for (var move = 0; move < 40; move++)
            {
                moves[random.Next(moves.Length)]();
                // Makes zero to five small steps in random order, so commands overlap with
                // deliveries, confirmations and rewards instead of running one by one.
                for (var tick = random.Next(6); tick > 0; tick--)
                    new Action[] { _rig.Net.Link.DeliverToMaster, _rig.Net.DeliverToClient, _rig.Step, () => _rig.TakeReward() }[
                        random.Next(4)
                    ]
                        ();
                if (random.Next(20) == 0)
                    outages[random.Next(outages.Length)]();
            }
            // Settle can only bring the copies together over a working link.
            if (!_rig.Net.IsConnected)
                _rig.Recover();
            Do<CmdClientEnterLobby>(new SharedArgsMessage());
            _rig.Settle();
            _rig.AssertCopiesAgree();
            Assert.Empty(_rig.Requestor.GetNotDoneRequests());
            // Unconfirmed master requests are carried into each new session, so every grant must
            // have been executed exactly once.
            Assert.Equal(grants.Count, _rig.MasterState.CountOf(DefinitionConst.ticket_box_tier_3));
            // A confirmed gift was surely executed, which gives the lower bound. A gift abandoned
            // by a reload or login may have reached the master before its confirmation was lost,
            // so the true number can lie anywhere up to all attempts.
            var confirmed = gifts.Count(gift => gift.GetResult() is ExecutionResult.Done or ExecutionResult.AlreadyProcessed);
            Assert.InRange(_rig.MasterState.CountOf(DefinitionConst.ticket_box_tier_2), confirmed, gifts.Count);
            Assert.DoesNotContain(gifts, gift => gift.GetResult() == ExecutionResult.ExecuteInProgress);

            // Keeps the list short. The loop ends because a client command changes the client's
            // copy at once, before the master confirms it.
            while (_rig.ClientState.notification.Count > 3)
                RemoveNotification(_rig.ClientState.notification[0]);
            _rig.Settle();
            // Averages about 10,000 seconds, so 100 rounds cover roughly 11 days. This lets
            // adverts recharge and makes the expected number of days reachable.
            _rig.Clock.Advance(random.Next(20_000));
        }
        // The lower bounds show that the random run really opened boxes, played matches and
        // upgraded, and did not just collect refusals.
        Assert.True(_rig.MasterState.statistic is { openBoxCount: > 20, matchCount: > 100, daysInGame: > 5 });
        Assert.True(_rig.MasterState.FindItem(MetaApplication.Separator)!.level.Value > 2);
    }

    [Fact]
    public void ForgedCommandsGainNothing()
    {
        var before = SharedJson.Write(_rig.MasterState);
        // Serves as the arguments of several cases, and also as arguments of the wrong type for a
        // shop exchange.
        var drop = new SharedArgsPlayerBoxItems { Items = { [Soft] = int.MaxValue }, Lucky = 1000 };
        (string Name, SharedArgsMessage Args, ExecutionResult Answer)[] forgeries =
        [
            (WireNames.CmdClientAddItem, new SharedArgsSimpleKeyValue(Soft, int.MaxValue), ExecutionResult.RequestNotExist),
            (WireNames.CmdClientSetItem, new SharedArgsSimpleKeyValue(Soft, -5), ExecutionResult.RequestNotExist),
            (WireNames.CmdClientOpenBox, drop, ExecutionResult.RequestNotExist),
            (WireNames.CmdOpenRewardTileApplyResult, drop, ExecutionResult.RequestNotExist),
            (WireNames.CmdClientMatchReward, new SharedPlayerRewardArgs { RewardItems = drop.Items }, ExecutionResult.RequestNotExist),
            (WireNames.CmdClientSetMatchCount, new SharedArgsSimpleInt(-1), ExecutionResult.RequestNotExist),
            (
                WireNames.CmdClientShopItemsActualize,
                new SharedArgsShopItems { shopItems = [new() { id = "Gift" }] },
                ExecutionResult.RequestNotExist
            ),
            (WireNames.CmdClientGetCookieIntent, Text("any"), ExecutionResult.CommandNotFound),
            (WireNames.CmdClientShopExchange, Text("Gift"), ExecutionResult.MiscError),
            (WireNames.CmdClientShopExchange, Text("Shards"), ExecutionResult.NoResources),
            (WireNames.CmdClientShopExchange, drop, ExecutionResult.MiscError),
            (WireNames.CmdClientOpenBoxIntent, Text(DefinitionConst.boxTier3), ExecutionResult.NoResources),
            (WireNames.CmdClientOpenBoxIntent, Text(Soft), ExecutionResult.NoDefinition),
            (WireNames.CmdClientUpgradeItem, Text(MetaApplication.Separator), ExecutionResult.NoResources),
            (WireNames.CmdClientUpgradeItem, Text("unknown"), ExecutionResult.MiscError),
            (WireNames.CmdClientMatchAdsReward, new SharedArgsSimpleUint(uint.MaxValue), ExecutionResult.MiscError),
            (WireNames.CmdClientShopItemAdsReward, Text("Shards"), ExecutionResult.MiscError),
            (WireNames.CmdClientPresetAdd, Text("presset_1"), ExecutionResult.NoResources),
            (
                WireNames.CmdClientPresetChangeSlot,
                new SharedArgsPresetChangeSlot("presset_0", 0, "Def_Weapon_Nightmare"),
                ExecutionResult.NoResources
            ),
            (WireNames.CmdClientChangeNickName, Text(new string('x', 30_000)), ExecutionResult.MiscError),
        ];
        foreach (var (index, (name, args, answer)) in forgeries.Index())
        {
            // The messages use the player's own link, the valid key and rising numbers from 1, so
            // a refusal is due to the command and not to the session or the order.
            Forge(_rig.Net.Link, (uint)index + 1, name, args, requestId: "1");
            // The name stands on both sides only so that a failure shows which case it was.
            Assert.Equal((name, answer), (name, _rig.Net.Link.Read<BatchConfirmArgs>().Result));
        }
        Assert.Equal(before, SharedJson.Write(_rig.MasterState));
    }

    [Fact]
    public void TheMasterAppliesItsOwnCopyOfARequestOnceWhateverTheEchoSays()
    {
        var grant = _rig.Grant(Soft, 5);
        // Reads the request's id from the message to the client, so that the test can answer in
        // the client's place. The master has not changed its own copy yet.
        var id = _rig.Net.Link.Read<BatchCommandArgs>().RequestId;
        Assert.Equal(300, _rig.MasterState.CountOf(Soft));

        // The echo claims 1000, but the master applies the 5 it asked for. The second echo has a
        // new number and the same request id, and adds nothing: 300 becomes 305.
        Forge(_rig.Net.Link, 1, WireNames.CmdClientAddItem, new SharedArgsSimpleKeyValue(Soft, 1000), id);
        Forge(_rig.Net.Link, 2, WireNames.CmdClientAddItem, new SharedArgsSimpleKeyValue(Soft, 1000), id);

        Assert.True(grant.IsDone);
        Assert.Equal(305, _rig.MasterState.CountOf(Soft));
    }

    [Fact]
    public void ASessionKeyCountsOnlyOnItsOwnConnection()
    {
        // Opens a second connection and uses the player's valid key on it, both for a command and
        // for a load.
        var thief = _rig.Network.Connect();
        Forge(thief, 1, WireNames.CmdClientChangeNickName, Text("thief"));
        thief.Forge(
            NetMasterNetworkMessageTypes.GetContext,
            new MessageContext(ContextType.PlayerState) { SessionKey = _rig.Session.SessionKey }
        );

        Assert.Equal("no name.", _rig.MasterState.nickName.Value);
        Assert.True(thief.Read<MessageContext>() is { Status: ResponseStatus.NotFindSession, ModelValue: "" });
        // The load's answer was read above, so the empty queues show that the command got no reply
        // and that the player's own link received nothing.
        Assert.Empty(thief.ToClient.Concat(_rig.Net.Link.ToClient));
    }

    [Fact]
    public void OneCommandIsInFlightAndAResentOneEndsAsAlreadyProcessed()
    {
        var first = BuyToken();
        var second = BuyToken();
        // The client's copy already shows that the soft currency is short, so this command is
        // refused locally and never sent.
        Assert.Equal(ExecutionResult.NoResources, _rig.Commands.ExecuteCommand<CmdClientShopExchange>(Text("Shards")).GetResult());
        // The second purchase waits at the client until the first is confirmed.
        Assert.Single(_rig.Net.Link.ToMaster);
        Assert.Equal(ExecutionResult.ExecuteInProgress, first.GetResult());

        // The master executes the first purchase, but the new link drops its confirmation. The
        // client sends it again, and the master recognises it and does not grant a second token,
        // so the total stays at 2.
        _rig.Net.Link.DeliverToMaster();
        _rig.Recover();
        _rig.Settle();

        Assert.Equal(ExecutionResult.AlreadyProcessed, first.GetResult());
        Assert.True(second.IsDone);
        Assert.Equal(2, _rig.MasterState.CountOf(DefinitionConst.ticket_box_tier_2));
    }

    [Fact]
    public void AfterAReloadTheFirstCommandCountsAndTheLostRequestComesAgain()
    {
        BuyToken();
        _rig.Settle();
        // Neither this command nor the grant is delivered before the reload replaces the link. The
        // command is lost for good, but the master still holds its grant and asks again.
        var abandoned = BuyToken();
        var grant = _rig.Grant(Soft, 5);

        _rig.Reload();
        // The new executor starts counting afresh, and the master must accept its first command
        // although it has already confirmed one in this session.
        var first = BuyToken();
        _rig.Settle();

        Assert.Equal(ExecutionResult.MiscError, abandoned.GetResult());
        Assert.True(first.IsDone && grant.IsDone);
        _rig.AssertCopiesAgree();
    }

    [Fact]
    public void ACommandOfAnObserverReachesTheMasterAfterTheCommandItObserved()
    {
        SlExecutionResult? removal = null;
        // The subscriber runs while the purchase is still being executed on the client, so its
        // command is issued before the purchase has been sent. If it reached the master first,
        // there would be no notification to remove.
        _rig.ClientState.notification.OnAddItem.AddSubscription(
            (_, added) =>
                removal = _rig.Commands.ExecuteCommand<CmdClientRemoveNotification>(
                    new SharedArgsNotification(added.Value.NotificationType, added.Value.notificationTargetData)
                )
        );

        BuyToken();
        _rig.Settle();

        Assert.True(removal!.IsDone);
        _rig.AssertCopiesAgree();
    }

    [Fact]
    public void ABoxIsAppliedWhenTakenAndIsShownOnceEvenIfItIsResent()
    {
        _rig.OpenBox(MetaRig.Account, DefinitionConst.boxTier1, 1);
        // Requests of the master are applied in order, so this grant has to wait until the box
        // before it is taken.
        var later = _rig.Grant(DefinitionConst.hard, 1);
        _rig.Settle(takeRewards: false);
        // The unconfirmed box comes again on the new link, yet there must still be only one popup.
        _rig.Recover();
        // A client command is not held up by the waiting box.
        var own = BuyToken();
        _rig.Settle(takeRewards: false);

        Assert.Equal(TypePopup.BoxOpen, Assert.Single(_rig.Popups).Type);
        Assert.True(own.IsDone && !later.IsDone);
        // The 100 soft from the box is not applied before the player takes it; after that the
        // master has 400.
        Assert.Equal(300, _rig.ClientState.CountOf(Soft));

        _rig.Settle();

        Assert.Equal([Soft, "Shard_Separator"], Assert.Single(_rig.Window.Shown).Select(item => item.itemId));
        Assert.True(later.IsDone && !_rig.Window.IsOpen);
        Assert.Equal((400, 1), (_rig.MasterState.CountOf(Soft), _rig.MasterState.statistic.openBoxCount));
        _rig.AssertCopiesAgree();
    }

    [Fact]
    public void ABoxWhosePopupWasDroppedWithTheLobbyWaitsForTheNextOne()
    {
        _rig.OpenBox(MetaRig.Account, DefinitionConst.boxTier1, 1);
        _rig.Settle(takeRewards: false);
        // Opens the window without closing it, so the box is on display when the popups are
        // cleared.
        _rig.Popups[0].Show().MoveNext();

        _rig.Popups.Clear();
        // One step is enough for the window to close. The box itself is not lost: Settle finds a
        // popup for it again and applies it, 300 plus 100.
        _rig.Step();

        Assert.False(_rig.Window.IsOpen);
        _rig.Settle();
        Assert.Equal(400, _rig.MasterState.CountOf(Soft));
    }

    [Fact]
    public void ABoxWhoseWindowFailsIsAppliedUnseen()
    {
        _rig.Window.IsBroken = true;
        _rig.OpenBox(MetaRig.Account, DefinitionConst.boxTier1, 1);
        _rig.Settle(takeRewards: false);

        // The window's exception reaches whoever runs the popup, but the box must not block the
        // requests behind it.
        Assert.Throws<InvalidOperationException>(() => _rig.Popups[0].Show().MoveNext());

        // No reward is taken here, so the 400 shows that the box was applied without a further
        // popup being closed.
        _rig.Settle(takeRewards: false);
        Assert.Equal(400, _rig.MasterState.CountOf(Soft));
    }

    [Fact]
    public void AStateAfterAThousandMatchesWithEverythingOwnedCanBeLoaded()
    {
        var meta = (DefinitionGameMeta)_rig.Master.Definitions[DefinitionConst.definitionGameMeta];
        // Asks for the largest possible count of every defined item, so that the inventory has all
        // entries with long numbers.
        meta.gameItems.ForEach(row => _rig.Grant(row.definitionId, int.MaxValue));
        for (var match = 0; match < 1000; match++)
            _rig.Requestor.ExecuteCommand<CmdClientMatchReward>(
                new SharedPlayerRewardArgs { RewardItems = { [DefinitionConst.ticket_box_tier_1] = 1 } }
            );
        // JSON writes this control character as six characters, so it makes the longest stored
        // form that a nickname of the maximum length can have.
        _rig.Commands.ExecuteCommand<CmdClientChangeNickName>(Text(new string('\u0001', CmdClientChangeNickName.MaxLength)));
        _rig.Settle();

        // The reload sends the whole state through one message, which is the real check; the size
        // limit below adds a fourfold margin to it.
        _rig.Reload();

        Assert.Equal(1000, _rig.ClientState.statistic.matchCount);
        Assert.InRange(Encoding.UTF8.GetByteCount(SharedJson.Write(_rig.ClientState)), 0, SNetworkWriter.MaxStringLength / 4);
        _rig.AssertCopiesAgree();
    }

    [Theory]
    [InlineData(32767, true)]
    [InlineData(32768, false)]
    public void AStateTooLargeForItsMessageIsNotAnsweredButLoggedWithItsAccount(int size, bool isAnswered)
    {
        // Measures the context as the session holds it, then lengthens the nickname by the
        // difference. Each x adds one character, so the JSON has exactly the wanted size, and the
        // two cases lie on either side of the limit.
        _rig.Session.Holder.GetContext(ContextType.PlayerState, out var context);
        _rig.MasterState.nickName.Value += new string('x', size - SharedJson.Write(context!).Length);
        var log = new MemoryLogHandler();
        // LogManager is shared by the whole process, so the handler is registered only around the
        // one request.
        LogManager.Instance.RegisterLogHandler(log);

        _rig.Net.Link.Forge(
            NetMasterNetworkMessageTypes.GetContext,
            new MessageContext(ContextType.PlayerState) { SessionKey = _rig.Session.SessionKey }
        );

        LogManager.Instance.UnregisterLogHandler(log);
        Assert.Equal(isAnswered, _rig.Net.Link.ToClient.Count == 1);
        // The log must name the account so that the player can be found, but it must not contain
        // the session key.
        Assert.Equal(!isAnswered, log.LogRecords.Any(record => record.Message.Contains($"account {MetaRig.Account} cannot be sent")));
        Assert.DoesNotContain(log.LogRecords, record => record.Message.Contains(_rig.Session.SessionKey));
    }

    [Fact]
    public void ALoadThatTheMasterRefusesTimesOutAndIgnoresLateAnswers()
    {
        var task = _rig.CreateLoadTask(ContextType.PlayerStatistic);
        var run = task.Run();
        run.MoveNext();
        _rig.Net.Link.DeliverToMaster();
        // The refusal surfaces as an exception in the delivery and does not finish the task, which
        // then ends only by its time limit.
        Assert.Contains("ContextIsNotExist", Assert.Throws<ArgumentException>(_rig.Net.DeliverToClient).Message);

        // The limit lies between 6.9 and 7.1 seconds: the task still runs at the first and has
        // ended at the second.
        _rig.Clock.Advance(6.9);
        Assert.True(run.MoveNext());
        _rig.Clock.Advance(0.2);
        Assert.False(run.MoveNext());
        Assert.IsType<TimeoutException>(task.EventArgsComplete!.Exception);

        // This answer would be valid, but the task is over, so it must not put a context into the
        // holder.
        AnswerStatistic("ApplicationSystems.DataModels.ModelPlayerStatistic");
        Assert.False(_rig.Client.Container.Resolve<IContextHolder>().GetContext(ContextType.PlayerStatistic, out _));
    }

    /// <summary>
    /// The type to create is named in the message, so a type that is not a context must be
    /// rejected, whether it belongs to the platform or to the game.
    /// </summary>
    [Theory]
    [InlineData("System.Text.StringBuilder")]
    [InlineData("Game.Core.Shared.SharedArgsBool")]
    public void ALoadCreatesOnlyContexts(string modelType)
    {
        var task = _rig.CreateLoadTask(ContextType.PlayerStatistic);
        var run = task.Run();
        run.MoveNext();

        AnswerStatistic(modelType);

        Assert.False(run.MoveNext());
        Assert.StartsWith($"Context parse type:{modelType}", task.EventArgsComplete!.Exception!.Message);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ACommandTaskWaitsFiveSecondsForItsConfirmation(bool isConfirmed)
    {
        var task = new DoExecuteCommand(_rig.World).SetContext<CmdClientEnterLobby>(() => _rig.Commands, new SharedArgsMessage());
        var run = task.Run();
        Assert.True(run.MoveNext());
        if (isConfirmed)
            _rig.Settle();

        // The time runs out in both cases, so a confirmation that came before must win over the
        // elapsed limit.
        _rig.Clock.Advance(5.1);

        Assert.False(run.MoveNext());
        Assert.Equal(isConfirmed, task.EventArgsComplete!.Exception is null);
    }

    static SharedArgsSimpleString Text(string value) => new(value);

    SlExecutionResult BuyToken() => _rig.Commands.ExecuteCommand<CmdClientShopExchange>(Text("Token"));

    /// <summary>
    /// Plays the master's part by sending the client a successful answer with any type name and an
    /// empty object as its content.
    /// </summary>
    void AnswerStatistic(string modelType)
    {
        var answer = new MessageContext(ContextType.PlayerStatistic)
        {
            Status = ResponseStatus.Success,
            ModelType = modelType,
            ModelValue = "{}",
        };
        _rig.Net.Link.Send(NetMasterNetworkMessageTypes.GetContext, answer);
        _rig.Net.DeliverToClient();
    }

    /// <summary>
    /// Writes a client's command message directly onto a link, with the real session key but a
    /// number and request id chosen by the test. The master handles it before the call returns, so
    /// an answer can be read from the link at once.
    /// </summary>
    void Forge(MemoryNetwork.Link link, uint number, string name, SharedArgsMessage args, string requestId = "") =>
        link.Forge(
            NetMasterNetworkMessageTypes.ExecuteCommand,
            new BatchCommandArgs
            {
                SessionKey = _rig.Session.SessionKey,
                ContextType = ContextType.PlayerState,
                Number = number,
                RequestId = requestId,
                CommandName = name,
                CommandArgs = args,
            }
        );
}
