/*
 * Pins down the bytes of full snapshots and of differences between two states, and checks that
 * reading, copying and pooling them give back the same state. Most tests build an older, a newer
 * and sometimes a receiving manager, write with Hex and read with Reader, both of which work on
 * hexadecimal text. Numbers of several bytes are written with the lowest byte first. The last test
 * joins the parts: it stores snapshots of a changing battle and brings a client forward by
 * differences from them.
 */
using App.Network;
using static Tests.Replication.Wire;

namespace Tests.Replication;

public class SnapshotTests
{
    readonly BattleState<ServerAggregatorManagersNetworkModels> _server = new();
    readonly BattleState<ClientAggregatorManagersNetworkModels> _client = new();

    /// <summary>
    /// The manager inside the server's live snapshot. Tests that need a second, independent one
    /// make it from the container.
    /// </summary>
    ManagerNetworkModelsWeapons Weapons => _server.Get<ManagerNetworkModelsWeapons>();

    [Fact]
    public void ASnapshotNamesItsTickAndManagers()
    {
        ServerAggregatorManagersNetworkModels older = new(),
            newer = new();
        ManagerNetworkModelsRespawn before = new(),
            after = new();
        older.RegisterManager(before);
        older.SetTick(257);
        newer.RegisterManager(after);
        newer.RegisterManager(new ManagerNetworkModelGlobalGameData());
        older.RegisterManager(new ManagerNetworkModelGlobalGameData());
        // Tick 258 is 0x0102 and is written as 0201.
        newer.SetTick(258);
        before.ModelRespawn.CharactersRespawnTimer[Id(7)] = 5;
        before.ModelRespawn.CharactersRespawnTimer[Id(8)] = after.ModelRespawn.CharactersRespawnTimer[Id(8)] = 0;
        after.ModelRespawn.CharactersRespawnTimer[Id(7)] = 4;

        // The tick is followed by the number of managers. The respawn manager was registered first
        // but comes second, after 05, so registration does not set the order. Its two timers come
        // in the order they were set: 8 with 0, then 7 with 4.
        Assert.Equal("0201" + "02" + "010000" + "05" + "02" + "080000" + "070004", Hex(newer.Serialize));
        // A difference begins with the tick it starts from, 257, and the one it leads to, 258.
        // Timer 8 is 0 in both states and is left out; timer 7 went from 5 to 4 and is sent.
        Assert.Equal("0101" + "0201" + "02" + "010000" + "05" + "01" + "070004", Hex(writer => newer.DeltaSerialize(older, writer)));
    }

    [Fact]
    public void ADifferenceFromAnotherTickChangesNothing()
    {
        AggregatorManagersNetworkModels state = new();
        List<ushort> ticks = [];
        state.OnDeserialize.AddSubscription((_, args) => ticks.Add(args.value));

        // The new state has tick 0, so a difference from 1 to 2 is ignored without an event. The
        // next leads from 0 to 2 and is applied, with one event.
        state.DeltaDeserialize(Reader("0100" + "0200" + "00"));
        Assert.Equal(0, state.Tick);
        state.DeltaDeserialize(Reader("0000" + "0200" + "00"));
        Assert.Equal(2, state.Tick);
        Assert.Equal([2], ticks);
    }

