using System.Net;
using System.Net.Sockets;
using ApplicationSystems;
using ApplicationSystems.DataModels;
using Benchmarks.Servers;
using Game.Core.Shared;
using Game.Match;
using Tests.Servers;
using static ApplicationSystems.NetMasterNetworkMessageTypes;

namespace Benchmarks.Drills;

/// <summary>
/// Strangers from an address of their own cheat in a match, and then flood the master and a game server. Meanwhile ten honest players
/// fight, five of them over bad lines, and a school of five hundred behind one address logs in, buys and queues.
/// </summary>
sealed class Strangers : IDisposable
{
    const int School = 500;
    const int SpareGameServers = 3;
    const double AttackSeconds = 20;
    const double MaxAnswerSeconds = 1;
    const double MaxSilenceSeconds = 0.5;
    const double MaxMegabytes = 100;
    const double MaxLogMegabytesPerMinute = 1;

    readonly Site _site;
    readonly TcpDetour _detour;
    readonly TcpDetour _slowDetour;
    readonly List<LobbyPlayer> _honest;
    readonly Dictionary<Participant, double> _megabytes = [];
    HonestFight? _fight;

    Strangers(Site site)
    {
        _site = site;
        _detour = new(site.Config.port);
        _slowDetour = new(site.Config.port, answerBytesPerFrame: 1450);
        site.Frame += _detour.Tick;
        site.Frame += _slowDetour.Tick;
        var start = site.Now;
        _honest = site.GetExtras(School);
        site.Expect($"{School} players log in at once from one address", true, $"all were in the lobby after {site.Now - start:0.0} s");
    }

    public static void Run(Site site)
    {
        site.Open();
        using var strangers = new Strangers(site);
        strangers.Run();
    }

    public void Dispose()
    {
        _fight?.Dispose();
        _detour.Dispose();
        _slowDetour.Dispose();
    }

    void Run()
    {
        var cheats = LogIn(Site.PlayersOfMatch, _detour);
        if (Environment.GetEnvironmentVariable("SKIP") is null)
            Cheats.Run(_site, cheats, AskWhoTheyAre);
        _fight = new(_site, _honest.GetRange(0, Site.PlayersOfMatch).ConvertAll(player => player.Client));
        var servers = Enumerable.Range(0, SpareGameServers).Select(_ => _site.StartGameServer()).ToList();
        var stayAway = AtRate(0.1, () => cheats.ForEach(cheat => cheat.JoinQueue()));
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
        _site.Until(() => servers.Count(server => server.Process.HasExited) == taken, "the end of the match that nobody entered");
    }

    /// <summary>Repeated identifications, whose answers are large.</summary>
    void AskWhoTheyAre(GameInfo match, int account)
    {
        const double MaxMegabytesOut = 10;
        var strangers = Connect(match.port, 100);
        var before = StrangerSocket.BytesReceived;
        Attack(
            "100 connections that identify themselves 30 times a second",
            AtRate(30, () => strangers.ForEach(one => one.Identify(account)))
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
            AtRate(
                40,
                () =>
                {
                    turn++;
                    foreach (var account in accounts)
                        if (turn % 3 == 0)
                            account.SendCommand(WireNames.CmdClientBindLoginToId, tooLong);
                        else
                            account.SendCommand(turn % 3 == 1 ? WireNames.CmdClientChangeNickName : "CmdUnknown", new SharedArgsMessage());
                }
            )
        );
        accounts.ForEach(account => account.Dispose());
    }

    /// <summary>More links than the master admits in all. They only stay alive.</summary>
    void TakePlaces()
    {
        const int Links = 6050;
        const int LinksPerFrame = 50;
        var links = new List<Socket>();
        var ping = new byte[4];
        var stayAlive = AtRate(
            0.7,
            () =>
            {
                foreach (var link in links.Where(link => link.Connected))
                    link.Send(ping, SocketFlags.None, out _);
            }
        );
        Attack(
            $"{Links} links that never log in",
            () =>
            {
                for (var left = Math.Min(LinksPerFrame, Links - links.Count); left > 0; left--)
                {
                    var link = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
                    link.Bind(new IPEndPoint(StrangerSocket.Address, 0));
                    _ = link.ConnectAsync(IPAddress.Loopback, _site.Config.port);
                    links.Add(link);
                }
                stayAlive();
            }
        );
        links.ForEach(link => link.Dispose());
    }

    void ReadSlowly()
    {
        var accounts = LogIn(30, _slowDetour);
        Attack(
            "30 accounts that ask for much and read slowly",
            AtRate(400, () => accounts.ForEach(account => account.Send(GetContext, new MessageContext(ContextType.PlayerState))))
        );
        accounts.ForEach(account => account.Dispose());
    }

