/*
 * Sends the master messages that a player should not get away with and checks that other sessions,
 * stored data and the log stay as they were. Each test has its own rig and talks to a real master
 * through scripted clients, some logged in and some only connected. The messages are forged,
 * damaged, too long, too many or made to look like log records. What the master did is then read
 * from its state, from the messages that the clients have not read yet, and from its log.
 */
using App.Network;
using Core.Logging;
using MasterServer;
using Tests.Net;
using static ApplicationSystems.NetMasterNetworkMessageTypes;

namespace Tests.Servers;

[Collection(ServerTestCollection.Name)]
public class HostileMessageTests
{
    /// <summary>
    /// For each message the first round cuts the body short and the other three overwrite one byte.
    /// </summary>
    const int MutationsOfEach = 4;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NoMessageChangesAnotherPlayersDataOrDisturbsAnotherSession(bool isLoggedIn)
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        var victim = rig.LogIn("victim");
        // The victim may reset his own state, so a command that is wrongly taken for his would
        // leave a visible change.
        rig.Configure(
            "master",
            ConfigModeratorRules.FileName,
            new ConfigModeratorRules { moderators = [new() { accId = victim.AccountId, commands = [WireNames.CmdModeratorResetMyState] }] }
        );
        // A place in the queue is one more thing that a forged message could take from him.
        victim.JoinQueue();
        rig.Await<MessageLadder>(victim, LadderJoinRequest);
        // The process number equals the victim's account number, so a mix-up of the two kinds of
        // number would show.
        var gameServer = rig.AddScriptedGameServer(pid: victim.AccountId);
        // Empties what has already arrived, because the check at the end expects no unread message
        // at all.
        gameServer.TakeAll<BatchCommandArgs>(ExecuteCommand);
        var states = rig.Get<ManagerMasterPlayerStates>();
        var before = SharedJson.Write(states.GetModelPlayerState(victim.AccountId));
        ScriptedClient Enter() => isLoggedIn ? rig.LogIn("attacker") : rig.Connect();

        // The fixed seed repeats the same order and the same damage, so a failure can be
        // reproduced.
        var random = new Random(1);
        var attacker = Enter();
        // Each message is sent with the key of the victim, of the game server and of the attacker
        // himself. The order is shuffled, as one message may prepare the ground for another.
        foreach (var key in (string[])[victim.SessionKey, gameServer.SessionKey, attacker.SessionKey])
        foreach (var (code, message) in MasterAttacks.All(key, victim.AccountId).OrderBy(_ => random.Next()))
            attacker.Link.Send(code, message);
        rig.Flush(attacker);
        rig.Run(1);
        // Only a game server may get these answers.
        short[] forbidden = [PeerGetPlayerRating, PeerGetPlayerInfo, PeerGetBotInfo];
        Assert.Empty(attacker.UnreadCodes.Intersect(forbidden));
        Assert.Equal(isLoggedIn ? 1 : 0, attacker.Count(PlayerStateGetBySessionMsg));
        // An empty ModelValue is a refusal. Someone who has logged in gets just his own context,
        // and someone who has not gets none.
        Assert.Equal(isLoggedIn ? 1 : 0, attacker.TakeAll<MessageContext>(GetContext).Count(answer => answer.ModelValue != ""));
        Assert.Empty(rig.Errors);

        foreach (var (code, message) in MasterAttacks.All(victim.SessionKey, victim.AccountId))
        {
            var writer = new SNetworkWriter();
            writer.Write(message);
            for (var mutation = 0; mutation < MutationsOfEach; mutation++)
            {
                var body = writer.ToArray();
                // Next never returns its upper limit, so a cut body lacks at least one byte and
                // may be empty. Overwriting keeps the length, and needs a body of at least one
                // byte.
                if (mutation == 0)
                    body = body[..random.Next(body.Length)];
                else
                    body[random.Next(body.Length)] = (byte)random.Next(256);
                attacker.Link.Send(code, new RawMessage(body));
                // Old answers about the version are dropped first. The next one then proves that
                // the master has got past the damaged message, which came before the question on
                // the same link.
                attacker.TakeAll<GetVersionMessage>(GameVersionGet);
                attacker.Link.Send(GameVersionGet, new GetVersionMessage());
                rig.Until(() => attacker.Has(GameVersionGet) || rig.Errors.Count > 0);
                if (rig.Errors.Count == 0)
                    continue;
                // An unreadable message is one error and costs its sender the link.
                Assert.IsType<HandleException>(Assert.Single(rig.Errors));
                rig.Errors.Clear();
                attacker.Dispose();
                // The old link is gone, so the remaining messages need a new attacker of the same
                // kind.
                attacker = Enter();
            }
        }
        rig.Run(1);

