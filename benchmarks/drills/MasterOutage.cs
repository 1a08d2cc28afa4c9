namespace Benchmarks.Drills;

/// <summary>The master is stopped in order, or killed, with one player in the lobby and one in a match, and then started again.</summary>
static class MasterOutage
{
    /// <summary>Rewards the first account.</summary>
    const string RewardCommand = "App.RewardMatchPlayer";

    public static void Run(Site site, bool isKilled)
    {
        site.Open();
        var idler = site.EnterLobby("idler");
        var fighter = site.EnterLobby("fighter");
        var gameServer = site.StartMatch(fighter);

        // One reward and one name are saved, a later name is only confirmed, and a second reward is only requested.
        site.Master.Process.Type(RewardCommand);
        site.Until(() => idler.Status.Rewards == 1, "the first reward");
        site.Rename(idler, "Saved", commands: 10);
        site.Until(() => site.ReadStoredNick(idler)?.StartsWith("Saved") == true, "a save");
        var savedNick = site.ReadStoredNick(idler);
        site.Rename(idler, "Confirmed", commands: 1);
        idler.Process.Signal("STOP");
        site.Master.Process.Type(RewardCommand);
        site.Wait(1);
        site.Stop(site.Master, isKilled ? "KILL" : "TERM");
        if (!isKilled)
            site.Expect("the master ends with code 0", site.Master.Process.ExitCode == 0, $"code {site.Master.Process.ExitCode}");
        idler.Process.Signal("CONT");

        var snapshots = fighter.Status.Match!.Snapshots;
        site.Wait(10);
        snapshots = fighter.Status.Match!.Snapshots - snapshots;
        site.Expect(
            "the match goes on without the master",
            snapshots > 50 && fighter.Status.Dialog is null,
            $"{snapshots} snapshots in 10 s"
        );

        var recoveries = idler.Status.Recoveries;
        site.StartMaster();
        var seconds = site.Until(() => idler.Status.Recoveries > recoveries, "the recovery") + site.WaitForLobby(idler);
        site.Expect("the player in the lobby recovers without a click", true, $"{seconds:0.0} s after the master was back");
        site.Until(() => gameServer.Process.HasExited, "the old game server to quit");
        site.ExpectToBeToldOfLostMatch(fighter);

        var kept = idler.Status;
        site.Expect(
            isKilled
                ? "all that was saved is kept, and nothing is doubled"
                : "all that was confirmed or requested is kept, and nothing is doubled",
            isKilled
                ? kept.Rewards == 1 && (kept.Nick == savedNick || kept.Nick == "Confirmed")
                : kept is { Rewards: 2, Nick: "Confirmed" },
            $"{kept.Rewards} of 2 rewards (1 saved, 1 only requested), the name \"{kept.Nick}\" (saved \"{savedNick}\", then \"Confirmed\")"
        );
        site.ExpectNextMatch(fighter);
    }
}
