/*
 * Checks the zombie mode: its phases, its winners, the change of dead players into zombies, and
 * the level that is generated from a seed. The match tests advance a battle by hand through
 * preparation, countdown and fight, and set the model's timer where waiting would take too long.
 * The level tests need no match; they build parts in a world of their own, from the game's library
 * or from a small one with a deliberate gap. Levels must come out the same for server and clients,
 * as each side builds its own.
 */
using Core.EventSystem;
using Tests.Simulation;

namespace Tests.MatchFlow;

public class ZombieEscapeTests
{
    /// <summary>
    /// The progress runs up to 255. After 20 of 60 s it is 255 / 3 = 85.
    /// </summary>
    [Fact]
    public void TheMasterCanShortenThePreparation()
    {
        using var battle = Match.ZombieEscape(prepareSeconds: 60).Begin();
        var model = battle.Get<ManagerNetworkModelsMatchZombieEscape>().Model;
        battle.Run(20);
        Assert.Equal((MatchState.Prepare, 300), (model.State.Value, model.Timer.Value));
        Assert.InRange(model.PrepareMatchProgress.Value, 84, 85);
        // With 10 s left after 20 s, the progress becomes 20 / 30 of 255 = 170. The later message
        // of 30 s must not lengthen the wait again; it would give 20 / 50 of 255 = 102.
        battle.OnMatchMakingLeftSeconds.Dispatch(this, new(10));
        battle.OnMatchMakingLeftSeconds.Dispatch(this, new(30));
        battle.Run(0.1);
        Assert.InRange(model.PrepareMatchProgress.Value, 169, 171);
        battle.Run(10);
        // The shortened preparation has ended after about 30 s instead of 60, and the countdown
        // begins at 5.
        Assert.Equal((MatchState.CountDown, 5), (model.State.Value, model.Timer.Value));
        battle.Run(5);
        Assert.Equal((MatchState.Battle, 300), (model.State.Value, model.Timer.Value));
    }

    [Theory]
    [InlineData(true, TeamNumber.First)]
    // If no human is left, the zombies win.
    [InlineData(false, TeamNumber.Second)]
    public void HumansWinIfOneOfThemLasts(bool oneLasts, TeamNumber winner)
    {
        using var battle = Match.ZombieEscape(prepareSeconds: 60).Begin();
        var model = battle.Get<ManagerNetworkModelsMatchZombieEscape>().Model;
        // Skips the preparation, so 5.2 s are enough to get through the countdown of 5 s.
        battle.OnStartMatch.Dispatch(this, GameEventArgs.Empty);
        battle.Run(5.2);
        Assert.Equal(MatchState.Battle, model.State.Value);
        // The first of the pair is the human, the second the zombie. Either the time runs out
        // while the human lives, or he is killed and no human is left.
        var pair = battle.AddPair();
        if (oneLasts)
            model.Timer.Value = 1;
        else
            battle.Kill(pair[0], pair[1]);
        battle.Run(1.1);
        var result = battle.Get<ManagerNetworkModelMatchResult>();
        Assert.Equal((true, false, winner), (result.MatchIsCompleted.Value, result.IsDraw, result.WinnerTeam));
    }