        Assert.Equal(before, SharedJson.Write(states.GetModelPlayerState(victim.AccountId)));
        Assert.Equal(500, rig.Query(rig.Get<ManagerAsyncDatabase>().GetRatingTask(victim.AccountId)).pvpRating);
        // Neither the victim nor the game server may have received anything because of the attack.
        Assert.Empty(victim.UnreadCodes.Concat(gameServer.UnreadCodes));
        var model = rig.Get<ModelMasterServer>();
        Assert.Contains(model.LadderQueue, queued => queued.AccId == victim.AccountId);
        Assert.True(Assert.Single(model.Peers).IsFreePeer);
        Assert.Equal(ExecutionResult.Done, rig.Execute(victim, WireNames.CmdClientEnterLobby, new()));
        // Logging in once more shows that the name and the password still belong together.
        rig.LogIn("victim");
    }

    [Fact]
    public void RefusedCommandsOfOneLinkMakeOneRecordInFiveSeconds()
    {
        const int Rounds = 100;
        using var rig = new ServerRig();
        rig.StartMaster();
        var flood = rig.LogIn();
        // Records of the login have to be written before the length is taken, or they would count
        // as complaints.
        rig.Run(1);
        var lengthBefore = rig.ReadLog().Length;

        for (var round = 0; round < Rounds; round++)
        {
            flood.SendCommand(WireNames.CmdClientBindLoginToId, new SharedArgsAccount($"Pc={new string('x', 70)}", ""));
            flood.SendCommand(WireNames.CmdClientChangeNickName, new SharedArgsMessage());
            flood.SendCommand($"Unknown{new string('x', 5000)}", new SharedArgsMessage());
        }
        rig.RunUntil(() => flood.Count(ExecuteCommandConfirm) == 3 * Rounds);
        // Longer than the five seconds, so that the record which sums up the rest is written too.
        rig.Run(5.5);

        var complaints = rig.ReadLog()[lengthBefore..]
            .Split('\n')
            .Where(line => line.Contains("[Warning]") || line.Contains("[Exception]"))
            .ToList();
        Assert.Equal(2, complaints.Count);
        // Of the 300 refusals the first has its own record, and the second record counts the other
        // 299.
        Assert.Contains($"{3 * Rounds - 1} more", complaints[1]);
    }

    [Fact]
    public void ATextThatAClientChoosesNeverLooksLikeARecordOfTheMaster()
    {
        // Holds both kinds of line break and an escape character. Each of its last two lines would
        // pass for a record if it were logged as it is.
        const string Forged =
            "x\r\n[2026.12.27 00:00:00] [LoggerDatabase] [Error] \u001b[2JThe database is lost.\n[Error] The database is lost.";
        using var rig = new ServerRig();
        rig.StartMaster();
        StringWriter console = new();
        EngineLogHandler consoleLog = new(new(console, console));
        // The log manager is shared by the whole process, so the handler has to be removed again
        // before its writer goes out of use.
        LogManager.Instance.RegisterLogHandler(consoleLog);
        rig.Connect().Send(LadderJoinRequest, new MessageLadder { settings = Forged });
        rig.LogIn().SendCommand(Forged, new SharedArgsMessage());
        rig.LogIn().SendCommand(WireNames.CmdClientChangeNickName, new SharedArgsSimpleString(Forged));
        rig.LogIn().SendCommand(WireNames.CmdClientShopExchange, new SharedArgsSimpleString(Forged));
        rig.Run(1);
        LogManager.Instance.UnregisterLogHandler(consoleLog);

        foreach (var log in (string[])[rig.ReadLog(), console.ToString()])
        {
            Assert.DoesNotContain('\u001b', log);
            var lines = log.Split('\n').Where(line => line.Contains("The database is lost.")).ToList();
            // Four messages with two forged lines each make 8. Without this limit the test would
            // also pass if nothing had been logged.
            Assert.True(lines.Count >= 8, $"Only {lines.Count} of the lines were logged.");
            Assert.All(lines, line => Assert.StartsWith("| [", line));
        }
    }

    [Fact]
    public void ALoginThatIsFarTooLongDoesNotWaitInTheQueue()
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        var text = new string('x', 3000);
        var clients = new[] { rig.Connect(), rig.Connect(), rig.Connect() };
        // The long text comes once as login, once as session key and once in a registration, since
        // each of them could wait in the queue.
        clients[0].LogIn(text);
        clients[1].LogIn("login", sessionKey: text);
        clients[2].Register(text);
        rig.RunUntil(() => clients.All(client => !client.Link.IsConnected), limitSeconds: 10);
    }

    [Fact]
    public void OnlyWhoHasLoggedInRegisteredOrGotTheHostListMayStay()
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        var balancer = rig.StartBalancer();
        // Its session moves to served[3] below, which logs in with the same key. This link then
        // counts as one that has not logged in.
        var left = rig.LogIn("moved");
        var idle = new[] { rig.Connect(), rig.Connect(balancer), left };
        // Creating an account is not enough to stay, so this client is among those who must go.
        idle[0].Register("registered");
        var served = new[] { rig.LogIn(), rig.AddScriptedGameServer(), rig.Connect(balancer), rig.Connect() };
        served[2].Send(GrandMasterGetConfig, new EmptyMessage());
        served[3].LogIn("moved", left.SessionKey);

        // Checked at 59 s and at 64 s, which places the limit between the two.
        rig.Run(59);
        Assert.All(idle, client => Assert.True(client.Link.IsConnected));
        rig.Run(5);

        Assert.All(idle, client => Assert.False(client.Link.IsConnected));
        Assert.All(served, client => Assert.True(client.Link.IsConnected));
    }
}
