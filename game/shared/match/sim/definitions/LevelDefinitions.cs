/*
 * Turns the markers in a level into definitions when the component wakes, and adds them to the
 * scene's definition holder. Woken collects the markers below every scene root, and Define maps
 * the kind of each to a new definition or to null. Once they are stored, Woken hands the capture
 * and spawn points to the capture-point match definitions and copies the match's settings into the
 * points.
 */
namespace Game.Match;

/// <summary>Creates a definition for each spawn, capture point and pickup marker in the level's model.</summary>
sealed class LevelDefinitions : Component
{
    /// <summary>What the pickups of all levels share.</summary>
    const string HEAL = "Def_Heal";

    protected override void Woken()
    {
        var definitions = Object.Get<DefinitionHolderScene>()!.definitionPrefabs;
        var marked = new List<Marker>();
        foreach (var root in Object.Scene.Roots)
            root.Object.GetAllBelow(marked, alsoInactive: true);
        foreach (var marker in marked)
        {
            if (Define(marker) is not { } definition)
                continue;
            // The object's name becomes the key in the holder, so two markers of the same name
            // would claim one key.
            definition.definitionId = marker.Object.Name;
            definition.Place = marker.Transform;
            definitions.Add(definition.definitionId, definition);
        }
        // Runs after the loop so that the lists are complete whatever the order of the markers.
        foreach (var match in definitions.Values.OfType<DefinitionMatchCapturePoint>())
        {
            match.capturePoints = [.. definitions.Values.OfType<DefinitionCapturePoint>()];
            match.spawnPoints = [.. definitions.Values.OfType<DefinitionSpawnPoint>()];
            // Matches share the point objects, so with several match definitions the values of the
            // last one stay.
            foreach (var point in match.capturePoints)
            {
                point.captureTime = match.captureTimeSeconds;
                point.captureSelector.yRadius = match.capturePointHeight;
            }
        }
    }

    /// <summary>
    /// Enum.Parse throws if a spawn's team text is not a TeamNumber. A heal marker gets both a map
    /// object component and the static marker, the pair by which ManagerControllerMapObjects picks
    /// what it creates at the start.
    /// </summary>
    DefinitionBase? Define(Marker marker) =>
        marker.Kind switch
        {
            "spawn" => new DefinitionSpawnPoint { teamNumber = Enum.Parse<TeamNumber>(marker.GetText("team") ?? "") },
            "capture" => new DefinitionCapturePoint
            {
                ServerTemplate = new(MatchContent.CapturePoint, World.Resources),
                ClientTemplate = new(MatchContent.ClientAnchor, World.Resources),
                ViewTemplate = new(MatchContent.CapturePointView, World.Resources),
                // Capture_A is point A.
                Name = marker.Object.Name[(marker.Object.Name.LastIndexOf('_') + 1)..],
                captureSelector = { radius = marker.GetNumber("radius") },
            },
            "heal" => new DefinitionComponentedEngineComponent
            {
                components =
                [
                    new DefinitionMapObjectComponent
                    {
                        ServerTemplate = new(MatchContent.HealPoint, World.Resources),
                        ClientTemplate = new(MatchContent.ClientAnchor, World.Resources),
                    },
                    new DefinitionComponentView { ComponentName = "view", ViewTemplate = new(MatchContent.HealPointView, World.Resources) },
                    new DefinitionComponentMapObjectStaticMarker(),
                    new DefinitionComponentModelCreatorHealMapObject(),
                    new DefinitionComponentControllerCreatorHealMapObject(),
                    new DefinitionComponentString { ComponentName = Constants.Components.DEFINITION_LINK, Value = HEAL },
                ],
            },
            _ => null,
        };
}
