using Engine;
using Game.Core;
using Game.Definitions;

namespace Game.Match;

/// <summary>
/// The definitions of a level: the rules in its file, and one for each place that its model marks as a spawn, a capture point or a
/// pickup. A new place needs nothing but its mark.
/// </summary>
static class LevelDefinitions
{
    /// <summary>What the pickups of all levels share.</summary>
    const string HEAL = "Def_Heal";

    public static void AddTo(Scene scene) => scene.Create("Definitions").Add<DefinitionHolderScene>(holder =>
    {
        var definitions = holder.definitionPrefabs;
        var marked = new List<Marker>();
        foreach (var root in scene.Roots)
            root.Object.GetAllBelow(marked, alsoInactive: true);
        foreach (var marker in marked)
        {
            if (Define(marker, scene.World.Resources) is not { } definition)
                continue;
            definition.definitionId = marker.Object.Name;
            definition.Place = marker.Transform;
            definitions.Add(definition.definitionId, definition);
        }
        // The rules come from the level's file, when it wakes.
        definitions.OnAddItem.AddSubscription((_, args) =>
        {
            if (args.Value is not DefinitionMatchCapturePoint match)
                return;
            match.capturePoints = [.. definitions.Values.OfType<DefinitionCapturePoint>()];
            match.spawnPoints = [.. definitions.Values.OfType<DefinitionSpawnPoint>()];
        });
    });

    static DefinitionBase? Define(Marker marker, Resources resources) => marker.Kind switch
    {
        "spawn" => new DefinitionSpawnPoint { teamNumber = Enum.Parse<TeamNumber>(marker.GetText("team") ?? "") },
        "capture" => new DefinitionCapturePoint
        {
            ServerTemplate = new(MatchContent.CapturePoint, resources),
            // Capture_A is point A.
            Name = marker.Object.Name[(marker.Object.Name.LastIndexOf('_') + 1)..],
            captureSelector = { radius = marker.GetNumber("radius"), yRadius = 2.5f },
        },
        "heal" => new DefinitionComponentedEngineComponent
        {
            components =
            [
                new DefinitionMapObjectComponent { ServerTemplate = new(MatchContent.HealPoint, resources) },
                new DefinitionComponentMapObjectStaticMarker(),
                new DefinitionComponentModelCreatorHealMapObject(),
                new DefinitionComponentControllerCreatorHealMapObject(),
                new DefinitionComponentString { ComponentName = Constants.Components.DEFINITION_LINK, Value = HEAL },
            ],
        },
        _ => null,
    };
}