    /// <summary>
    /// Kills one player 300 times. Each death must give him a new zombie with full health, while
    /// old characters are cleared away and his statistics go on.
    /// </summary>
    [Fact]
    public void WhoeverDiesGoesOnAsAZombieAndSoForEver()
    {
        using var battle = Match.ZombieEscape(prepareSeconds: 0).Play();
        // Every player starts as a human, whatever team the master names, and gets his character without asking.
        var player = battle.Join(1, TeamNumber.Second);
        var start = battle.Server.Get<ManagerServerZombieEscapeMapGenerator>().GeneratedParts[0].CurrentSpawnPoint!;
        var last = battle.Find(player);
        Assert.Equal((TeamNumber.First, "def_character"), (last.Model.Team.Value, last.Model.DefinitionID));
        Assert.InRange(Vector3.Distance(player.Position, start.Transform.Position), 0, start.Radius + 0.1f);

        // Another human must be left, or the match would end.
        battle.Server.CreateCharacter(TeamNumber.First, start.Transform.Position);
        var killer = battle.Server.CreateCharacter(TeamNumber.Second, start.Transform.Position);
        // The player, still human, kills the zombie once. This is the single frag that the
        // statistics must still show after 300 further lives.
        battle.Server.Kill(killer, last);
        // 300 rounds of 0.5 s take 150 s, which is within the 300 s of the battle.
        for (var death = 0; death < 300; death++)
        {
            battle.Server.Kill(last, killer);
            battle.Run(0.5);
            var next = battle.Find(player);
            // A zombie is a new character each time, unlike the team fight, where the same
            // character is revived.
            Assert.NotSame(last, next);
            Assert.Equal(
                (TeamNumber.Second, "def_zombie_undead", StateCharacter.Live, next.Definition.health),
                (next.Model.Team.Value, next.Model.DefinitionID, next.Model.State.Value, next.Health())
            );
            player.Look = -player.Look;
            Assert.True(player.IsPlaying);
            last = next;
        }
        // A snapshot holds at most 255 characters, so those of earlier lives must be removed.
        Assert.InRange(battle.Server.Get<ManagerNetworkModelsCharacters>().Models.Count, 4, 20);
        // The statistics add up all lives of the player.
        var statistic = battle.Server.Get<ManagerGameStatistic>();
        // Asked with the ID of the latest character, although the frag and nearly all the deaths
        // belong to earlier ones.
        Assert.Equal((1, 300), (statistic.GetCharacterFrags(last.ID), statistic.GetCharacterDeaths(last.ID)));

        // A zombie who is sent back keeps his claws, whatever he has equipped in the lobby.
        var claws = last.CurrentActiveWeapon;
        battle.Close(player);
        player = battle.Join(1, TeamNumber.Second);
        // The same weapon object must come back, not an equal one made anew.
        Assert.Same(claws, battle.Find(player).CurrentActiveWeapon);
    }

    [Fact]
    public void WhoNeverGotACharacterGetsNothing()
    {
        using var battle = Match.ZombieEscape(prepareSeconds: 0).Play();
        // The first character gets the id 0, which a player without a character also has as his controlled id.
        var first = battle.Server.CreateCharacter(TeamNumber.First, default);
        Assert.Equal(default, first.ID);
        // Gives the character with the id 0 some frags, which would show up at the player if his
        // default id were taken for a real one.
        battle.Server.Get<ManagerGameStatistic>().CharactersFrags[first.ID] = 5;
        var state = battle.Server.Announce(1, TeamNumber.First);
        // Without a preset no character can be created for him, though he is connected.
        state.presets.Clear();
        var player = battle.Add(state);
        // Longer than the countdown of 5 s, so the battle is running when the frags are checked.
        battle.Run(5.5);
        Assert.Equal(0, player.Get<ManagerNetworkModelGlobalGameData>().Frags);
        battle.Server.Get<ManagerNetworkModelsMatchZombieEscape>().Model.Timer.Value = 1;
        battle.Run(1.1);
        var report = Assert.IsType<MessagePeerMatchEnd>(Assert.Single(battle.Server.Reports));
        // The report is still sent, but contains neither reward nor rating for him.
        Assert.Equal((0, 0), (report.Rewards.Count, report.Ratings.Count));
    }

