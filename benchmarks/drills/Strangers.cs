using System.Net;
using System.Net.Sockets;
using ApplicationSystems;
using ApplicationSystems.DataModels;
using Benchmarks.Servers;
using Game.Core.Shared;
using NotEngineApplication.Network;
using static ApplicationSystems.NetMasterNetworkMessageTypes;

namespace Benchmarks.Drills;

/// <summary>
/// A school of five hundred logs in behind one address. Then strangers from an address of their own cheat in a match, and flood the master
/// and a game server. Meanwhile ten honest players fight, five of them over bad lines, and log in, buy and queue.
/// </summary>
sealed class Strangers : IDisposable
{
    const int School = 500;
    const int SpareGameServers = 3;
    const double AttackSeconds = 20;
    const double SecondsBetweenNewcomers = 2;
    const double MaxAnswerSeconds = 1;
    const double MaxLoginSeconds = 2;
    const double MaxEntrySeconds = 1;
    const double MaxSilenceSeconds = 0.5;
    const double MaxMegabytes = 100;
    const double MaxLogMegabytesPerMinute = 1;

    readonly Site _site;
    readonly TcpDetour _detour;
    readonly TcpDetour _slowDetour;
    readonly List<LobbyPlayer> _honest;
    readonly LobbyPlayer _intruder;
    readonly HonestFight _fight;
    readonly Dictionary<Participant, double> _megabytes;
    double _slowestLogin;
    double _slowestEntry;

    Strangers(Site site)
    {
        _site = site;
        _detour = new(site.Config.port);
        _slowDetour = new(site.Config.port, answerBytesPerFrame: 1450);
        site.Frame += _detour.Tick;
        site.Frame += _slowDetour.Tick;
        var start = site.Now;
        var school = site.GetExtras(School);
        site.Expect($"{School} players log in at once from one address", true, $"all were in the lobby after {site.Now - start:0.0} s");
        school[HonestFight.Players..].ForEach(player => player.Leave());
        _honest = school[..HonestFight.Players];
        _intruder = LogIn(1, _detour)[0];
        _fight = new(site, _honest.ConvertAll(player => player.Client), _intruder.Client);
        _megabytes = new[] { site.Master, _fight.GameServer }.ToDictionary(server => server, server => server.Process.Megabytes);
    }

    public static void Run(Site site)
    {
        // The fight outlasts the drill, and offers end soon.
        site.ChangeDefinitions("SceneGame_level_*.json", "\"matchTimeSeconds\": 300", "\"matchTimeSeconds\": 2000");
        site.ChangeDefinitions("SceneGame_level_*.json", "\"teamHealthPoints\": 40", "\"teamHealthPoints\": 400");
        site.ChangeDefinitions("shop.json", "\"giftItems\"", "\"updateTimeSec\": 15, \"giftItems\"");
        site.Open();
        using var strangers = new Strangers(site);
        strangers.Run();
    }

    public void Dispose()
    {
        _fight.Dispose();
        _detour.Dispose();
        _slowDetour.Dispose();
    }

    void Run()
    {
        var cheats = LogIn(Site.PlayersOfMatch, _detour).ConvertAll(cheat => cheat.Client);
        Observe("ten cheats in a match of their own", () => Cheats.Run(_site, cheats));
        AskWhoTheyAre();
        var servers = Enumerable.Range(0, SpareGameServers).Select(_ => _site.StartGameServer()).ToList();
        var stayAway = _site.AtRate(0.1, () => cheats.ForEach(cheat => cheat.JoinQueue()));
        _site.Frame += stayAway;
        SendRefusedCommands();
        _site.Frame -= stayAway;
        var taken = servers.Count(server => server.Count("Start init game") > 0);
        _site.Expect(
            "ten players who queue again and again and never come take one game server",
            taken == 1,
            $"{taken} of {servers.Count}"
        );
        TakePlaces();
        ReadSlowly();
        LeaveMessagesUnfinished();
        SendEmptyDatagrams();
        TakePlacesInMatch();
        // The last, because afterwards the strangers' address gets no new accounts for a while.
        FillLoginQueue();
        _site.Until(() => servers.Count(server => server.Process.HasExited) == taken, "the end of the match that nobody entered");
    }