    [Fact]
    public void ModelsComeChangeAndGo()
    {
        ManagerNetworkModelsWeapons NewManager() => _server.Container.Make<ManagerNetworkModelsWeapons>();
        ManagerNetworkModelsWeapons empty = NewManager(),
            one = NewManager(),
            client = NewManager();
        // Asked from the server and not written out, so the expected bytes do not depend on the
        // number that "gun" happens to get.
        var shortID = Hex(writer => writer.Write(_server.Get<IShortDefinitionManager>().GetShortID("gun")));
        List<string> calls = [];
        // Notes the bullets at the moment of the event. "3 with 9" proves that a model has its
        // values before listeners hear of it.
        client.BaseModels.OnAddItem.AddSubscription((_, args) => calls.Add($"{args.Key} with {((ModelWeapon)args.Value).Bullets.Value}"));
        client.BaseModels.OnRemoveItem.AddSubscription((_, args) => calls.Add($"no {args.Key}"));
        Assert.Equal("00", Hex(empty.Serialize));
        Assert.Equal("00", Hex(writer => empty.DeltaSerialize(NewManager(), writer)));

        var weapon = one.CreateModel("gun", Id(3));
        weapon.Bullets.Value = 9;
        // One record: the model's ID, 01 for a new model, the definition's number and then the
        // full model. Changed models have 02 in the second place and removed ones 03.
        var created = "01" + "0300" + "01" + shortID + "01" + Hex(weapon.Serialize);
        Assert.Equal(created, Hex(writer => one.DeltaSerialize(empty, writer)));
        // With the two states exchanged, the same weapon is one that has gone.
        Assert.Equal("01" + "0300" + "03", Hex(writer => empty.DeltaSerialize(one, writer)));

        client.DeltaDeserialize(Reader(created));
        // The mask 10 announces the bullets alone, and 08 is their new number.
        client.DeltaDeserialize(Reader("01" + "0300" + "02" + "10" + "08"));
        Assert.Equal(8, client.Models[Id(3)].Bullets.Value);
        client.DeltaDeserialize(Reader("01" + "0300" + "03"));
        Assert.Equal(["3 with 9", "no 3"], calls);
        Assert.Equal(
            "ManagerNetworkModelsWeapons. Not implemented: 4",
            Assert.Throws<NotImplementedException>(() => client.DeltaDeserialize(Reader("01" + "0300" + "04"))).Message
        );
    }

    [Fact]
    public void AnUnchangedModelGetsARecordWithAnEmptyMask()
    {
        var older = _server.Container.Make<ManagerNetworkModelsWeapons>();
        for (var i = 1; i <= 4; i++)
            Weapons.CreateModel("gun", Id(i));
        older.Copy(Weapons);
        // An unchanged model still costs four bytes: 0100 is its ID, 02 the kind of record and 00
        // the empty mask. So the leading count covers all four models, not just changed ones.
        Assert.Equal("04" + "01000200" + "02000200" + "03000200" + "04000200", Hex(writer => Weapons.DeltaSerialize(older, writer)));

        Weapons.Models[Id(1)].Bullets.Value = Weapons.Models[Id(3)].Bullets.Value = 8;
        Assert.Equal("04" + "0100021008" + "02000200" + "0300021008" + "04000200", Hex(writer => Weapons.DeltaSerialize(older, writer)));
    }

    [Fact]
    public void ACopyHoldsWhatItsSourceHolds()
    {
        var copy = _server.Container.Make<ManagerNetworkModelsWeapons>();
        Weapons.CreateModel("gun", Id(1));
        Weapons.CreateModel("gun", Id(2)).Level.Value = 5;
        var kept = copy.CreateModel("gun", Id(2));
        copy.CreateModel("gun", Id(3));

        // Covers three cases at once: weapon 1 is created, weapon 3 is removed, and weapon 2 stays
        // the same object with its level overwritten, so references to it remain valid.
        copy.Copy(Weapons);

        Assert.Equal([Id(1), Id(2)], copy.Models.Keys.Order());
        Assert.Equal(copy.Models.Keys, copy.BaseModels.Keys);
        Assert.Same(kept, copy.Models[Id(2)]);
        Assert.Equal(5, kept.Level.Value);
    }

