using App;
using ApplicationSystems;
using Core.ErrorHandling;

namespace Launcher;

/// <summary>Runs the game's window and, unless they run already or elsewhere, the servers behind it.</summary>
sealed class GameLauncher(string contentFolder, string userFolder, CancellationToken stop)
{
    static readonly TimeSpan _windowPatience = TimeSpan.FromSeconds(15);

    readonly WindowLog _log = new(userFolder);

    /// <summary>Returns the exit code.</summary>
    public int Run()
    {
        // The window takes longest to open, so it starts first, and then waits for the servers.
        using var client = new RoleProcess("client", _log.Writer);
        try
        {
            return Run(client);
        }
        catch
        {
            client.End(TimeSpan.Zero);
            throw;
        }
    }

    int Run(RoleProcess client)
    {
        var config = ConfigClient.Load(userFolder);
        if (!Ports.IsThisMachine(config.balancerIp))
        {
            Console.WriteLine($"Playing on the servers at {config.balancerIp}:{config.balancerPort}.");
            return WaitForEnd(client, null);
        }

        using var servers = new LocalServers(contentFolder, Role.VarFolder(contentFolder), config.balancerPort, stop);
        var isClaimed = servers.TryClaim();
        if (isClaimed && !Ports.IsOpen(config.balancerPort))
        {
            servers.Start();
            return WaitForEnd(client, servers);
        }
        if (isClaimed && !Ports.IsBalancer(config.balancerPort))
            throw new SetupException(
                $"Port {config.balancerPort} is taken by another program. End it, or set another port in {Path.Combine(userFolder, nameof(ConfigClient))}."
            );
        Console.WriteLine("The servers are running already; opening one more window.");
        if (!isClaimed)
            return WaitForEnd(client, servers);
        // They were started without a launcher, and whoever did that looks after them.
        servers.Dispose();
        return WaitForEnd(client, null);
    }

    int WaitForEnd(RoleProcess client, LocalServers? servers)
    {
        client.TellThatServersAreUp();
        Console.WriteLine($"Your settings and the window's log are in {userFolder}. Close the window or press Ctrl+C to end.");
        do servers?.Update();
        while (!client.HasExited && !stop.WaitHandle.WaitOne(100));

        if (client.End(_windowPatience) && client.ExitCode == 0)
            return 0;
        Console.Error.WriteLine($"The window ended with an error; see {_log.Path}. {client.ReadLastError()}");
        return 1;
    }
}