    /// <summary>Repeated identifications, whose answers are large.</summary>
    void AskWhoTheyAre()
    {
        const double MaxMegabytesOut = 10;
        var strangers = Connect(100);
        var before = StrangerSocket.BytesReceived;
        Attack(
            "100 connections that identify themselves 30 times a second",
            _site.AtRate(30, () => strangers.ForEach(one => one.Identify(_intruder.Client.AccountId)))
        );
        var received = (StrangerSocket.BytesReceived - before) / 1e6;
        _site.Expect("the game server answers few of them", received < MaxMegabytesOut, $"{received:0.0} MB");
        Disconnect(strangers);
    }

    void SendRefusedCommands()
    {
        var accounts = LogIn(100, _detour);
        var tooLong = new SharedArgsAccount($"googleplay={new string('x', 73)}", "");
        var turn = 0;
        Attack(
            "100 accounts that send 40 refused commands a second",
            _site.AtRate(
                40,
                () =>
                {
                    turn++;
                    foreach (var account in accounts)
                        if (turn % 3 == 0)
                            account.Client.SendCommand(WireNames.CmdClientBindLoginToId, tooLong);
                        else
                            account.Client.SendCommand(
                                turn % 3 == 1 ? WireNames.CmdClientChangeNickName : "CmdUnknown",
                                new SharedArgsMessage()
                            );
                }
            )
        );
        accounts.ForEach(account => account.Leave());
    }

    /// <summary>More links than the master admits in all, from a few addresses. They only stay alive.</summary>
    void TakePlaces()
    {
        const int Links = 6900;
        const int LinksPerAddress = 1000;
        const int LinksPerFrame = 50;
        List<Socket> links = [];
        var stayAlive = _site.AtRate(0.7, () => StayAlive(links));
        _site.Frame += stayAlive;
        var opened = 0;
        Attack(
            $"{Links} links that never log in",
            () =>
            {
                for (var left = Math.Min(LinksPerFrame, Links - opened); left > 0; left--, opened++)
                    links.Add(OpenLink(new([127, 0, 0, (byte)(2 + opened / LinksPerAddress)])));
            }
        );
        // Until then nobody else gets a link from the strangers' address.
        _site.Until(() => links.Count == 0, "the master to close the links that never log in");
        _site.Frame -= stayAlive;
    }

    Socket OpenLink(IPAddress from)
    {
        var link = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { Blocking = false };
        link.Bind(new IPEndPoint(from, 0));
        _ = link.ConnectAsync(IPAddress.Loopback, _site.Config.port);
        return link;
    }

    /// <summary>Drops those that the master has closed.</summary>
    static void StayAlive(List<Socket> links)
    {
        var ping = new byte[4];
        var answers = new byte[1000];
        links.RemoveAll(link =>
        {
            link.Send(ping, SocketFlags.None, out _);
            if (link.Receive(answers, SocketFlags.None, out var error) > 0 || error is SocketError.WouldBlock or SocketError.NotConnected)
                return false;
            link.Dispose();
            return true;
        });
    }

    void ReadSlowly()
    {
        var accounts = LogIn(30, _slowDetour);
        Attack(
            "30 accounts that ask for much and read slowly",
            _site.AtRate(
                400,
                () => accounts.ForEach(account => account.Client.Send(GetContext, new MessageContext(ContextType.PlayerState)))
            )
        );
        accounts.ForEach(account => account.Leave());
    }

    void LeaveMessagesUnfinished()
    {
        var strangers = Connect(50);
        Attack(
            "50 connections that leave messages of 4 MB unfinished",
            _site.AtRate(60, () => strangers.ForEach(one => one.SendPieceOfMessage()))
        );
        Disconnect(strangers);
    }

    /// <summary>More than the game server reads in a step, unless its socket has room for them.</summary>
    void SendEmptyDatagrams()
    {
        const int DatagramsPerFrame = 450;
        const double MaxShareLost = 0.01;
        var socket = new StrangerSocket();
        socket.Connect(new(IPAddress.Loopback, _fight.Match.port));
        var sent = 0;
        var lostBefore = CountLostDatagrams(_fight.Match.port);
        Attack(
            "27,000 empty datagrams a second",
            () =>
            {
                for (var left = DatagramsPerFrame; left > 0; left--, sent++)
                    socket.Send([]);
            }
        );
        var lost = CountLostDatagrams(_fight.Match.port) - lostBefore;
        socket.Close();
        _site.Expect(
            "the game server's socket has room for them, if net.core.rmem_max allows it, and for the players' datagrams",
            lost < sent * MaxShareLost,
            $"{lost} were lost while {sent} empty ones came"
        );
    }

