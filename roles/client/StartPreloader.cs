using Engine;
using Game.Definitions;

namespace Client;

/// <summary>
/// Does on other cores what the main thread would have to do on its way to the lobby. A failure here is reported when the main thread asks
/// for the same thing.
/// </summary>
sealed class StartPreloader
{
    /// <summary>The library keeps a file's content only while somebody holds it.</summary>
    readonly List<Task> _loads = [];

    public void Start(Library library)
    {
        _loads.Add(Task.Run(() => RehearseDefinitions(library)));
        foreach (var model in new[] { "levels/SceneLobby", "models/soldier" })
            _loads.Add(Task.Run(() => library.Load<Model>(model)));
    }

    /// <summary>Reads the definitions once, so that the parser's code is already compiled when the game's own world reads them.</summary>
    static void RehearseDefinitions(Library library)
    {
        using var world = new World(new Host { Library = library });
        world.Resources.Load<DefinitionHolderProject>("DefinitionHolder");
    }
}
