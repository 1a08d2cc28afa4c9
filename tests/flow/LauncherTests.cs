/*
 * Runs the launcher, and in two tests the master alone, as child processes and judges them from
 * outside, by the lines they print, their exit codes and the files they leave. A test gets a
 * temporary folder and two ports. The constructor writes these into the settings before a process
 * is started, and Start points the launcher at the folder through environment variables. The logs
 * under var/<role>/logs serve as the record of which servers have run. Dispose deletes the folder
 * at the end.
 */
using System.Diagnostics;
using MasterServer;
using Tests.EngineLayer;
using Tests.Servers;

namespace Tests.Flow;

/// <summary>
/// The launcher and the servers as real processes, in folders and on ports of their own. Some tests open the client's window, which must
/// not lie over that of other tests.
/// </summary>
[Collection(WindowTests.Name)]
public sealed class LauncherTests : IDisposable
{
    /// <summary>
    /// Limits a single wait and not a whole test: AwaitLine applies it anew to each line it reads,
    /// so a process that keeps printing other lines can take longer than 120 seconds in total.
    /// </summary>
    static readonly TimeSpan _patience = TimeSpan.FromSeconds(120);

    readonly string _folder = Directory.CreateTempSubdirectory("launcher").FullName;
    /// <summary>
    /// LocalBalancer.Use ties this port to a player's folder, so a test with a second player has to
    /// make that call for the second folder too.
    /// </summary>
    readonly int _balancerPort = FreePort.Find();
    readonly int _masterPort = FreePort.Find();

    public LauncherTests()
    {
        LocalBalancer.Use($"{_folder}/user", _balancerPort);
        // Only the port is given here. The other settings keep what a new ConfigMaster holds,
        // which is the starting point of the case without earlier settings.
        ConfigHelper.Save($"{_folder}/var/master/config", nameof(ConfigMaster), new ConfigMaster { port = _masterPort });
    }