    /// <summary>
    /// Builds seed 5 for both sides and seed 6 for comparison. Names and positions must depend on
    /// the seed alone, while layers and visibility depend on the side.
    /// </summary>
    [Fact]
    public void OneSeedGivesOneLevelToServerAndClients()
    {
        using var world = new World(new Host { Library = ServerBattle.Library });
        var client = ZombieEscapeMapGenerator.BuildMap(world, 5, serverMap: false);
        var server = ZombieEscapeMapGenerator.BuildMap(world, 5, serverMap: true);
        var other = ZombieEscapeMapGenerator.BuildMap(world, 6, serverMap: false);
        Assert.Equal(Describe(client), Describe(server));
        Assert.NotEqual(Describe(client), Describe(other));

        Assert.Equal(9, client.Count);
        Assert.Equal(("EscapeStart", "EscapeEnd"), (client[0].Object.Name, client[^1].Object.Name));
        // Pairs each part with its successor. The exit of one must meet the entrance of the next
        // within a millimetre, or there would be a gap or a step in the level.
        foreach (var (part, next) in client.Zip(client.Skip(1)))
            Assert.Equal(0, Vector3.Distance(part.ConnectorOut.Position, next.ConnectorIn.Position), 0.001f);

        Assert.Equal((0, true), Look(server));
        Assert.Equal((0, false), Look(client));

        static IEnumerable<(string, Vector3)> Describe(List<MapPart> level) =>
            level.Select(part => (part.Object.Name, part.Transform.Position));

        // The number of colliders on the other side's layer, and whether the level is invisible, as on a server.
        static (int, bool) Look(List<MapPart> level)
        {
            var colliders = new List<Collider>();
            var renderers = new List<Renderer>();
            foreach (var part in level)
            {
                part.Object.GetAllBelow(colliders);
                part.Object.GetAllBelow(renderers);
            }
            // A level counts as the server's if none of its renderers is enabled. The colliders
            // are then counted on the layer that this side must not use, so 0 is expected for
            // both.
            var isServers = renderers.TrueForAll(renderer => !renderer.IsEnabled);
            return (
                colliders.Count(collider => collider.Object.Layer == (isServers ? PhysicsLayers.Level : PhysicsLayers.ServerLevel)),
                isServers
            );
        }
    }

    /// <summary>
    /// Checks the start and middle parts one by one, so a failure names the part by its path.
    /// </summary>
    [Fact]
    public async Task EveryPartCanBeRunThrough()
    {
        var config = new ZombieEscapeMapConfig();
        foreach (var path in (string[])[.. config.StartMapPart, .. config.MapParts])
        {
            // A new world for each part keeps the ground of the others out of the search.
            using var world = new World(new Host { Library = ServerBattle.Library });
            var part = world.Copy(world.Resources.Load<MapPart>(path)!);
            await part.Object.Add<WalkableArea>().Bake();
            var way = new NavPath();
            // A start part is entered at its spawn point, a part without one at its entrance.
            Assert.True(
                world.Navigation.FindPath(
                    (part.CurrentSpawnPoint?.Transform ?? part.ConnectorIn).Position,
                    part.ConnectorOut.Position,
                    way
                ),
                path
            );
            Assert.InRange(way.Length, 70, 90);
        }
    }

    /// <summary>
    /// A part of length 0 must be refused with its name, so that the faulty template can be found
    /// among the others. Only "Short" sets a length here; "Long" keeps the default.
    /// </summary>
    [Fact]
    public void APartWithoutLengthIsRefusedByName()
    {
        var library = new Library();
        library.AddSettings(
            "ZombieEscapeMapConfig",
            _ => new ZombieEscapeMapConfig
            {
                StartMapPart = ["Long"],
                MapParts = ["Long", "Short"],
                EndMapPart = ["Long"],
            }
        );
        library.AddTemplate("Long", part => part.Add<MapPart>());
        library.AddTemplate("Short", part => part.Add<MapPart>(map => map.Length = 0));
        using var world = new World(new Host { Library = library });
        var error = Assert.Throws<InvalidOperationException>(() => ZombieEscapeMapGenerator.BuildMap(world, 1, serverMap: true));
        Assert.Contains("\"Short\" is 0 m long", error.Message);
    }

    [Fact]
    public void ALevelWithoutABeginningIsRefused()
    {
        var library = new Library();
        library.AddSettings(
            "ZombieEscapeMapConfig",
            _ => new ZombieEscapeMapConfig
            {
                StartMapPart = ["Street"],
                MapParts = ["Street"],
                EndMapPart = ["Street"],
            }
        );
        // Both connectors are filled with the part's own transform, while the spawn point stays
        // unset and must be what the error is about.
        library.AddTemplate("Street", part => part.Add<MapPart>(map => map.ConnectorIn = map.ConnectorOut = part.Transform));
        using var world = new World(new Host { Library = library });
        // The manager is constructed before Assert.Throws runs, so only an exception from
        // Initialize itself counts.
        var error = Assert.Throws<InvalidOperationException>(
            new ManagerServerZombieEscapeMapGenerator(Match.ZombieEscape(0).Info, world).Initialize
        );
        Assert.Contains("\"Street\" begins the level and has no spawn point", error.Message);
    }
}
