/*
 * Plays one whole game with real server parts: a balancer, a master, two game servers and two
 * scripted clients. The clients log in, queue and fight beside bots until rewards are sent out,
 * then the master is started again and the stored results are compared with those of the battle.
 * At the end the collected log is searched for secrets. The steps build on one another, so a wait
 * that never ends points to the step before it.
 */
using Core.Serialization;
using MasterServer;
using static ApplicationSystems.NetMasterNetworkMessageTypes;

namespace Tests.Servers;

[Collection(ServerTestCollection.Name)]
public class WholeGameTests
{
    const string Ticket = "tiket_box_tier_1";

    [Theory]
    [InlineData(DatabaseKind.Sqlite)]
    [InlineData(DatabaseKind.Postgres)]
    public void PlayersRegisterQueueFightBotsAndKeepTheirRewardAfterARestart(DatabaseKind database)
    {
        using var rig = new ServerRig(database);
        rig.StartMaster();
        // The balancer has to name this master as its single host, because that is how a client
        // would find it.
        var hosts = rig.Ask<MessageBytes>(rig.Connect(rig.StartBalancer()), GrandMasterGetConfig, new MessageBytes());
        var serializer = rig.Get<ISerializer>();
        Assert.Equal(rig.Config.port, serializer.Deserialize<ConfigHosts>(hosts.value)!.hosts.Single().port);
        var gameServer = rig.StartGameServer();
        rig.Until(() => rig.Get<ModelMasterServer>().Peers is [{ IsFreePeer: true }]);
        // Started only after the first has reported itself free. It plays no match and is there to
        // show what a new master does with a game server it does not know.
        var spare = rig.StartGameServer();

        // The first takes his reward at once; the second has not confirmed his when the master stops.
        ScriptedClient[] players = [rig.LogIn(), rig.LogIn()];
        players[1].EchoesRequests = false;
        var ticketsBefore = CountTickets(rig, players[0]);
        foreach (var player in players)
            player.JoinQueue();
        rig.RunUntil(() => players.All(player => player.Has(LadderConnectToGameMessage)));
        var match = serializer.Deserialize<GameInfo>(players[0].Take<MessageBytes>(LadderConnectToGameMessage).value)!;
        var definitions = gameServer.Get<IDefinitionHolder>();
        var walkers = players.Select(player => new WalkingPlayer(player.AccountId, match, definitions, rig.Clock, rig)).ToList();
        // The walkers act only when the rig steps, so they must be attached before the wait for
        // characters.
        walkers.ForEach(walker => rig.Stepped += walker.Step);
        // Two players and eight others make up the ten characters. The console command below needs
        // the battle to be fully set up.
        rig.RunUntil(() => walkers.All(walker => walker.CharacterCount == 10));

        // The bots have only the last point left to take.
        walkers[0]
            .SendToConsole(
                match.matchType == Constants.Matches.TEAM_FIGHT
                    ? new CmdTeamChangeHpTeamFight { Team = TeamNumber.Second, Hp = 1 }
                    : new CmdTeamChangeHpCapturePoint { Team = TeamNumber.Second, Hp = 1 }
            );
        rig.RunUntil(() => players.All(player => player.Has(ExecuteCommand)), limitSeconds: 900);
        var battle = gameServer.Get<LogicControllerApplicationPeer>().Battle!.Container;
        var rewards = battle.Resolve<ManagerPostCombatRewards>().PlayersRewards;
        // ToList reads the rewards now, while the battle still exists. A lazy query would run
        // after the game server has ended.
        var ratings = players.Select(player => Rating.Default + rewards[player.AccountId].RewardMMR).ToList();
        rig.RunUntil(() => gameServer.HasEnded);
        Assert.Null(gameServer.Failure);

        rig.StartMaster();
        foreach (var (before, rating) in players.Zip(ratings))
        {
            var player = rig.LogIn(before.Login);
            Assert.Equal(ExecutionResult.Done, rig.Execute(player, WireNames.CmdClientEnterLobby, new()));
            rig.Flush(player);
            rig.Flush(player);
            // Both new accounts began with the same number of tickets, so one count serves for
            // both. One more shows that the confirmed reward was not given twice and the
            // unconfirmed one was not lost.
            Assert.Equal(ticketsBefore + 1, CountTickets(rig, player));
            Assert.Equal($"{rating}", rig.Ask<MessageSessionString>(player, ClientGetRating, new MessageSessionString()).Value);
        }
        // The new master doesn't know the waiting game server and tells it to quit.
        rig.RunUntil(() => spare.HasEnded);

        var log = rig.ReadLog() + rig.Console;
        string[] secrets =
        [
            rig.Config.checkPeerPassword,
            .. players.SelectMany(p => new[] { p.Login, UtilsApp.CreateMD5(p.Login), p.SessionKey[..8] }),
        ];
        // Shows that logins were logged at all. Without it, the search for secrets would also pass
        // on an empty log.
        Assert.Contains("login result: Success", log);
        Assert.DoesNotContain(secrets, log.Contains);
    }

    static int CountTickets(ServerRig rig, ScriptedClient player)
    {
        var context = rig.Ask<MessageSessionBytes>(player, PlayerStateGetBySessionMsg, new MessageSessionBytes());
        rig.Get<ISerializer>().Deserialize<ModelPlayerState>(context.value)!.TryGetCountItemsFromInventory(Ticket, out var count);
        return count;
    }
}