    [Fact]
    public void AListenerThatFailsKeepsNoModelFromTheOthers()
    {
        // Models and BaseModels must agree even if a listener of the first throws. The exception
        // still reaches the caller, but the change is complete in both.
        Weapons.Models.OnAddItem.AddSubscription((_, _) => throw new TimeoutException());
        Weapons.Models.OnRemoveItem.AddSubscription((_, _) => throw new TimeoutException());

        Assert.Throws<TimeoutException>(() => Weapons.CreateModel("gun", Id(1)));
        Assert.Single(Weapons.BaseModels);
        Assert.Throws<TimeoutException>(() => Weapons.RemoveModel(Id(1)));
        Assert.Empty(Weapons.BaseModels);
    }

    [Fact]
    public void ABattleHoldsNoMoreModelsThanASnapshotCanCount()
    {
        ManagerNetworkModelsWeapons later = _server.Container.Make<ManagerNetworkModelsWeapons>(),
            muchLater = _server.Container.Make<ManagerNetworkModelsWeapons>();
        // The number of models is written as one byte, so 255 is the most, and one more is refused
        // when it is created.
        for (var i = 0; i < 255; i++)
            Weapons.CreateModel("gun", Id(i));
        for (var i = 0; i < 10; i++)
            later.CreateModel("gun", Id(i));
        for (var i = 0; i < 11; i++)
            muchLater.CreateModel("gun", Id(i + 250));

        Assert.Throws<InvalidOperationException>(() => Weapons.CreateModel("gun", Id(255)));
        Assert.Equal(255, Weapons.BaseModels.Count);
        // A difference has a record for each ID found in either state. Here ten shared IDs and 245
        // removed ones make 255, which just fits. In the other manager, IDs 250 to 260 together
        // with 0 to 249 make 261.
        Assert.True(later.CanDeltaSerialize(Weapons));
        Assert.False(muchLater.CanDeltaSerialize(Weapons));
    }

    [Theory]
    [InlineData("wall", "Definition: wall, not found 'IDefinitionGameModelCreator' component")]
    [InlineData("role", "Definiton model: Game.Match.ModelRole is not ModelWeapon")]
    public void ADefinitionThatMakesNoSuchModelIsRefused(string definition, string message)
    {
        // The first definition cannot create a model at all, the second creates one of the wrong
        // type. Neither may leave an entry behind.
        Assert.Equal(message, Assert.Throws<InvalidOperationException>(() => Weapons.CreateModel(definition, Id(1))).Message);
        Assert.Empty(Weapons.Models);
    }

    [Fact]
    public void NicknamesAndDeathsTravelWhenTheyChange()
    {
        ManagerNetworkModelGlobalGameData older = new(),
            server = new(),
            client = new();
        server.CharacterNicks[Id(1)] = "Ann";
        server.CharactersDieInfo[Id(1)] = new()
        {
            Killer = Id(2),
            Target = Id(1),
            WeaponID = Id(3),
            UseWeapon = true,
            ContributionKillPercent = 50,
            HitType = CharacterHitType.Head,
            ProjectileId = Id(4),
        };
        client.CharacterNicks[Id(9)] = "Bob";
        client.CharactersDieInfo[Id(9)] = new() { Target = Id(9) };

        // "Ann" is written as its length, 3, and its letters; 32 is 50 percent in hexadecimal. A
        // death has no key of its own in the bytes: it is found again under its target's ID.
        var full = "01" + "0100" + "0300416E6E" + "01" + "0200" + "0100" + "0300" + "01" + "32" + "02" + "00" + "0400";
        Assert.Equal(full, Hex(server.Serialize));
        Assert.Equal(full, Hex(writer => server.DeltaSerialize(older, writer)));
        older.Copy(server);
        Assert.Equal("0000", Hex(writer => server.DeltaSerialize(older, writer)));

        // Reading adds to what is there, so Bob stays.
        client.Deserialize(Reader(full));
        Assert.Equal(["Bob", "Ann"], client.CharacterNicks.Values);
        Assert.True(client.CharactersDieInfo[Id(1)].IsEqual(server.CharactersDieInfo[Id(1)]));
        // Copying removes the nickname that the source lacks, but not the death: 1 and 9 both
        // remain.
        client.Copy(server);
        Assert.Equal(["Ann"], client.CharacterNicks.Values);
        Assert.Equal(2, client.CharactersDieInfo.Count);
    }

