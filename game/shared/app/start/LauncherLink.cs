namespace App;

/// <summary>
/// Ties a role's life to the launcher that started it. The launcher holds the role's standard input, and the role shuts down cleanly when
/// that closes, even if the launcher was killed.
/// </summary>
public class LauncherLink : Component
{
    /// <summary>The environment variable by which the launcher marks its processes.</summary>
    public const string Variable = "CROSSFRAY_LAUNCHED";

    volatile bool _areServersUp;

    public static bool IsLaunched => Environment.GetEnvironmentVariable(Variable) == "1";

    /// <summary>The window opens while the servers are still starting. The launcher writes a line to it when they listen.</summary>
    public bool AreServersUp => _areServersUp;

    protected override void Woken()
    {
        Object.Keep();
        var world = World;
        // Opened here, so that it is hidden before any library is loaded.
        var input = StandardInput.Take();
        new Thread(() => Listen(world, input)) { IsBackground = true, Name = "Launcher link" }.Start();
    }

    void Listen(World world, Stream input)
    {
        while (input.ReadByte() >= 0)
            _areServersUp = true;
        world.Post(world.Quit);
    }
}
