using App;
using Engine;

namespace MasterServer;

/// <summary>
/// Decodes the arenas while the game server waits for its match, and builds one in a world that it throws away. A cold load takes most of
/// a second of processor time, which on a busy machine can exceed the master's time limit for a start.
/// </summary>
public sealed class ArenaPreloader : Component
{
    const string Levels = "levels/";

    /// <summary>A window that started together with this process reaches its lobby first.</summary>
    static readonly TimeSpan _delay = TimeSpan.FromSeconds(4);

    /// <summary>The library keeps a model only while somebody holds it.</summary>
    readonly List<Model?> _arenas = [];

    protected override void Woken()
    {
        Object.Keep();
        var library = World.Host.Library;
        new Thread(() => Preload(library)) { IsBackground = true, Name = "Arena preloader" }.Start();
    }

    void Preload(Library library)
    {
        Thread.Sleep(_delay);
        try
        {
            var paths = library.Paths.Where(path => path.StartsWith(Levels + "SceneGame_level_")).ToList();
            _arenas.AddRange(paths.Select(library.Load<Model>));
            using var rehearsal = new World(new Host { Library = library });
            for (var load = rehearsal.Load(paths[0][Levels.Length..]); !load.IsDone; Thread.Sleep(1))
                rehearsal.Step(0);
        }
        catch (Exception exception)
        {
            // The match that needs the broken arena reports it in full.
            LoggerApplication.LogWarning($"The arenas could not be preloaded. {exception.Message}");
        }
    }
}
