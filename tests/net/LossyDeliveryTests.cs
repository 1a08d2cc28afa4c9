/*
 * Sends numbered Load messages over a network that loses, doubles and delays datagrams, and
 * compares the numbers that arrive with those that were sent. The first test takes channels that
 * must deliver everything, in both directions and with four clients; the second takes channels
 * that may drop messages but must not deliver an old one after a newer one. Both spoil the network
 * before connecting, so the handshake has to survive it as well.
 */
using NotEngineApplication.Network.UDP;

namespace Tests.Net;

public class LossyDeliveryTests
{
    const byte Message = 20;
    const int Count = 150;

    [Theory]
    [InlineData(Channels.Reliable, 1)]
    [InlineData(Channels.GameFullState, 2)]
    [InlineData(Channels.FastReliable, 3)]
    [InlineData(Channels.UnreliableFragmentedSequenced, 4)]
    public void EveryReliableMessageArrivesOnceAndWhole(Channels channel, int seed)
    {
        var rig = new NetworkRig(seed);
        Spoil(rig.Network);
        var clients = rig.Connect(4);
        var random = new Random(seed);

        // Number 1000 and up are for the first client of the server, 2000 and up for the second ...
        var received = clients.ToDictionary(client => client, _ => new List<int>());
        var receivedByServer = rig.Server.Connections.ToDictionary(id => id, _ => new List<int>());
        rig.Server.RegisterNetworkHandler(
            Message,
            message => receivedByServer[message.ConnectionID].Add(message.ReadMessage<Load>().Number)
        );
        foreach (var client in clients)
            client.RegisterNetworkHandler(Message, message => received[client].Add(message.ReadMessage<Load>().Number));

        for (var number = 0; number < Count; number++)
        {
            foreach (var client in clients)
                client.SendMessageToServerByChannel(Message, new Load(number, Length()), channel);
            foreach (var id in rig.Server.Connections)
                rig.Server.SendMessageToClientByChannel(Message, id, channel, new Load(id * 1000 + number, Length()));
            rig.Step();
        }

        rig.RunUntil(() => received.Values.Concat(receivedByServer.Values).All(numbers => numbers.Count >= Count));
        // Gives late repeats time to arrive: a message delivered twice would make its list longer
        // than the range it is compared with. The lists are sorted for that, because this test
        // does not demand order.
        rig.Run(2);
        Assert.All(receivedByServer.Values, numbers => Assert.Equal(Enumerable.Range(0, Count), numbers.Order()));
        // The first number of a client tells its connection: 2037 / 1000 = 2. The ids found must
        // be those of the server, so no two clients got the same stream. This works while Count is
        // at most 1000.
        Assert.Equal(rig.Server.Connections.Order(), received.Values.Select(numbers => (ushort)(numbers[0] / 1000)).Order());
        Assert.All(received.Values, numbers => Assert.Equal(Enumerable.Range(numbers[0] / 1000 * 1000, Count), numbers.Order()));
        Assert.Empty(rig.Errors);
        Assert.Empty(rig.Warnings);

        int Length() =>
            random.Next(10) switch
            {
                0 => random.Next(20000),
                1 => 0,
                _ => random.Next(100),
            };
    }

    [Theory]
    [InlineData(Channels.PlayerInput)]
    [InlineData(Channels.UnreliableSequenced)]
    public void SequencedMessagesNeverGoBackAndComeAtMostOnce(Channels channel)
    {
        var rig = new NetworkRig();
        Spoil(rig.Network);
        var client = rig.Connect(1)[0];
        var received = new List<int>();
        client.RegisterNetworkHandler(Message, message => received.Add(message.ReadMessage<Load>().Number));

        for (var number = 0; number < 1000; number++)
        {
            rig.Server.SendMessageToClientByChannel(Message, rig.Server.Connections.Single(), channel, new Load(number, 10));
            rig.Step();
        }

        // A list that equals its own sorted form without duplicates is strictly rising.
        Assert.Equal(received.Distinct().Order(), received);
        // A loss of 0.2 leaves about 800 of 1000, and messages overtaken by a newer one are
        // missing too; more than 990 would suggest that the network spoiled nothing.
        Assert.InRange(received.Count, 300, 990);
    }

    static void Spoil(LossyNetwork network)
    {
        network.Loss = 0.2;
        network.Duplicates = 0.1;
        network.Delay = 0.04;
        network.Jitter = 0.1;
    }
}
