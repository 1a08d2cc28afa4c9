/*
 * Checks that a role started on a damaged file gives up with one line about it and leaves the file
 * as it was. Run first creates a saved game with a known name and stops everything, then takes the
 * cases one by one: damage, start, check, restore. Damaged preferences come last and apart,
 * because the client must start in spite of them and keep the old bytes under another name.
 */
namespace Benchmarks.Drills;

/// <summary>Each role is started with one of its files damaged, which is then restored.</summary>
static class DamagedFiles
{
    const string Database = "master/data/master.sqlite";
    const string Preferences = "player/preferences.json";
    /// <summary>
    /// Keeping the first page leaves SQLite's header whole, so the file still looks like a database
    /// and the damage lies further in.
    /// </summary>
    const int DatabasePage = 4096;

    /// <summary>
    /// The first folder of File names the role to start, and Apply makes the damaged bytes from the
    /// whole ones.
    /// </summary>
    static readonly (string File, string Damage, Func<byte[], byte[]> Apply)[] _cases =
    [
        ("master/config/ConfigMaster", "cut short", CutShort),
        ("master/config/ConfigMaster", "emptied", _ => []),
        ("master/config/ConfigMasterBotsBalance", "overwritten", Overwrite),
        ("peer/config/ConfigPeer", "overwritten", Overwrite),
        ("balancer/config/ConfigBalancer", "cut short", CutShort),
        ("balancer/config/ConfigHosts", "cut short", CutShort),
        ("player/ConfigClient", "cut short", CutShort),
        ("player/EditorConfigLis", "overwritten", Overwrite),
        (Database, "overwritten", Overwrite),
        (Database, "cut short", CutShort),
        (Database, "overwritten after its first page", bytes => [.. bytes[..DatabasePage], .. Overwrite(bytes[DatabasePage..])]),
    ];

    public static void Run(Site site)
    {
        var balancer = site.Open();
        var player = site.EnterLobby("player");
        site.Rename(player, "Keeper", commands: 1);
        foreach (var participant in (Participant[])[player, balancer, site.Master])
            site.Stop(participant);

        foreach (var (file, damage, apply) in _cases)
        {
            var path = site.PathOf(file);
            var whole = File.ReadAllBytes(path);
            var damaged = apply(whole);
            File.WriteAllBytes(path, damaged);
            var role = file.Split('/')[0];
            var participant = role == "player" ? site.StartClient(role) : site.Start(role);
            // A role gives up either by exiting or, like the client, by showing an error dialog
            // while it goes on running.
            site.Until(() => participant.Process.HasExited || participant.Status.Dialog is not null, $"the {role} to give up on {file}");
            site.ExpectOneLineAbout(file, participant, $"{Path.GetFileName(file)} {damage}");
            if (!participant.Process.HasExited)
                site.Stop(participant);
            else if (participant.Process.ExitCode != 1)
                site.Expect("it ends with code 1", false, $"code {participant.Process.ExitCode}");
            // Checked when the process has ended and before the whole file is put back.
            if (!File.ReadAllBytes(path).SequenceEqual(damaged))
                site.Expect("the file is left as it is", false, "it was changed");
            // Later cases may use the same file, as three do with the database, and each has to
            // start from whole bytes.
            File.WriteAllBytes(path, whole);
        }

        var preferences = CutShort(File.ReadAllBytes(site.PathOf(Preferences)));
        File.WriteAllBytes(site.PathOf(Preferences), preferences);
        site.Open();
        player = site.EnterLobby("player");
        site.ExpectOneLineAbout(Preferences, player, "the preferences cut short");
        var isKept = File.ReadAllBytes(site.PathOf($"{Preferences}.unreadable")).SequenceEqual(preferences);
        site.Expect("the damaged preferences are kept beside the new ones", isKept, isKept ? "byte for byte" : "they were changed");
        site.Expect(
            "with the files restored, the saved game is there",
            player.Status.Nick == "Keeper",
            $"the name is \"{player.Status.Nick}\""
        );
    }

    static byte[] CutShort(byte[] bytes) => bytes[..(bytes.Length / 2)];

    /// <summary>
    /// The seed is fixed, so each run writes the same noise. The length stays that of the input.
    /// </summary>
    static byte[] Overwrite(byte[] bytes)
    {
        var noise = new byte[bytes.Length];
        new Random(1).NextBytes(noise);
        return noise;
    }
}
