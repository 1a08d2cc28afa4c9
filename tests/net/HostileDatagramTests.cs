/*
 * Plays a server with three honest clients and five attackers that send random and altered
 * datagrams, and checks that the honest ones lose nothing and that memory does not grow. A step of
 * Play sends one numbered Load per honest client, lets the attackers send and steps the rig; the
 * handler compares each number with the last one. Play first runs for a quarter of the time, so
 * that the first measurement already includes what is allocated once. Attacker answers the
 * handshake to get a connection id, then sends its forgeries under it.
 */
using NotEngineApplication.Network.UDP;

namespace Tests.Net;

/// <summary>Runs alone, because it measures the memory of the process.</summary>
[CollectionDefinition(nameof(HostileDatagramTests), DisableParallelization = true)]
[Collection(nameof(HostileDatagramTests))]
public class HostileDatagramTests
{
    const byte Message = 20;

    [Theory]
    [InlineData(20, 1)]
    public void HonestPlayersNoticeNothingOfNoiseAndForgery(double seconds, int seed)
    {
        var rig = new NetworkRig(seed);
        var random = new Random(seed);
        var received = new Dictionary<ushort, int>();
        rig.Server.RegisterNetworkHandler(
            Message,
            message =>
            {
                // Don't read the attackers' messages: an unreadable one would disconnect its sender and so end the attack early.
                if (!received.TryGetValue(message.ConnectionID, out var last))
                    return;
                var number = message.ReadMessage<Load>().Number;
                // On a good link, messages arrive once and in order.
                received[message.ConnectionID] = number == last + 1 ? number : throw new InvalidDataException($"{number} after {last}");
            }
        );
        var honest = rig.Connect(3);
        // Connections entered here count as honest, so this must happen before an attacker
        // connects. The 0 lets the first message, number 1, pass as its successor.
        foreach (var id in rig.Server.Connections)
            received.Add(id, 0);

        // Collects datagrams of honest clients, from which the forgeries are made.
        var samples = new List<byte[]>();
        rig.Network.Passes = datagram =>
        {
            if (samples.Count < 500 && random.Next(10) == 0)
                samples.Add(datagram.ToArray());
            return true;
        };

        var attackers = Enumerable.Range(0, 5).Select(_ => new Attacker(RawPeer.Client(rig.Network, NetworkRig.Port), random)).ToArray();
        var sent = 0;
        Play(seconds / 4);
        var memory = MemoryWithoutAttackers();
        Play(seconds);
        // Memory may fall by any amount; growth above a million bytes fails.
        Assert.InRange(MemoryWithoutAttackers() - memory, long.MinValue, 1_000_000);

        Assert.All(honest, client => Assert.True(client.Connected.Value));
        Assert.Equal([sent, sent, sent], received.Values);

        void Play(double duration)
        {
            for (var end = rig.Clock.Now + duration; rig.Clock.Now < end; )
            {
                sent++;
                foreach (var client in honest)
                    client.SendMessageToServerByChannel(
                        Message,
                        new Load(sent, random.Next(50)),
                        random.Next(2) == 0 ? Channels.Reliable : Channels.GameFullState
                    );
                foreach (var attacker in attackers)
                    attacker.Attack(samples, 20);
                rig.Step();
                // Forgeries cause errors of their own, so just the handler's complaint about the
                // order counts. Both lists are emptied at each step, or they would add to the
                // memory that is measured.
                Assert.DoesNotContain(rig.Errors, error => error.Message.Contains(" after "));
                rig.Errors.Clear();
                rig.Warnings.Clear();
            }
        }

        long MemoryWithoutAttackers()
        {
            // The attackers are silent during this time, so their connections end, which the count
            // of three confirms. Messages still under way arrive too, before the final numbers are
            // compared.
            rig.Run(6);
            Assert.Equal(3, rig.Server.Connections.Count);
            rig.Errors.Clear();
            rig.Warnings.Clear();
            return GC.GetTotalMemory(true);
        }
    }

    /// <summary>Connects like a client, again after each disconnection, and sends forged data.</summary>
    sealed class Attacker(RawPeer peer, Random random)
    {
        readonly byte[] _noise = new byte[2000];
        byte[] _id = [0, 0];

        public void Attack(List<byte[]> samples, int count)
        {
            foreach (var answer in peer.Receive())
            {
                if (answer.StartsWith("02"))
                {
                    // The id is what follows the type byte: 020500 gives 05 00, answered with
                    // 030500.
                    _id = Convert.FromHexString(answer)[1..];
                    peer.Send("03" + Convert.ToHexString(_id));
                }
                else if (answer == "06")
                {
                    peer.Send("01");
                }
            }

            for (var i = 0; i < count; i++)
                peer.Send(random.Next(3) > 0 && samples.Count > 0 ? Forge(samples[random.Next(samples.Count)]) : Noise());
        }

        ReadOnlySpan<byte> Noise()
        {
            random.NextBytes(_noise);
            if (random.Next(2) == 0)
                _id.CopyTo(_noise, 1);
            return _noise.AsSpan(0, random.Next(3) == 0 ? random.Next(16) : random.Next(_noise.Length));
        }

        /// <summary>
        /// Writes over the start of _noise, so a sample may have at most 2000 bytes, and the result
        /// is valid until the next call of Noise or Forge. The id goes in after the random changes,
        /// or they could spoil it.
        /// </summary>
        ReadOnlySpan<byte> Forge(byte[] sample)
        {
            sample.CopyTo(_noise, 0);
            for (var changes = random.Next(4); changes > 0; changes--)
                _noise[random.Next(sample.Length)] = (byte)random.Next(256);
            // Use the attacker's own connection id; otherwise the server would reject the datagram at once.
            if (sample.Length > 2)
                _id.CopyTo(_noise, 1);
            return _noise.AsSpan(0, random.Next(4) == 0 ? random.Next(sample.Length + 1) : sample.Length);
        }
    }
}
