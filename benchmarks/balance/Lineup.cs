using ApplicationSystems;
using Core.Serialization;
using Game.Match;
using MasterServer;
using Tests.Servers;

namespace Benchmarks.Balance;

/// <summary>A bot that the master sends into a match, and the seconds after the player's invitation at which it does.</summary>
readonly record struct Arrival(double Seconds, TeamNumber Team, DefinitionParamsAi Bot);

/// <summary>Those who meet a player of a rating who looks for a match alone. A real master chooses them.</summary>
static class Lineup
{
    const int Bots = 9;

    public static Dictionary<int, Arrival[]> Ask(IEnumerable<int> ratings)
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        return ratings.ToDictionary(rating => rating, rating => Ask(rig, rating));
    }

    static Arrival[] Ask(ServerRig rig, int rating)
    {
        var gameServer = rig.AddScriptedGameServer();
        var player = rig.LogIn();
        rig.Query(rig.Get<ManagerAsyncDatabase>().SetRatingTask(player.AccountId, rating - Rating.Default));
        player.JoinQueue();
        rig.RunUntil(() => player.Has(NetMasterNetworkMessageTypes.LadderConnectToGameMessage));
        var invited = rig.Clock.Now;
        List<Arrival> arrivals = [];
        while (arrivals.Count < Bots)
        {
            rig.RunUntil(() => gameServer.Has(NetMasterNetworkMessageTypes.PeerOnNewBotMatchMember));
            var member = gameServer.Take<MessageTeamMember>(NetMasterNetworkMessageTypes.PeerOnNewBotMatchMember);
            var bot = rig.Get<ISerializer>().Deserialize<DefinitionParamsAi>(member.state)!;
            arrivals.Add(new(rig.Clock.Now - invited, (TeamNumber)member.team, bot));
        }
        return [.. arrivals];
    }
}
