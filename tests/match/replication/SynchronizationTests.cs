/*
 * Runs a server and its clients over a simulated line and checks what reaches the clients: equal
 * states despite losses, the right baselines, the rate of sending and very large changes. Each
 * step of the network advances the tick, and a Simulate callback, where one is set, changes the
 * server's state as part of it. Some tests compare the state a full client has built up. Others
 * use Listen, whose bare connection acknowledges nothing by itself, so that the test decides what
 * the server believes the client has.
 */
using App.Network;
using Core.EventSystem;
using NotEngineApplication.Network.UDP;
using static Tests.Replication.Wire;

namespace Tests.Replication;

public class SynchronizationTests
{
    /// <summary>
    /// Models of every kind are created, changed and removed for 2,000 steps, while three clients join, lose datagrams and sometimes the
    /// connection. Whatever state a client has for a tick must equal the server's state of that tick.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void EveryClientSeesWhatWasThere(int seed)
    {
        BattleNetwork network = new(seed);
        var line = network.Rig.Network;
        line.Loss = 0.1;
        line.Duplicates = 0.05;
        line.Delay = 0.04;
        line.Jitter = 0.03;
        LivelyBattle battle = new(network.Server, seed);
        Dictionary<ushort, string> history = [];
        string? fault = null;
        // The description is taken after the battle's changes, so the history holds for each tick
        // the state that clients should receive for it.
        network.Simulate = () =>
        {
            battle.Step(network.Ticks.Tick);
            history[network.Ticks.Tick] = LivelyBattle.Describe(network.Server.Snapshot);
        };

        List<BattleClient> clients = [];
        // The first client sees all steps, the others join a running battle. The filter stays in
        // place for 100 steps, more than three seconds.
        for (var step = 0; step < 2000; step++)
        {
            if (step is 0 or 300 or 900)
                clients.Add(Join(clients.Count + 1));
            // Longer than the server keeps any baseline.
            if (step is 1200 or 1300)
                line.Passes = step == 1200 ? datagram => datagram.Length < 3 || datagram[1] != 1 : null;
            network.Step();
        }

        Assert.Null(fault);
        Assert.Empty(network.Rig.Errors);
        // The third client joins at step 900. Without the 100 filtered steps 1,000 are left to it,
        // and a tenth of the datagrams is lost, so 800 is a low but reachable bound.
        Assert.All(clients, client => Assert.InRange(client.StatesApplied, 800, 2000));
        line.Loss = 0;
        line.Jitter = 0;
        // With the battle frozen and the losses over, one second must be enough for all clients to
        // reach the final state.
        network.Simulate = null;
        network.Run(1);
        battle.AssertSame(clients[0].State);
        battle.AssertSame(clients[1].State);
        battle.AssertSame(clients[2].State);

        BattleClient Join(int playerID)
        {
            network.Announce(playerID);
            var client = network.Join(playerID);
            client.State.Snapshot.OnDeserialize.AddSubscription(
                (_, tick) =>
                {
                    // Compares with the server's state of the received tick, not its present one,
                    // which is already further on. Only the first mismatch is kept; it is asserted
                    // after the loop.
                    if (fault is null && LivelyBattle.Describe(client.State.Snapshot) is var seen && seen != history[tick.value])
                        fault =
                            $"Seed {seed}, tick {tick.value}, client {playerID} has{Environment.NewLine}{seen}{Environment.NewLine}instead of{Environment.NewLine}{history[tick.value]}";
                }
            );
            return client;
        }
    }

