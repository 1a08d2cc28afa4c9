using App;
using ApplicationSystems;

namespace Benchmarks.Drills;

/// <summary>The disk fills up under a running game, gets room again, and is full once more when the roles stop and start.</summary>
static class FullDisk
{
    const string Database = "master/data/master.sqlite";
    const string Preferences = "player/preferences.json";

    public static void Run(Site site)
    {
        var disk = new SmallDisk(site.Files);
        site.Disk = disk;
        site.Open();
        var player = site.EnterLobby("player");
        site.Order(player, "prefer before");
        var preferences = File.ReadAllText(site.PathOf(Preferences));
        // With these two files in place, the device id is the first thing that a new client has to write.
        ConfigHelper.Save(site.PathOf($"newcomer/{nameof(ConfigClient)}"), new ConfigClient());
        new EditorConfigList().Save(site.PathOf("newcomer"));
        // A game server that has run before has all its files.
        site.Stop(site.StartGameServer());

        disk.Fill();
        site.Order(player, "prefer after");
        site.Rename(player, "Waiting", commands: 11);
        site.Wait(10);
        site.ExpectOneLineAbout(Preferences, player, "a preference changes");
        var isUntouched = File.ReadAllText(site.PathOf(Preferences)) == preferences;
        site.Expect("the stored preferences are untouched", isUntouched, isUntouched ? "byte for byte" : "they were changed");
        site.ExpectOneLineAbout(Database, site.Master, "a save is due for 10 s", allowsTraces: true);
        site.ExpectOneLineAbout("master/logs/", site.Master, "the master logs", allowsTraces: true);
        site.Expect(
            "the session goes on",
            player.Status is { Place: Place.Lobby, Dialog: null },
            $"the player is in: {player.Status.Place}"
        );

        const string output = "peer.txt";
        var gameServers = CountGameServers();
        var gameServer = site.StartWithOutput("peer", output);
        site.Until(() => gameServer.Process.HasExited || CountGameServers() > gameServers, "the game server to report");
        var hasReported = !gameServer.Process.HasExited;
        site.Expect("a game server starts although nothing can take its output", hasReported, hasReported ? "it is free" : "it has ended");

        var saves = site.Master.Count("CheckPoint player state");
        disk.Free();
        var seconds = site.Until(() => site.Master.Count("CheckPoint player state") > saves, "the save");
        site.Expect("the state is saved when there is room", true, $"after {seconds:0.0} s");
        site.Stop(gameServer);
        var lines = File.ReadAllLines(site.PathOf(output));
        site.Expect("the game server's output goes on, too", lines.Length > 0, $"\"{lines.FirstOrDefault()}\"");

        disk.Fill();
        site.Rename(player, "Lost", commands: 1);
        site.Stop(player);
        site.Stop(site.Master);
        site.Expect(
            "a master that cannot save at its end says so and fails",
            site.Master.Process.ExitCode == 1 && site.Master.Count("could not be saved") > 0,
            $"code {site.Master.Process.ExitCode}, \"{site.Master.Complaints.LastOrDefault(line => line.Contains("could not be saved"))}\""
        );

        File.Delete(site.PathOf("peer/config/ConfigPeer"));
        disk.Fill();
        ExpectFailedStart(site, site.Start("peer"), "peer/config/ConfigPeer", "a game server's first start");
        ExpectFailedStart(site, site.StartClient("newcomer"), "newcomer/device", "a client's first start");

        disk.Free();
        site.StartMaster();
        player = site.EnterLobby("player");
        site.Expect("what was saved is still there", player.Status.Nick == "Waiting", $"the name is \"{player.Status.Nick}\"");

        int CountGameServers() => site.Master.Count("Peer register result:Success");
    }

    static void ExpectFailedStart(Site site, Participant participant, string file, string situation)
    {
        site.Until(() => participant.Process.HasExited, $"the {participant.Name} to give up");
        site.ExpectOneLineAbout(file, participant, situation);
    }
}