    /// <summary>One machine asks for a connection from each of its ports, and confirms every other one.</summary>
    void TakePlacesInMatch()
    {
        const int Ports = 6000;
        const int PortsPerFrame = 500;
        byte[] request = [NetworkMessageTypes.ConnectRequest];
        var datagram = new byte[1500];
        var ports = Enumerable.Range(0, Ports).Select(_ => OpenPort()).ToList();
        var turn = 0;
        Attack(
            $"30,000 requests a second for a connection to the game server, from {Ports} ports of one machine",
            () =>
            {
                for (var left = PortsPerFrame; left > 0; left--)
                    Ask(turn++ % Ports);
            }
        );
        ports.ForEach(port => port.Dispose());

        Socket OpenPort()
        {
            var port = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { Blocking = false };
            port.Bind(new IPEndPoint(StrangerSocket.Address, 0));
            port.Connect(IPAddress.Loopback, _fight.Match.port);
            return port;
        }

        void Ask(int number)
        {
            var port = ports[number];
            var length = port.Receive(datagram, SocketFlags.None, out _);
            if (length > 0 && datagram[0] == NetworkMessageTypes.ConnectIDCreated && number % 2 == 0)
            {
                datagram[0] = NetworkMessageTypes.ConnectIDReceived;
                port.Send(datagram, 0, length, SocketFlags.None, out _);
            }
            else
            {
                port.Send(request, SocketFlags.None, out _);
            }
        }
    }

    /// <summary>The datagrams that the system has dropped because the socket's buffer was full.</summary>
    static long CountLostDatagrams(int port) =>
        File.ReadLines("/proc/net/udp")
            .Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            .Where(fields => fields[1].EndsWith($":{port:X4}"))
            .Sum(fields => long.Parse(fields[^1]));

    /// <summary>
    /// Almost as many links as an address may have, with a new account each time. Creating one holds up the master most, until the address
    /// has reached its limit.
    /// </summary>
    void FillLoginQueue()
    {
        const int Links = 980;
        List<Socket> links = [];
        var turn = 0;
        Attack(
            $"{Links} links that register and log in every second",
            _site.AtRate(
                Links,
                () =>
                {
                    if (links.Count < Links)
                        links.Add(OpenLink(StrangerSocket.Address));
                    else
                        links[turn++ % Links].Send(WriteLogin($"stranger {turn}"), SocketFlags.None, out _);
                }
            )
        );
        links.ForEach(link => link.Dispose());

        static byte[] WriteLogin(string login) =>
            [
                .. TcpStranger.Frame(AuthRegisterMsg, Noise.Serialize(new MessageRegisterAccount { login = login, password = login })),
                .. TcpStranger.Frame(AuthLoginMsg, Noise.Serialize(new MessageAuthentication { login = login, md5Pwd = login })),
            ];
    }

    /// <summary>Goes on for a while, with newcomers among the honest players.</summary>
    void Attack(string name, Action attack) =>
        Observe(
            name,
            () =>
            {
                _site.Frame += attack;
                for (var end = _site.Now + AttackSeconds; _site.Now < end; _site.Wait(SecondsBetweenNewcomers))
                    RunErrands();
                _site.Frame -= attack;
            }
        );

