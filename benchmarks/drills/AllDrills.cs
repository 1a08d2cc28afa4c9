namespace Benchmarks.Drills;

/// <summary>
/// Breaks a running game in the ways that operators meet, and checks what must hold. The drills run side by side, each with processes,
/// folders and loopback ports of its own. The strangers come last, because their drill has limits of tenths of a second. They need Linux.
/// </summary>
static class AllDrills
{
    const string Last = "strangers";

    static readonly Dictionary<string, Action<Site>> _drills = new()
    {
        ["master-stopped"] = site => MasterOutage.Run(site, isKilled: false),
        ["master-killed"] = site => MasterOutage.Run(site, isKilled: true),
        ["postgres"] = DatabaseOutage.Run,
        ["game-server"] = LostGameServer.Run,
        ["clients"] = LostClients.Run,
        ["packets"] = HostilePackets.Run,
        ["full-disk"] = FullDisk.Run,
        ["damaged-files"] = DamagedFiles.Run,
        ["bad-lines"] = BadLines.Run,
        ["twenty-matches"] = TwentyMatches.Run,
        [Last] = Strangers.Run,
    };

    /// <summary>Runs the named drills, or all of them.</summary>
    public static void Run(string[] names)
    {
        if (names.FirstOrDefault(name => !_drills.ContainsKey(name)) is { } unknown)
        {
            Console.Error.WriteLine($"There is no drill \"{unknown}\". Choose from: {string.Join(", ", _drills.Keys)}.");
            Environment.ExitCode = 1;
            return;
        }
        var chosen = (names.Length > 0 ? names : _drills.Keys.AsEnumerable()).ToList();
        var isLastChosen = chosen.Remove(Last);
        var threads = chosen.ConvertAll(name => new Thread(() => Run(name)));
        threads.ForEach(thread => thread.Start());
        threads.ForEach(thread => thread.Join());
        if (isLastChosen)
            Run(Last);
    }

    static void Run(string name)
    {
        using var site = new Site(name);
        try
        {
            _drills[name](site);
            site.ExpectNoOtherErrors();
        }
        catch (Exception exception)
        {
            site.Expect("the drill runs to its end", false, exception is TimeoutException ? exception.Message : $"{exception}");
        }
    }
}
