using App;
using ApplicationSystems;
using Core.ErrorHandling;

namespace Launcher;

/// <summary>Runs the game's window and, unless they run already or elsewhere, the servers behind it.</summary>
sealed class GameLauncher(string contentFolder, string userFolder, CancellationToken stop)
{
    static readonly TimeSpan _windowPatience = TimeSpan.FromSeconds(15);

    string LogPath => Path.Combine(userFolder, "client.log");

    /// <summary>Returns the exit code.</summary>
    public int Run()
    {
        Directory.CreateDirectory(userFolder);
        // Left open: the client's last lines arrive on other threads.
        var log = new StreamWriter(new FileStream(LogPath, FileMode.Create, FileAccess.Write, FileShare.ReadWrite)) { AutoFlush = true };
        // The window takes longest to open, so it starts first, and then waits for the servers.
        using var client = new RoleProcess("client", TextWriter.Synchronized(log));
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

        using var servers = LocalServers.TryClaim(Role.VarFolder(contentFolder));
        if (servers is not null && !Ports.IsOpen(config.balancerPort))
        {
            servers.Start(contentFolder, config.balancerPort);
            return WaitForEnd(client, servers);
        }
        if (servers is not null && !Ports.IsBalancer(config.balancerPort))
            throw new SetupException(
                $"Port {config.balancerPort} is taken by another program. End it, or set another port in {Path.Combine(userFolder, nameof(ConfigClient))}."
            );
        Console.WriteLine("The servers are running already; opening one more window.");
        if (servers is not null)
            return WaitForEnd(client, null);
        LocalServers? taken = null;
        try
        {
            return WaitForEnd(client, null, () => taken = TakeOver(config.balancerPort));
        }
        finally
        {
            taken?.Dispose();
        }
    }

    /// <summary>Starts the servers anew if the launcher that ran them has ended. Its window was closed before this one.</summary>
    LocalServers? TakeOver(int balancerPort)
    {
        var servers = LocalServers.TryClaim(Role.VarFolder(contentFolder));
        servers?.Start(contentFolder, balancerPort);
        servers?.WaitUntilListening(stop);
        return servers;
    }

    int WaitForEnd(RoleProcess client, LocalServers? servers, Func<LocalServers?>? takeOver = null)
    {
        servers?.WaitUntilListening(stop);
        client.TellThatServersAreUp();
        Console.WriteLine($"Your settings and the window's log are in {userFolder}. Close the window or press Ctrl+C to end.");
        do
        {
            servers ??= takeOver?.Invoke();
            servers?.Update();
        } while (!client.HasExited && !stop.WaitHandle.WaitOne(100));

        if (client.End(_windowPatience) && client.ExitCode == 0)
            return 0;
        Console.Error.WriteLine($"The window ended with an error; see {LogPath}. {client.ReadLastError()}");
        return 1;
    }
}