    [Fact]
    public void DifferencesStartFromWhatAClientHas()
    {
        BattleNetwork network = new();
        var (client, heard) = Listen(network);
        // Acknowledging a tick without having asked for a state does not start the sending.
        Confirm(1);
        network.Run(0.5);
        Assert.Empty(heard);

        client.SendMessageToServerByChannel(NetMsgType.ClientRequestGetFullState, new EmptyMessage(), Channels.FastReliable);
        network.Run(0.1);
        var known = int.Parse(Assert.Single(heard)["all of ".Length..]);

        // Acknowledging an older tick, or one that does not exist yet, changes nothing.
        foreach (var tick in new[] { known, known - 1, network.Ticks.Tick + 100 })
        {
            // All three rounds must go on from the known tick: an acknowledgement can neither move
            // the baseline back nor into the future. The newest difference heard is two ticks
            // behind the server's counter.
            Confirm(tick);
            heard.Clear();
            network.Run(0.1);
            Assert.Equal($"{known} to {network.Ticks.Tick - 2}", heard[^1]);
        }

        // The client has stopped acknowledging, so the server has dropped its baseline. Full snapshots are sent only at intervals, even on
        // request.
        network.Run(2);
        heard.Clear();
        client.SendMessageToServerByChannel(NetMsgType.ClientRequestGetFullState, new EmptyMessage(), Channels.FastReliable);
        network.Run(0.1);
        Assert.Empty(heard);
        // The refused request is not forgotten: one full snapshot follows once the interval is
        // over, and no difference comes with it.
        network.Run(0.5);
        Assert.StartsWith("all of ", Assert.Single(heard));

        void Confirm(int tick) =>
            client.SendMessageToServerByChannel(
                NetMsgType.ClientSyncTicks,
                new MessageNetworkUShort { Value = (ushort)tick },
                Channels.Unreliable
            );
    }

    [Fact]
    public void AfterTheMatchClientsHearLessOften()
    {
        BattleNetwork network = new();
        network.Announce(1);
        var client = network.Join(1);
        network.Run(1);
        network.Sync.UpdateGameStateMethod = UpdateNetworkMethod.Economic;
        network.Sync.UpdateGameStateChannel = Channels.UnreliableFragmentedSequenced;
        network.Told.Clear();
        var before = client.StatesApplied;
        for (var step = 0; step < 50; step++)
            network.Step();

        // Fifty steps give ten rounds, one for every five steps. The number of states applied may
        // differ by one, since a state can be under way when the count begins or ends.
        Assert.Equal(Enumerable.Repeat<ushort?[]>([1, null], 10).SelectMany(told => told), network.Told);
        Assert.InRange(client.StatesApplied - before, 9, 11);
    }

    /// <summary>Each single move is too small to be sent, but together they must arrive.</summary>
    [Fact]
    public void ARollingGrenadeDoesNotStayBehind()
    {
        BattleNetwork network = new();
        network.Announce(1);
        var client = network.Join(1);
        var grenade = (ModelGrenadeProjectile)network.Server.Get<ManagerNetworkModelsProjectiles>().CreateModel("grenade", Id(1));
        network.Run(1);
        network.Simulate = () => grenade.Position.Value.Value += new Vector3(0.01f, 0, 0);
        // About 60 moves of 0.01 add up to 0.6, far more than the difference of 0.033 that is
        // allowed at the end.
        network.Run(2);
        network.Simulate = null;
        network.Run(0.2);

        var seen = (ModelGrenadeProjectile)client.State.Get<ManagerNetworkModelsProjectiles>().Models[Id(1)];
        Assert.InRange(Vector3.Distance(grenade.Position.Value.Value, seen.Position.Value.Value), 0, 0.033f);
    }

    [Fact]
    public void AHugeStateArrives()
    {
        BattleNetwork network = new();
        network.Announce(1);
        var nicks = network.Server.Get<ManagerNetworkModelGlobalGameData>().CharacterNicks;
        // The names alone have 80,000 characters, more than one UDP datagram can carry, so the
        // state has to arrive in pieces.
        for (var i = 0; i < 200; i++)
            nicks[Id(i)] = new string('x', 400);
        var client = network.Join(1);
        network.Run(2);

        Assert.Equal(nicks, client.State.Get<ManagerNetworkModelGlobalGameData>().CharacterNicks);
        Assert.Empty(network.Rig.Errors);
    }

