using Engine;

namespace App;

/// <summary>
/// Ties a role's life to the launcher that started it. The launcher holds the role's standard input, and the role ends in order when that
/// closes, even if the launcher was killed.
/// </summary>
public static class LauncherLink
{
    /// <summary>The environment variable by which the launcher marks its processes.</summary>
    public const string Variable = "CROSSFRAY_LAUNCHED";

    public static bool IsLaunched => Environment.GetEnvironmentVariable(Variable) == "1";

    public static void QuitWhenClosed(World world) =>
        new Thread(() =>
        {
            using var input = Console.OpenStandardInput();
            input.CopyTo(Stream.Null);
            world.Post(world.Quit);
        })
        {
            IsBackground = true,
            Name = "Launcher link",
        }.Start();
}
