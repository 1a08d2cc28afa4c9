namespace Game.Match;

/// <summary>Registers the bots' template, settings and level markers.</summary>
public static class AiContent
{
    public const string SoldierBrain = "Ai/SoldierBrain";

    public static void Register(Library library)
    {
        library.AddTemplate(SoldierBrain, brain => brain.Add<AiAdapterBehaviourTree>(agent => agent.Graph = SoldierTree.Build));
        library.AddMarker("covers", marker => marker.Object.Add<HideawayMapContainer>());
        library.AddMarker("snipers", marker => marker.Object.Add<SniperPositionsContainer>());

        // The arenas are small: with a larger radius most tasks would be looked for outside their walls.
        library.AddSettings(ConfigTeamFightTacticsCenter.Path, _ => new ConfigTeamFightTacticsCenter { RandomRadiusCharacter = 15 });

        // Bots only consider the tasks of the highest priority, so any weight for nearby enemies pulls a whole team to one point.
        library.AddSettings(
            ConfigCapturePointTacticsCenter.Path,
            _ => new ConfigCapturePointTacticsCenter { PriorityDefendAroundCapturePoint = 0, AroundAreaCapturePoint = 15 }
        );
    }
}
