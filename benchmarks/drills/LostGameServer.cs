namespace Benchmarks.Drills;

/// <summary>A game server is killed in the middle of its match.</summary>
static class LostGameServer
{
    public static void Run(Site site)
    {
        site.Open();
        Participant[] players = [site.EnterLobby("first"), site.EnterLobby("second")];
        var gameServer = site.StartMatch(players);
        site.Wait(5);
        site.Stop(gameServer, "KILL");
        Array.ForEach(players, site.ExpectToBeToldOfLostMatch);
        site.ExpectNextMatch(players[0]);
    }
}