    [Fact]
    public void TheResultTravelsOnceTheMatchIsOver()
    {
        ManagerNetworkModelMatchResult older = new(),
            server = new(),
            client = new();
        server.Players.Add(
            -2,
            new()
            {
                CharacterID = Id(1),
                PlayerName = "A",
                FragCount = 2,
                DeadCount = 3,
                TaskTime = 4,
                IsBot = true,
                DealDamages = 5,
                Team = TeamNumber.Second,
                Place = 6,
                PostCombatReward = new()
                {
                    RewardForFrags = 7,
                    RewardForDamages = 8,
                    RewardForTaskTime = 9,
                    RewardMatchComplete = 10,
                    RewardTotal = 11,
                    RewardMMR = -1,
                },
            }
        );
        server.WinnerTeam = TeamNumber.Second;
        server.Timer.Value = 20;
        // Until the match is completed a single 00 is written, whatever the table and the timer
        // already hold.
        Assert.Equal("00", Hex(server.Serialize));
        Assert.Equal("00", Hex(writer => server.DeltaSerialize(older, writer)));

        server.MatchIsCompleted.Value = true;
        // One row of the table, beginning with its key: -2 is FEFFFFFF as a four-byte integer. The
        // reward of -1 at the end is written in the same way.
        var row =
            "FEFFFFFF"
            + "0100"
            + "010041"
            + "0200"
            + "0300"
            + "0400"
            + "01"
            + "05000000"
            + "02"
            + "06"
            + "00"
            + "00"
            + "00"
            + "00"
            + "07000000"
            + "08000000"
            + "09000000"
            + "0A000000"
            + "0B000000"
            + "FFFFFFFF";
        Assert.Equal("01" + "00" + "02" + "01" + row + "14", Hex(server.Serialize));
        // The mask 1D covers everything that differs. Later the team and the table are unchanged,
        // which takes away the bits 04 and 08 and leaves 11, followed by the timer alone: 19 is 13
        // in hexadecimal.
        Assert.Equal("1D" + "02" + "01" + row + "14", Hex(writer => server.DeltaSerialize(older, writer)));

        client.DeltaDeserialize(Reader("1D" + "02" + "01" + row + "14"));
        Assert.Equal(Hex(server.Serialize), Hex(client.Serialize));
        var known = client.Players[-2];
        var likes = 0;
        known.Likes.OnValueChanged.AddSubscription((_, args) => likes = args.Value);
        older.Copy(server);
        Assert.Equivalent(server.Players[-2], older.Players[-2]);
        server.Timer.Value = 19;
        Assert.Equal("11" + "13", Hex(writer => server.DeltaSerialize(older, writer)));
        server.Players[-2].Likes.Value = 1;
        // The listener hangs on the row object that the client already had. It hears of the like
        // only if copying updates that object in place of exchanging it.
        client.Copy(server);
        Assert.Equal(1, likes);

        Assert.Equal(
            (MatchResult.Defeat, MatchResult.Win),
            (client.GetMatchResultForTeam(TeamNumber.First), client.GetMatchResultForTeam(TeamNumber.Second))
        );
        Assert.True(client.TryGetPlayerModelForPlace(6, out var player) && player == -2);
        Assert.False(client.TryGetPlayerModelForPlace(1, out _));
    }

    [Fact]
    public void ClientsLearnTheServersNumbersOfDefinitions()
    {
        var server = _server.Get<IShortDefinitionManager>();
        ManagerClientShortDefinitionID client = new();
        client.Init(new Dictionary<string, ushort> { ["old"] = 1 });
        // The second call replaces the numbers from the first and does not add to them, so "old"
        // is unknown afterwards.
        client.Init(server.StringIDToShortIDMap);

        Assert.Equal(Enumerable.Range(0, 9), server.StringIDToShortIDMap.Values.Select(id => (int)id));
        Assert.Equal("thrower", client.GetLongID(server.GetShortID("thrower")));
        Assert.Throws<KeyNotFoundException>(() => client.GetShortID("old"));
    }

