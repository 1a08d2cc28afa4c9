namespace MasterServer;

/// <summary>
/// Loads one arena into a temporary world while the game server waits for its match, so that the loading code is already compiled. A cold
/// load takes most of a second of processor time, which on a busy machine can exceed the master's time limit for a start.
/// </summary>
public sealed class ArenaPreloader : Component
{
    const string Arena = "SceneGame_level_1";

    /// <summary>Lets a client that was started together with this process load its lobby first.</summary>
    static readonly TimeSpan _delay = TimeSpan.FromSeconds(4);

    protected override void Woken()
    {
        var library = World.Host.Library;
        new Thread(() => Preload(library)) { IsBackground = true, Name = "Arena preloader" }.Start();
    }

    static void Preload(Library library)
    {
        Thread.Sleep(_delay);
        try
        {
            LoadAndDiscard(library);
        }
        catch (Exception exception)
        {
            // The match that needs the broken arena reports it in full.
            LoggerApplication.LogWarning($"An arena could not be preloaded. {exception.Message}");
        }
        // Returns the arena's memory to the system, so that it does not add to the peak of the match.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
    }

    static void LoadAndDiscard(Library library)
    {
        using var world = new World(new Host { Library = library });
        for (var load = world.Load(Arena); !load.IsDone; Thread.Sleep(1))
            world.Step(0);
    }
}
