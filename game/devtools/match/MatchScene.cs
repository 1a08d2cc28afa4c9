namespace Game.DevTools;

/// <summary>
/// Sets up a match, hosts it in this process and fills it with bots. Leaving the match leads back to the set-up. Its arguments
/// start a match at once: the mode, then optionally the map and the number of players.
/// </summary>
[SceneGroup(SceneGroup.Battle)]
public class MatchScene : DeveloperScene
{
    ManagerApplicationClient? _ownApplication;

    public override bool NeedsWholeWindow => true;

    protected Container Services { get; private set; } = null!;

    /// <summary>Available from <see cref="OpenSetup"/> on.</summary>
    protected LocalMatches Matches { get; private set; } = null!;

    public override void Open(IReadOnlyList<string> arguments) =>
        Matches.Host(
            arguments[0],
            arguments.ElementAtOrDefault(1),
            int.TryParse(arguments.ElementAtOrDefault(2), out var players) ? players : null
        );

    protected override void Build()
    {
        var application = World.Find<ApplicationInitializer>()?.managerApplication;
        if (application is null)
        {
            application = _ownApplication = new(World);
            application.Initialize();
        }
        Services = application.Container;
        // A match must end while the application's services still run.
        World.Quitting += EndMatches;
        BuildSteps();
    }

    protected virtual void BuildSteps()
    {
        OpenSetup();
        Check("The set-up is open", IsSetupOpen);
    }

    protected void OpenSetup() => Matches = new(Services);

    protected bool IsSetupOpen() =>
        Services.Resolve<GUIManager>().History.Any(screen => screen.ViewDescription == GUIMap.DevelopMatchConfig);

    protected override void Destroyed()
    {
        World.Quitting -= EndMatches;
        EndMatches();
        _ownApplication?.Dispose();
    }

    void EndMatches() => Matches?.Dispose();
}