    [Fact]
    public void APooledSnapshotKeepsItsManagersAndItsLastState()
    {
        GameStateSnapshotPool<ServerAggregatorManagersNetworkModels> pool = new(_server.Container, _server.Snapshot);
        Weapons.CreateModel("gun", Id(1));
        var item = pool.GetItem();
        item.Value.Copy(_server.Snapshot);
        var managers = item.Value.Managers.Values.ToArray();
        // Returning an item does not empty it: the same object comes back with its managers and
        // their models. Whoever takes one must therefore overwrite its state by copying or
        // reading.
        pool.DisposeItem(item);

        Assert.Same(item, pool.GetItem());
        Assert.Equal(managers, item.Value.Managers.Values);
        Assert.NotSame(Weapons, managers[0]);
        Assert.Single(((ManagerNetworkModelsWeapons)managers[0]).Models);
    }

    [Fact]
    public void AGrenadeThatRollsSlowlyDoesNotStayBehind()
    {
        ModelGrenadeProjectile server = new(),
            client = new(),
            stored = new();
        for (var step = 0; step < 100; step++)
        {
            var older = stored;
            // Each baseline is read back from the written bytes of the step before, so it holds
            // what a receiver could know. After 100 steps of 0.01 the grenade is at 1; a client
            // that missed small moves would still be near 0.
            server.Position.Value.Value += new Vector3(0.01f, 0, 0);
            stored = new();
            stored.Deserialize(Reader(Hex(server.Serialize)));
            client.DeserializeDelta(Reader(Hex(writer => server.SerializeDelta(older, writer))));
        }

        Assert.InRange(client.Position.Value.Value.X, 0.96f, 1.01f);
    }

    /// <summary>A client that applies every delta, from whatever baseline, ends up with the server's state.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void DifferencesAddUpToTheServersState(int seed)
    {
        Random random = new(seed);
        LivelyBattle battle = new(_server, seed);
        GameStateSnapshotPool<ServerAggregatorManagersNetworkModels> pool = new(_server.Container, _server.Snapshot);
        Queue<AggregatorModelsPoolableWrapper<ServerAggregatorManagersNetworkModels>> ring = new();
        SNetworkWriter writer = new();
        for (ushort tick = 1; tick <= 1000; tick++)
        {
            battle.Step(tick);
            writer.SeekZero();
            _server.Snapshot.Serialize(writer);
            var stored = pool.GetItem();
            // Stored from the bytes, like the client's own state, so that both have the same
            // starting point for a difference.
            stored.Value.Deserialize(new(writer.ToArray()));
            ring.Enqueue(stored);
            if (tick == 1)
                _client.Snapshot.Deserialize(new(writer.ToArray()));
            else if (random.Next(4) == 0)
            {
                // The client is brought forward on about one tick in four, so the baseline is
                // often several ticks old. Single fails if its snapshot has already gone back to
                // the pool.
                var baseline = ring.Single(item => item.Value.Tick == _client.Snapshot.Tick).Value;
                writer.SeekZero();
                _server.Snapshot.DeltaSerialize(baseline, writer);
                _client.Snapshot.DeltaDeserialize(new(writer.ToArray()));
                Assert.Equal(tick, _client.Snapshot.Tick);
                battle.AssertSame(_client);
            }
            // Snapshots are queued by rising tick. The one with the client's tick is kept as the
            // next baseline, and therefore the queue cannot run empty here.
            while (ring.Peek().Value.Tick < _client.Snapshot.Tick)
                pool.DisposeItem(ring.Dequeue());
        }
    }
}
