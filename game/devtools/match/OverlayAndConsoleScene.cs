/*
 * Shows the developer tools above a match hosted in this process and changes that match through
 * console commands. Build lets MatchScene prepare Services and Matches, connects the tools to the
 * UDP client and then lists the steps. The steps host a team fight and send commands through that
 * same client, while the checks read the outcome from the client's own models through Battle and
 * Characters.
 */
using EngineCore.Aggregators;
using NotEngineApplication.Network.UDP;

namespace Game.DevTools;

/// <summary>The developer overlay above a hosted team fight, which the steps change through the battle console.</summary>
[SceneGroup(SceneGroup.Tools)]
sealed class OverlayAndConsoleScene : MatchScene
{
    readonly SubscribeAggregator _subscriptions = new();
    ManagerDeveloperTools _tools = null!;

    public override bool NeedsWholeWindow => false;

    /// <summary>
    /// Null until the active scene is a SceneGame with a client battle manager. Characters is then
    /// empty, so the check for the bot stays false while the match loads.
    /// </summary>
    Container? Battle => (Matches.Switcher.CurrentActiveScene as SceneGame)?.ClientBattleManager?.Container;

    IEnumerable<ModelCharacter> Characters => Battle?.Resolve<ManagerNetworkModelsCharacters>().Models.Values.ToList() ?? [];

    protected override void Build()
    {
        // Must come first: it sets Services and, through OpenSetup, Matches, which the lines and
        // steps below use.
        base.Build();
        var client = Services.Resolve<IUDPClient>();
        _tools = Services.Make<ManagerDeveloperTools>();
        _tools.SetNetworkClient(client);
        _tools.Initialize();
        _subscriptions.Follow(client.Connected, _tools.SetConnected);
        _subscriptions.ListenEvent(
            _tools.IntentDisconnectClick,
            (_, _) => World.Host.Console.Info("There is no master to disconnect from.")
        );

        Step("Host a team fight", () => Matches.Host(Constants.Matches.TEAM_FIGHT, null, 2));
        Check("The bot has appeared", () => Characters.Any(), 60);
        Send(
            "Add a practice target",
            new CmdCreateCharacter
            {
                teamNumber = TeamNumber.Second,
                y = 1,
                Jumping = true,
            }
        );
        Check("The client sees it", () => Characters.Count() > 1, 5);
        Send("Hurt everybody", new CmdTakeDamageAllCharacters { Damage = 10 });
        Check("They are hurt", () => Characters.All(character => character.Health < character.MaxHealth), 5);
        Send("Add a friendly bot", new CmdCreateBot { teamNumber = TeamNumber.First, MMR = 900 });
        Send("Leave the enemy one life", new CmdTeamChangeHpTeamFight { Team = TeamNumber.Second, Hp = 1 });
        Check("The score shows it", () => Battle!.Resolve<ManagerNetworkModelsMatchTeamFight>().Model.TeamSecondHealth.Value <= 1, 5);

        void Send(string title, CmdConsoleBattleBase command) => Step(title, () => BattleConsoleSender.Send(client, command));
    }

    protected override void Destroyed()
    {
        // Unsubscribing comes first so that a connection change, such as the base class ending the
        // match, cannot reach disposed tools.
        _subscriptions.Unsubscribe();
        _tools.Dispose();
        base.Destroyed();
    }
}
