namespace Tests.Replication;

public class Synchronization
{
    /// <summary>
    /// Models of every kind come, change and go for 2,000 steps, while three clients join, lose datagrams and sometimes the line.
    /// Whatever state a client has at any time, the server had exactly that one.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void EveryClientSeesWhatWasThere(int seed)
    {
        BattleNetwork network = new(seed);
        var line = network.Rig.Network;
        (line.Loss, line.Duplicates, line.Delay, line.Jitter) = (0.1, 0.05, 0.04, 0.03);
        LivelyBattle battle = new(network.Server, seed);
        Dictionary<ushort, string> history = [];
        network.Simulate = () =>
        {
            battle.Step(network.Ticks.Tick);
            history[network.Ticks.Tick] = LivelyBattle.Describe(network.Server.Snapshot);
        };

        List<BattleClient> clients = [];
        for (var step = 0; step < 2000; step++)
        {
            if (step is 0 or 300 or 900)
                clients.Add(Join(clients.Count + 1));
            // Too long to go on from any state that the server still keeps.
            if (step is 1200 or 1300)
                line.Passes = step == 1200 ? datagram => datagram.Length < 3 || datagram[1] != 1 : null;
            network.Step();
        }

        Assert.Empty(network.Rig.Errors);
        Assert.All(clients, client => Assert.InRange(client.StatesApplied, 800, 2000));
        (line.Loss, line.Jitter) = (0, 0);
        network.Simulate = null;
        network.Run(1);
        battle.AssertSame(clients[0].State);
        battle.AssertSame(clients[1].State);
        battle.AssertSame(clients[2].State);

        BattleClient Join(int playerID)
        {
            network.Announce(playerID);
            var client = network.Join(playerID);
            client.State.Snapshot.OnDeserialize.AddSubscription((_, tick) =>
            {
                if (history[tick.value] != LivelyBattle.Describe(client.State.Snapshot))
                    Assert.Fail($"Client {playerID} has another state of tick {tick.value} than the server had. Seed {seed}.");
            });
            return client;
        }
    }
}