    /// <summary>Changes more models at once than a delta can count.</summary>
    [Fact]
    public void ABattleThatIsExchangedAtOnceArrives()
    {
        BattleNetwork network = new();
        network.Announce(1);
        var weapons = network.Server.Get<ManagerNetworkModelsWeapons>();
        var client = network.Join(1);
        Exchange(from: 1000);
        network.Run(1);
        // Removing 200 weapons and creating 200 others would need 400 records, while a difference
        // can count 255. The state must arrive in another way, and the longer run leaves time for
        // a full snapshot.
        Exchange(from: 2000);
        network.Run(4);

        Assert.Equal(weapons.Models.Keys.Order(), client.State.Get<ManagerNetworkModelsWeapons>().Models.Keys.Order());

        void Exchange(int from)
        {
            // The keys are copied because removing changes the dictionary being walked through.
            // Removal comes first, as 400 weapons at once would exceed the limit of 255.
            foreach (var id in weapons.Models.Keys.ToArray())
                weapons.RemoveModel(id);
            for (var i = 0; i < 200; i++)
                weapons.CreateModel("gun", Id(from + i));
        }
    }

    [Fact]
    public void ABattleGoesOnAfterAStepThatFailedHalfWay()
    {
        BattleNetwork network = new();
        network.Announce(1);
        var client = network.Join(1);
        network.Run(1);
        network.Ticks.OnTick.AddSubscription(Fail);
        // The exception leaves Step in the middle of a tick. Afterwards about 30 states in a
        // second, the normal rate, show that nothing was left blocked.
        Assert.Throws<TimeoutException>(network.Step);
        network.Ticks.OnTick.RemoveSubscription(Fail);
        var before = client.StatesApplied;
        network.Run(1);
        Assert.InRange(client.StatesApplied - before, 28, 31);

        static void Fail(object sender, GameEventSimpleArg<ushort> args) => throw new TimeoutException();
    }

    [Fact]
    public void TheServerTellsItsTick()
    {
        BattleNetwork network = new();
        var client = network.Rig.Connect(1)[0];
        network.Run(1);
        MessageSynchronizeTime? answer = null;
        client.RegisterNetworkHandler(NetMsgType.TimeSynchronization, message => answer = message.ReadMessage<MessageSynchronizeTime>());
        client.SendMessageToServerByChannel(
            NetMsgType.TimeSynchronization,
            new MessageSynchronizeTime { Value = 7, WorldID = Id(9) },
            Channels.Unreliable
        );
        network.Step();
        // The value 7 comes back unchanged, while the world ID sent as 9 is replaced by the
        // server's tick, one less than the counter shows after the step. The client has not
        // identified itself and is answered all the same.
        Assert.Equal((7, network.Ticks.Tick - 1), (answer!.Value, answer.WorldID.Value));
    }

    /// <summary>A player's connection that does nothing but note which states arrive.</summary>
    static (UDPNetworkClient Client, List<string> Heard) Listen(BattleNetwork network)
    {
        network.Announce(1);
        var client = network.Rig.Connect(1)[0];
        List<string> heard = [];
        // Handlers are registered before the identification is sent, so no state can arrive
        // unnoticed.
        client.RegisterNetworkHandler(NetMsgType.SyncFullGameState, message => heard.Add($"all of {message.Reader.ReadUInt16()}"));
        client.RegisterNetworkHandler(
            NetMsgType.SyncCompressedGameState,
            message =>
            {
                Assert.Equal(1, message.Reader.ReadInt32());
                // The reads must keep this order: after the leading integer come the tick a
                // difference starts from and the tick it leads to.
                heard.Add($"{message.Reader.ReadUInt16()} to {message.Reader.ReadUInt16()}");
            }
        );
        client.SendMessageToServerByChannel(
            NetMsgType.ClientIdentification,
            new MessageIdentification { PlayerID = 1 },
            Channels.SystemsMessages
        );
        return (client, heard);
    }
}