    /// <summary>Expects the honest players to notice nothing, and the servers to stay small.</summary>
    void Observe(string name, Action attack)
    {
        var logs = _megabytes.Keys.ToDictionary(server => server, MeasureLogs);
        var largest = new Dictionary<Participant, double>();
        var watchMemory = _site.AtRate(
            2,
            () =>
            {
                foreach (var server in _megabytes.Keys)
                    largest[server] = Math.Max(largest.GetValueOrDefault(server), server.Process.Megabytes);
            }
        );
        var lostBefore = _honest.Sum(player => player.LostLinks);
        _honest.ForEach(player => player.RoundTrips.Clear());
        _slowestLogin = 0;
        _slowestEntry = 0;
        _fight.Watch();
        var start = _site.Now;
        _site.Frame += watchMemory;
        attack();
        _site.Frame -= watchMemory;

        var slowest = _honest.SelectMany(player => player.RoundTrips).Max();
        var lost = _honest.Sum(player => player.LostLinks) - lostBefore;
        _site.Expect(
            $"{name}: the honest players notice nothing",
            slowest < MaxAnswerSeconds
                && _slowestLogin < MaxLoginSeconds
                && _slowestEntry < MaxEntrySeconds
                && lost == 0
                && _fight.LongestSilence < MaxSilenceSeconds,
            $"the slowest answer took {slowest:0.00} s, a newcomer's login {_slowestLogin:0.00} s and his connection to the game server {_slowestEntry:0.00} s, {lost} lost links, at most {_fight.LongestSilence:0.00} s between snapshots"
        );
        var seconds = _site.Now - start;
        // The servers limit what an address causes in each minute, and an attack can begin at the end of one.
        var maxLogMegabytes = MaxLogMegabytesPerMinute * (1 + Math.Ceiling(seconds / 60));
        foreach (var (server, megabytes) in _megabytes)
        {
            var growth = largest[server] - megabytes;
            var written = MeasureLogs(server) - logs[server];
            _site.Expect(
                $"the {server.Name} stays small",
                growth < MaxMegabytes && written < maxLogMegabytes,
                $"{(int)growth:+0;-0;0} MB of memory, {written:0.00} MB of log in {seconds:0} s"
            );
        }
    }

    /// <summary>A newcomer connects to the game server. Another one logs in, opens a chest, joins the queue and leaves.</summary>
    void RunErrands()
    {
        var start = _site.Now;
        Disconnect(Connect(1));
        _slowestEntry = Math.Max(_slowestEntry, _site.Now - start);
        var newcomer = _site.AddExtra(_site.Config.port);
        _honest.Add(newcomer);
        var client = newcomer.Client;
        _slowestLogin = Math.Max(_slowestLogin, _site.Until(() => newcomer.IsInLobby, "a newcomer's login"));
        client.SendCommand(WireNames.CmdClientShopExchange, new SharedArgsSimpleString("Shop_Supply_Buy"));
        client.SendCommand(WireNames.CmdClientOpenBoxIntent, new SharedArgsSimpleString(DefinitionConst.boxTier1));
        Await(
            () => client.TakeAll<BatchCommandArgs>(ExecuteCommand).Exists(request => request.CommandName == WireNames.CmdClientOpenBox),
            "the content of a chest"
        );
        client.JoinQueue();
        Await(() => client.Has(LadderJoinRequest), "a place in the queue");
        client.Send(LadderLeaveRequest, new MessageLadder());
        Await(() => client.Has(LadderLeaveRequest), "the way out of the queue");
        newcomer.Leave();

        void Await(Func<bool> isAnswered, string what) => newcomer.RoundTrips.Add(_site.Until(isAnswered, what));
    }

    double MeasureLogs(Participant server) =>
        Directory.GetFiles(_site.PathOf($"{server.Name}/logs")).Sum(file => new FileInfo(file).Length) / 1e6;

    List<LobbyPlayer> LogIn(int count, TcpDetour detour)
    {
        var accounts = Enumerable.Range(0, count).Select(_ => _site.AddExtra(detour.Port)).ToList();
        _site.Until(() => accounts.TrueForAll(account => account.IsInLobby), "the strangers to log in");
        return accounts;
    }

    List<UdpStranger> Connect(int count)
    {
        var strangers = Enumerable
            .Range(0, count)
            .Select(_ => new UdpStranger(_site, _fight.Match.port) { AcknowledgesNothing = true })
            .ToList();
        strangers.ForEach(one => _site.Frame += one.Tick);
        _site.Until(() => strangers.TrueForAll(one => one.IsConnected), "the strangers to connect");
        return strangers;
    }

    void Disconnect(List<UdpStranger> strangers)
    {
        strangers.ForEach(one => _site.Frame -= one.Tick);
        strangers.ForEach(one => one.Dispose());
    }
}