    void LeaveMessagesUnfinished()
    {
        var strangers = Connect(_fight!.Match.port, 50);
        Attack(
            "50 connections that leave messages of 4 MB unfinished",
            AtRate(60, () => strangers.ForEach(one => one.SendPieceOfMessage()))
        );
        Disconnect(strangers);
    }

    /// <summary>Goes on for a while, and expects the honest players to notice nothing and the servers to stay small.</summary>
    void Attack(string name, Action attack)
    {
        Participant[] servers = _fight is null ? [_site.Master] : [_site.Master, _fight.GameServer];
        foreach (var server in servers)
            _megabytes.TryAdd(server, server.Process.Megabytes);
        var logs = servers.Select(MeasureLogs).ToList();
        var lostBefore = _honest.Sum(player => player.LostLinks);
        _honest.ForEach(player => player.RoundTrips.Clear());
        _fight?.Watch();
        var slowest = 0.0;
        var start = _site.Now;
        _site.Frame += attack;
        while (_site.Now < start + AttackSeconds)
            slowest = Math.Max(slowest, RunErrands());
        _site.Frame -= attack;

        slowest = _honest.SelectMany(player => player.RoundTrips).Append(slowest).Max();
        var lost = _honest.Sum(player => player.LostLinks) - lostBefore;
        var silence = _fight?.LongestSilence ?? 0;
        _site.Expect(
            $"{name}: the honest players notice nothing",
            slowest < MaxAnswerSeconds && lost == 0 && silence < MaxSilenceSeconds,
            $"the slowest answer took {slowest:0.00} s, {lost} lost links, at most {silence:0.00} s between snapshots"
        );
        foreach (var (server, log) in servers.Zip(logs))
        {
            var growth = server.Process.Megabytes - _megabytes[server];
            var perMinute = (MeasureLogs(server) - log) * 60 / (_site.Now - start);
            _site.Expect(
                $"the {server.Name} stays small",
                growth < MaxMegabytes && perMinute < MaxLogMegabytesPerMinute,
                $"{growth:+0;-0} MB of memory, {perMinute:0.00} MB of log a minute"
            );
        }
    }

    /// <summary>A newcomer logs in, opens a chest, joins the queue and leaves it. Returns the seconds of the slowest answer.</summary>
    double RunErrands()
    {
        var newcomer = _site.AddExtra(_site.Config.port);
        _honest.Add(newcomer);
        var client = newcomer.Client;
        _site.Until(() => newcomer.IsInLobby, "a newcomer's login");
        client.SendCommand(WireNames.CmdClientShopExchange, new SharedArgsSimpleString("Shop_Supply_Buy"));
        client.SendCommand(WireNames.CmdClientOpenBoxIntent, new SharedArgsSimpleString(DefinitionConst.boxTier1));
        var opening = _site.Until(
            () => client.TakeAll<BatchCommandArgs>(ExecuteCommand).Exists(request => request.CommandName == WireNames.CmdClientOpenBox),
            "the content of a chest"
        );
        client.JoinQueue();
        var joining = _site.Until(() => client.Has(LadderJoinRequest), "a place in the queue");
        client.Send(LadderLeaveRequest, new MessageLadder());
        var leaving = _site.Until(() => client.Has(LadderLeaveRequest), "the way out of the queue");
        return Math.Max(opening, Math.Max(joining, leaving));
    }

    double MeasureLogs(Participant server) =>
        Directory.GetFiles(_site.PathOf($"{server.Name}/logs")).Sum(file => new FileInfo(file).Length) / 1e6;

    List<ScriptedClient> LogIn(int count, TcpDetour detour)
    {
        var accounts = Enumerable.Range(0, count).Select(_ => _site.AddExtra(detour.Port)).ToList();
        _site.Until(() => accounts.TrueForAll(account => account.IsInLobby), "the strangers to log in");
        return accounts.ConvertAll(account => account.Client);
    }

    List<UdpStranger> Connect(int port, int count)
    {
        var strangers = Enumerable.Range(0, count).Select(_ => new UdpStranger(_site, port) { AcknowledgesNothing = true }).ToList();
        strangers.ForEach(one => _site.Frame += one.Tick);
        _site.Until(() => strangers.TrueForAll(one => one.IsConnected), "the strangers to connect");
        return strangers;
    }

    void Disconnect(List<UdpStranger> strangers)
    {
        strangers.ForEach(one => _site.Frame -= one.Tick);
        strangers.ForEach(one => one.Dispose());
    }

    Action AtRate(double perSecond, Action act)
    {
        var next = _site.Now;
        return () =>
        {
            for (; next < _site.Now; next += 1 / perSecond)
                act();
        };
    }
}