    /// <summary>
    /// The cases are a first start without earlier settings, a balancer entry of the previous
    /// version, and a peer and a balancer that point to port 1 while the master listens on
    /// _masterPort. They must end in the same state: one password that is not the default, one port
    /// and the current version.
    /// </summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public async System.Threading.Tasks.Task TheStartMakesTheSettingsAgreeAndAKilledLauncherLeavesNoServerBehind(
        bool isUpdate,
        bool isOtherPort
    )
    {
        if (isUpdate || isOtherPort)
        {
            // The settings as an earlier start wrote them.
            var port = isOtherPort ? 1 : _masterPort;
            // Master and peer get the same password, so in these cases nothing but the version or
            // the port disagrees.
            const string earlierPassword = "of the first start";
            ConfigHelper.Save(
                $"{_folder}/var/master/config",
                nameof(ConfigMaster),
                new ConfigMaster { port = _masterPort, checkPeerPassword = earlierPassword }
            );
            ConfigHelper.Save(
                $"{_folder}/var/peer/config",
                nameof(ConfigPeer),
                new ConfigPeer { masterPort = port, password = earlierPassword }
            );
            // With isUpdate the entry is one version too old but has the right port; with
            // isOtherPort the version is right and the port is 1. Either way the entry read back
            // below must hold ProjectVersion and _masterPort.
            var version = isUpdate ? ServerRig.ProjectVersion - 1 : ServerRig.ProjectVersion;
            ConfigHelper.Save(
                $"{_folder}/var/balancer/config",
                nameof(ConfigHosts),
                new ConfigHosts { hosts = [new(version, "127.0.0.1", port)] }
            );
        }

        using var launcher = Start();
        // The settings are checked after the launcher has been killed, so it must have written
        // them by the time it prints this first line.
        var line = await launcher.StandardOutput.ReadLineAsync().WaitAsync(_patience);
        // The kill leaves the launcher no chance to stop its servers, so the orderly end awaited
        // below has to come from the servers themselves.
        launcher.Kill();

        Assert.StartsWith("Started the balancer", line);
        var password = ConfigHelper.Load<ConfigMaster>($"{_folder}/var/master/config", nameof(ConfigMaster)).checkPeerPassword;
        var peer = ConfigHelper.Load<ConfigPeer>($"{_folder}/var/peer/config", nameof(ConfigPeer));
        Assert.NotEqual(ConfigMaster.DefaultPeerPassword, password);
        Assert.Equal((password, _masterPort), (peer.password, peer.masterPort));
        var host = ConfigHelper.Load<ConfigHosts>($"{_folder}/var/balancer/config", nameof(ConfigHosts)).hosts.Single();
        Assert.Equal((ServerRig.ProjectVersion, "127.0.0.1", _masterPort), (host.version, host.ip, host.port));
        // The servers notice the loss of the launcher on their own and some time later, hence the
        // polling of their logs.
        Assert.True(SpinWait.SpinUntil(() => HasEndedInOrder("master") && HasEndedInOrder("balancer"), _patience));
    }

    /// <summary>The system refuses to connect to the foreign address.</summary>
    [Theory]
    [InlineData("255.255.255.255", true)]
    [InlineData("127.0.0.1", false)]
    public async System.Threading.Tasks.Task TheVersionIsRaisedAtAnyAddressAndOneWhereNothingAnswersIsNamed(string ip, bool isForeign)
    {
        const int routerPort = 7000;
        ConfigHelper.Save(
            $"{_folder}/var/balancer/config",
            nameof(ConfigHosts),
            new ConfigHosts { hosts = [new(ServerRig.ProjectVersion - 1, ip, routerPort)] }
        );

        using var launcher = Start();
        // Reading to the end returns when the output is closed. That happens without a kill,
        // because a launcher without a screen ends by itself.
        var output = await launcher.StandardOutput.ReadToEndAsync().WaitAsync(_patience);

        var host = ConfigHelper.Load<ConfigHosts>($"{_folder}/var/balancer/config", nameof(ConfigHosts)).hosts.Single();
        Assert.Equal((ServerRig.ProjectVersion, ip, isForeign ? routerPort : _masterPort), (host.version, host.ip, host.port));
        Assert.Equal(isForeign, output.Contains($"Players are sent to {ip}"));
    }

    [Fact]
    public async System.Threading.Tasks.Task WhoeverMayNotWriteTheServersFilesReadsWhatToSet()
    {
        // Refuses to be opened even if the tests run as root.
        Directory.CreateDirectory($"{_folder}/var/launcher.lock");

        using var launcher = Start();
        await launcher.WaitForExitAsync().WaitAsync(_patience);

        Assert.Equal(1, launcher.ExitCode);
        // Assert.Single returns the only line, so this also fails if a stack trace or a second
        // message is printed.
        Assert.Contains("CROSSFRAY_VAR=", Assert.Single((await launcher.StandardError.ReadToEndAsync()).Trim().Split('\n')));
    }

    [Fact]
    public async System.Threading.Tasks.Task AnEndedGameServerIsReplacedAndTheEndOfTheMasterIsReported()
    {
        // The screen keeps the launcher running. Without a window it would end before a server
        // could be replaced.
        using var launcher = Start(hasScreen: true);
        AwaitGameServers(4);

        // The log of the killed server stays and is still counted, so a replacement raises the
        // count from 4 to 5 instead of bringing it back to 4.
        Kill(ProcessesOf("peer")[0]);
        AwaitGameServers(5);
        // Single also checks that no more than one master has been started so far.
        Kill(ProcessesOf("master").Single());
        await AwaitLine(launcher.StandardError, "The master has ended.");
        launcher.Kill();
    }

    [Fact]
    public async System.Threading.Tasks.Task WhoeverIsLeftTakesTheServersOver()
    {
        // Both players use the same balancer port, and Start gives both launchers the same var
        // folder, so the second one meets the servers of the first.
        LocalBalancer.Use($"{_folder}/friend", _balancerPort);
        using var first = Start(hasScreen: true);
        await AwaitLine(first.StandardOutput, "Started the balancer");
        using var second = Start(hasScreen: true, "friend");
        await AwaitLine(second.StandardOutput, "The servers are running already");

        // Its servers still hold their ports for a moment.
        first.Kill();
        await AwaitLine(second.StandardOutput, "Started the balancer");
        // The signal is sent through a shell because Process.Kill would end the launcher at once,
        // without letting it save the game and return 0.
        using var termination = Process.Start("/bin/sh", ["-c", $"kill -TERM {second.Id}"]);
        await AwaitLine(second.StandardOutput, "The game is saved");

        await second.WaitForExitAsync().WaitAsync(_patience);
        Assert.Equal(0, second.ExitCode);
    }

    [Fact]
    public async System.Threading.Tasks.Task AFullDiskEndsTheWindowsLogAndNotTheGame()
    {
        // Writing to /dev/full fails as it does on a disk without space, so the log breaks through
        // the link while the rest of the folder stays writable.
        File.CreateSymbolicLink($"{_folder}/user/client.log", "/dev/full");

        using var launcher = Start();
        await AwaitLine(launcher.StandardOutput, "The game is saved");
    }

    [Fact]
    public async System.Threading.Tasks.Task ASecondWindowOfAPlayerWritesALogOfItsOwn()
    {
        const string line = "of the first window";
        File.WriteAllText($"{_folder}/user/client.log", line);
        // Holds the lock file open without sharing, as a running first window would. The launcher
        // then has to move on to client.2.log and must leave the text in client.log as it is.
        using var claim = new FileStream($"{_folder}/user/client.log.lock", FileMode.Create, FileAccess.Write, FileShare.None);

        using var launcher = Start();
        await launcher.WaitForExitAsync().WaitAsync(_patience);

        Assert.Equal(line, File.ReadAllText($"{_folder}/user/client.log"));
        Assert.Contains("client.2.log", await launcher.StandardError.ReadToEndAsync());
        Assert.NotEmpty(File.ReadAllText($"{_folder}/user/client.2.log"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async System.Threading.Tasks.Task APortThatSomethingElseHoldsIsReportedInOneLine(bool isOfMaster)
    {
        var port = isOfMaster ? _masterPort : _balancerPort;
        using var stranger = new System.Net.Sockets.TcpListener(System.Net.IPAddress.Loopback, port);
        // The port has to be held before the launcher starts, or the launcher could take it first.
        stranger.Start();

        using var launcher = Start();
        await launcher.WaitForExitAsync().WaitAsync(_patience);

        Assert.Equal(1, launcher.ExitCode);
        // Nothing on the standard output means that the launcher gave up before it reported any
        // server as started.
        Assert.Equal("", await launcher.StandardOutput.ReadToEndAsync());
        Assert.StartsWith($"Port {port} is taken", Assert.Single((await launcher.StandardError.ReadToEndAsync()).Trim().Split('\n')));
    }

    [Fact]
    public async System.Threading.Tasks.Task WhatStopsTheMasterIsToldToThePlayerInPlainWords()
    {
        Directory.CreateDirectory($"{_folder}/var/master/data");
        // A SQLite database begins with a fixed header text, so a file of 9000 equal bytes is
        // refused as no database.
        File.WriteAllBytes($"{_folder}/var/master/data/{SqliteConnector.FileName}", [.. Enumerable.Repeat((byte)7, 9000)]);

        using var launcher = Start();
        await launcher.WaitForExitAsync().WaitAsync(_patience);

        Assert.Equal(1, launcher.ExitCode);
        Assert.StartsWith(
            "The master could not start. The database file",
            Assert.Single((await launcher.StandardError.ReadToEndAsync()).Trim().Split('\n'))
        );
    }

    /// <summary>"nohup" gives a server an input that can only be written.</summary>
    [Fact]
    public async System.Threading.Tasks.Task AServerRunsWithoutAReadableInput()
    {
        // The builds lie side by side, so the path goes up two folders and down into the other
        // project under the same last folder name. From /out/tests/debug it leads to
        // /out/master/debug/crossfray-master.dll.
        var own = new DirectoryInfo(AppContext.BaseDirectory);
        var program = Path.Combine(own.Parent!.Parent!.FullName, "master", own.Name, "crossfray-master.dll");
        // The shell passes the path as $0, and exec puts the server in the shell's place. The id
        // of this process is therefore the server's own, which the signal below relies on.
        using var master = Process.Start(
            new ProcessStartInfo("/bin/sh", ["-c", "exec dotnet \"$0\" 0>/dev/null", program])
            {
                RedirectStandardOutput = true,
                Environment = { ["CROSSFRAY_VAR"] = $"{_folder}/var" },
            }
        )!;
        // The signal may be sent only after this line, when the server is up and can end in order.
        await AwaitLine(master.StandardOutput, "Launch");

        using var termination = Process.Start("/bin/sh", ["-c", $"kill -TERM {master.Id}"]);
        await master.WaitForExitAsync().WaitAsync(_patience);
        Assert.Equal(0, master.ExitCode);
    }

    /// <summary>Until then, what is typed belongs to the shell. Ctrl+D ends the terminal's input only for the moment.</summary>
    [Fact]
    public async System.Threading.Tasks.Task AServerListensToTheTerminalOnceItIsBroughtToTheForeground()
    {
        var own = new DirectoryInfo(AppContext.BaseDirectory);
        // "script" provides a terminal and, with -e, returns the exit code of its command. With -m
        // bash has job control: the master starts in the background, "read" takes the first typed
        // line, and "fg" then brings the master to the foreground.
        using var terminal = Process.Start(
            new ProcessStartInfo(
                "script",
                ["-qec", """bash -mc 'dotnet "$MASTER" & read -r line; echo "The shell got $line"; fg'""", "/dev/null"]
            )
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
                Environment =
                {
                    ["SHELL"] = "/bin/sh",
                    ["MASTER"] = Path.Combine(own.Parent!.Parent!.FullName, "master", own.Name, "crossfray-master.dll"),
                    ["CROSSFRAY_VAR"] = $"{_folder}/var",
                },
            }
        )!;
        try
        {
            await AwaitLine(terminal.StandardOutput, "Launch");
            // Typed while the master is in the background, so the line must reach the shell's
            // "read" and not the server.
            terminal.StandardInput.Write("this\n");
            await AwaitLine(terminal.StandardOutput, "The shell got this");
            const string ControlD = "\x04";
            // The end of input and the command go out together, so the server must read on after
            // an empty read to see the command that shuts it down.
            terminal.StandardInput.Write($"{ControlD}ShootdownMaster\n");
            await terminal.WaitForExitAsync().WaitAsync(_patience);
            Assert.Equal(0, terminal.ExitCode);
        }
        finally
        {
            // A server that does not listen ends with its terminal.
            terminal.Kill();
        }
    }

    public void Dispose()
    {
        try
        {
            Directory.Delete(_folder, recursive: true);
        }
        catch (IOException)
        {
            // A game server that was just starting may still be writing its last lines.
        }
    }

    /// <summary>All that have written a log, ended ones too. A log's name ends with its process.</summary>
    List<int> ProcessesOf(string role) =>
        Directory.Exists($"{_folder}/var/{role}/logs")
            ? [.. Directory.GetFiles($"{_folder}/var/{role}/logs").Select(file => int.Parse(file.Split('.')[^2])).Distinct()]
            : [];

    /// <summary>
    /// The number of processes must equal count at the moment of a poll. Logs stay, so it only
    /// grows, and a number that is passed between two polls is missed for good. A process id is the
    /// part before the last dot of a log's name, as 4711 in x.4711.log, and several logs of one
    /// process count once.
    /// </summary>
    void AwaitGameServers(int count) =>
        Assert.True(
            SpinWait.SpinUntil(() => ProcessesOf("peer").Count == count, _patience),
            $"{ProcessesOf("peer").Count} game servers have been started instead of {count}."
        );

    /// <summary>
    /// Skips lines with another beginning. At the end of the output the line is null, which ends
    /// the loop and fails the assertion. Skipped lines are lost, so several calls on one stream
    /// must follow the order in which the lines are printed.
    /// </summary>
    static async System.Threading.Tasks.Task AwaitLine(StreamReader output, string start)
    {
        string? line;
        do line = await output.ReadLineAsync().WaitAsync(_patience);
        while (line?.StartsWith(start) == false);
        Assert.NotNull(line);
    }

    /// <summary>
    /// The process must still be running, since GetProcessById throws for an id that is not in use.
    /// </summary>
    static void Kill(int processId)
    {
        using var process = Process.GetProcessById(processId);
        process.Kill();
    }

    /// <summary>
    /// One log with the closing entry is enough. The role must have created its log folder before,
    /// because GetFiles throws if the folder is missing.
    /// </summary>
    bool HasEndedInOrder(string role) =>
        Directory.GetFiles($"{_folder}/var/{role}/logs").Any(file => File.ReadAllText(file).Contains("APP QUIT"));

    /// <summary>Without a screen no window opens, and the launcher ends soon.</summary>
    Process Start(bool hasScreen = false, string player = "user")
    {
        // The launcher's path is built like the master's in the tests above. The entries below
        // replace those inherited from the test process, and an empty WAYLAND_DISPLAY leaves
        // DISPLAY alone to decide whether there is a screen.
        var own = new DirectoryInfo(System.AppContext.BaseDirectory);
        return Process.Start(
            new ProcessStartInfo("dotnet", [Path.Combine(own.Parent!.Parent!.FullName, "launcher", own.Name, "crossfray-launcher.dll")])
            {
                RedirectStandardOutput = true,
                RedirectStandardError = true,
                Environment =
                {
                    ["CROSSFRAY_USER"] = $"{_folder}/{player}",
                    ["CROSSFRAY_VAR"] = $"{_folder}/var",
                    ["DISPLAY"] = hasScreen ? Environment.GetEnvironmentVariable("DISPLAY") : "",
                    ["WAYLAND_DISPLAY"] = "",
                },
            }
        )!;
    }
}
