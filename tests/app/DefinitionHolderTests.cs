/*
 * Checks how DefinitionAggregator combines the manual, project and scene holders, and how the
 * manual holder takes in definitions. Make stamps a definition with an id and an origin, and Read
 * casts it back to tell which holder answered. xUnit builds a new instance for every test, so
 * _world and _manual start fresh each time.
 */
namespace Tests.Shell;

public class DefinitionHolderTests
{
    readonly World _world = new();
    readonly DefinitionHolderManual _manual = new([]);

    sealed class Named : DefinitionAsset
    {
        public string From = "";
    }

    sealed class Bringer : DefinitionAsset, IDefinitionExtender
    {
        public List<IDefinition> ExtendDefinition { get; } = [];
    }

    static Named Make(string id, string from) => new() { definitionId = id, From = from };

    static string Read(IDefinition definition) => ((Named)definition).From;

    [Fact]
    public void TheHoldersAnswerInTheirOrder()
    {
        DefinitionAggregator all = new(
            new(new[] { "both", "project", "all" }.ToDictionary(id => id, IDefinition (id) => Make(id, "project"))),
            _manual
        );
        _manual.AddOrReplaceDefinition(Make("all", "manual"));
        var scene = _world.Create("Definitions").Add<DefinitionHolderScene>();
        foreach (var id in new[] { "both", "scene", "all" })
            scene.definitionPrefabs.Add(id, Make(id, "scene"));
        all.SetSceneDefinitionHolder(scene);

        // The indexer asks manual, then scene, then project, so "both" is answered by the scene.
        Assert.Equal(["manual", "scene", "project", "scene"], new[] { "all", "both", "project", "scene" }.Select(id => Read(all[id])));
        // TryGetDefinition puts the project before the scene, so the same "both" now gives
        // "project".
        Assert.Equal(
            ["manual", "project", "project", "scene"],
            new[] { "all", "both", "project", "scene" }.Select(id => all.TryGetDefinition(id, out var found) ? Read(found) : "")
        );
        // Enumeration joins manual, project and scene without removing duplicates: 1 + 3 + 3
        // entries, with "all" three times.
        Assert.Equal(["all", "both", "project", "all", "both", "scene", "all"], all.Select(entry => entry.Key));

        // Destroying the scene object is enough to end its answers; the aggregator gets no further
        // call.
        scene.Object.Destroy();
        Assert.Equal("project", Read(all["both"]));
        Assert.False(all.TryGetDefinition("scene", out _));
        // One manual and three project entries remain, and "all" still counts twice.
        Assert.Equal(4, all.GetDefinitions(typeof(IDefinition)).Count);
        Assert.Equal("DefinitionId:scene not find!", Assert.Throws<ExceptionDefinition>(() => all["scene"]).Message);
        Assert.Equal("DefinitionId: not find!", Assert.Throws<ExceptionDefinition>(() => all[""]).Message);
    }

    [Fact]
    public void ADefinitionAddedByCodeBringsItsOthersAndReplacesOlderOnes()
    {
        _manual.AddOrReplaceDefinition(Make("part", "old"));
        // Adding the whole also adds the part it lists, which replaces the older definition with
        // that id.
        _manual.AddOrReplaceDefinition(new Bringer { definitionId = "whole", ExtendDefinition = { Make("part", "new") } });

        Assert.Equal("new", Read(_manual["part"]));
        Assert.IsType<Bringer>(_manual["whole"]);
    }
}
