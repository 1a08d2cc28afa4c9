using System.Net;
using System.Net.Sockets;
using Core.Logging;
using NotEngineApplication.Network.UDP;

namespace Benchmarks.Drills;

/// <summary>Strangers send random and mutated packets to the balancer, the master, a game server and a client for one whole match.</summary>
sealed class HostilePackets(Site site)
{
    const int CopiesOfProbe = 20;

    /// <summary>The log records that may come from a probe's connection and from the match that is running.</summary>
    const int OtherRecordsOfProbe = 10;
    const int RoundsPerFrame = 4;

    /// <summary>
    /// Memory is compared from then on. Before, the runtime still compiles the code that handles the packets, which takes some megabytes in
    /// every server.
    /// </summary>
    const double WarmUpSeconds = 120;
    const double LongestMatchSeconds = 420;

    public static void Run(Site site) => new HostilePackets(site).Run();

    void Run()
    {
        site.HasBattleConsole = false;
        // Otherwise a strong team can win before the memory is measured. So the match ends with its timer.
        site.ChangeDefinitions("SceneGame_level_*.json", "\"teamHealthPoints\": 40", "\"teamHealthPoints\": 400");
        var balancer = site.Open();
        var player = site.EnterLobby("player");
        var gameServer = site.StartMatch(player);
        Participant[] servers = [balancer, site.Master, gameServer];
        Array.ForEach(servers, server => server.MayComplain = true);
        var match = player.Status.Match!;
        site.Order(player, "watch");
        var recoveries = player.Status.Recoveries;
        using var atBalancer = new TcpStranger(site.BalancerPort);
        using var atMaster = new TcpStranger(site.Config.port);
        using var atGameServer = new UdpStranger(site, match.ServerPort);
        using var unconnected = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        var frames = EngineCore.CoroutineSystem.EngineComponentTimeProvider.Of(site.World);
        frames.OnUpdate += atGameServer.Tick;

        ProbeTcp(balancer, atBalancer);
        ProbeTcp(site.Master, atMaster);
        Probe(
            gameServer,
            UdpStranger.Messages,
            () => site.Until(() => atGameServer.IsConnected, "the stranger's connection"),
            (id, body) => atGameServer.SendMessage(id, body, Channels.Unreliable)
        );

        atGameServer.DamagesDatagrams = true;
        var recordsBefore = servers.ToDictionary(server => server, CountRecords);
        var datagrams = 0;
        var flood = () =>
        {
            for (var round = 0; round < RoundsPerFrame; round++)
            {
                atBalancer.SendNoise();
                atMaster.SendNoise();
                atGameServer.SendNoise();
                foreach (var port in (int[])[match.ServerPort, match.OwnPort])
                    unconnected.SendTo(Noise.Bytes(datagrams % 2 == 0 ? 8 : 1500), new IPEndPoint(IPAddress.Loopback, port));
                datagrams++;
            }
        };
        frames.OnUpdate += flood;
        site.Wait(WarmUpSeconds);
        var megabytes = servers.ToDictionary(server => server, server => server.Process.Megabytes);
        var seconds = site.Until(
            () => player.Status is { Dialog: not null } or { Match.IsCompleted: true } || servers.Any(server => server.Process.HasExited),
            "the end of the match",
            LongestMatchSeconds
        );
        frames.OnUpdate -= flood;
        frames.OnUpdate -= atGameServer.Tick;

        var ended = string.Join(", ", servers.Where(server => server.Process.HasExited).Select(server => server.Name));
        site.Expect(
            "no role ends early",
            ended.Length == 0,
            ended.Length == 0 ? $"all ran through {WarmUpSeconds + seconds:0} s of noise" : $"{ended} ended"
        );
        var seen = player.Status;
        site.Expect(
            "the match is undisturbed",
            seen is { Dialog: null, Match: { IsCompleted: true, LongestSilence: < 1 } }
                && seen.Recoveries == recoveries
                && gameServer.Count("Complete indentificate") == 1,
            $"at most {seen.Match?.LongestSilence:0.00} s between snapshots, {gameServer.Count("Complete indentificate")} identification, {seen.Recoveries - recoveries} lost links to the master"
        );
        int[] packets =
        [
            atBalancer.Sent + 2 * atBalancer.Connections,
            atMaster.Sent + 2 * atMaster.Connections,
            atGameServer.Sent + datagrams,
        ];
        foreach (var (server, sent) in servers.Zip(packets))
        {
            var last = server.Process.Megabytes;
            site.Expect(
                $"the {server.Name}'s memory grows by at most 10 % after the first two minutes",
                last <= megabytes[server] * 1.1,
                $"{megabytes[server]:0} MB, then {last:0} MB"
            );
            var records = CountRecords(server) - recordsBefore[server];
            site.Expect($"the {server.Name} writes no more records than it gets packets", records <= sent, $"{records} for {sent}");
        }
        site.WaitForLobby(player);
        site.Expect(
            "the player gets the match's reward and nothing else",
            player.Status is { Rewards: 1, Nick: not "hacked" },
            $"{player.Status.Rewards} reward, named \"{player.Status.Nick}\""
        );
    }

    void ProbeTcp(Participant server, TcpStranger stranger) =>
        Probe(server, TcpStranger.Messages, stranger.Dispose, (code, body) => stranger.Send(TcpStranger.Frame(code, body)));

    /// <summary>Sends each kind of message by itself, because the noise's average would hide one that costs several records.</summary>
    void Probe<TCode>(Participant server, (TCode Code, byte[] Body)[] messages, Action prepare, Action<TCode, byte[]> send)
    {
        List<string> costly = [];
        foreach (var (code, body) in messages)
        {
            var records = CountRecordsOf(code, body);
            if (records > CopiesOfProbe + OtherRecordsOfProbe)
            {
                // A busy server may have written the records of the kind before only now.
                site.Wait(2);
                records = CountRecordsOf(code, body);
            }
            if (records > CopiesOfProbe + OtherRecordsOfProbe)
                costly.Add($"{records} records for {CopiesOfProbe} of message {code}");
        }
        site.Expect(
            $"no kind of message costs the {server.Name} more than one record",
            costly.Count == 0,
            costly.Count == 0 ? $"none of {messages.Length} did" : string.Join("; ", costly)
        );

        int CountRecordsOf(TCode code, byte[] body)
        {
            prepare();
            var before = CountRecords(server);
            for (var copy = 0; copy < CopiesOfProbe; copy++)
                send(code, body);
            site.Wait(0.5);
            return CountRecords(server) - before;
        }
    }

    int CountRecords(Participant server) =>
        Directory.GetFiles(site.PathOf($"{server.Name}/logs")).Sum(file => LogRecord.HeaderExpression.Count(File.ReadAllText(file)));
}
