/*
 * Checks the frame around a match: how clock time becomes ticks, how a failing step is handled,
 * which matches can be built, what a finished battle leaves behind and how the level serves as a
 * physical space. Tests of a running match own a ServerBattle, whose clock they advance by hand
 * before World.Step runs the steps that are due. The tests of the level's copy and of the separate
 * physics scene use a bare World with a few objects instead, so their expected positions can be
 * worked out from the setup.
 */
using EngineCore.CoroutineSystem;

namespace Tests.Simulation;

public class BattleTests
{
    [Fact]
    public void EachCallbackOfTheEngineHoldsOneStepHoweverItTrembles()
    {
        using var battle = new ServerBattle();
        var ticks = battle.Get<ManagerServerGameTicks>();
        var random = new Random(3);
        battle.World.Step(World.FixedStep);
        var before = ticks.Tick;
        var late = 0.0;
        for (var i = 1; i <= 300; i++)
        {
            var next = random.NextDouble() * 0.005;
            // Taking off the previous delay keeps the delays from adding up. After i rounds the
            // clock stands at i steps plus the latest delay of less than 5 ms, so a callback may
            // come a little late but never early, and one step is due each time.
            battle.Clock.Advance(World.FixedStep + next - late);
            late = next;
            battle.World.Step(World.FixedStep);
            Assert.Equal(before + i, ticks.Tick);
        }

        // After a stall, all missed steps run at once.
        battle.Clock.Advance(1);
        battle.World.Step(World.FixedStep);
        // One second holds 30 steps, hence 300 + 30. The ten seconds below would hold 300, yet
        // only a single step follows, which gives 331.
        Assert.Equal(before + 330, ticks.Tick);

        // After a long one, the battle goes on where it was.
        battle.Clock.Advance(10);
        battle.World.Step(World.FixedStep);
        Assert.Equal(before + 331, ticks.Tick);
    }

    /// <summary>
    /// The first callback runs step 1, and the second has ten due. Steps 2 and 3 pass and step 4
    /// throws, which ends that callback with the count at 4. The third callback runs the remaining
    /// seven although the clock has not moved, 4 + 7 = 11, so the failed step counts as done.
    /// </summary>
    [Fact]
    public void AStepThatFailsIsReportedOnceAndNotRepeated()
    {
        using var battle = new ServerBattle();
        var time = (TimeProviderManual)battle.Get<ICoroutineManager>().TimeProvider!;
        var steps = 0;
        time.OnUpdate += () =>
        {
            if (++steps == 4)
                throw new InvalidOperationException("The fourth step.");
        };
        battle.World.Step(World.FixedStep);
        battle.Clock.Advance(10 * World.FixedStep);
        battle.World.Step(World.FixedStep);
        Assert.Equal("The fourth step.", Assert.Single(battle.Errors).Message);
        Assert.Equal(4, steps);
        battle.World.Step(World.FixedStep);
        Assert.Equal(11, steps);
        battle.Errors.Clear();
    }

    [Theory]
    [InlineData("teamfight")]
    [InlineData("")]
    public void OnlyKnownMatchesAreBuilt(string matchType)
    {
        var error = Assert.Throws<NotImplementedException>(() =>
            MatchBuilder.CreateServerBattleManager(new Container(), new GameInfo { matchType = matchType })
        );
        Assert.EndsWith("Can not create server match by type: " + matchType, error.Message);
    }

    [Fact]
    public void ADisposedBattleLeavesTheApplicationAsItWas()
    {
        using var battle = new ServerBattle();
        battle.Join(1, TeamNumber.First);
        var changes = 0;
        // The completed room is announced twice below, but the value turns true once, so
        // subscribers must hear of a single change.
        battle.Battle.RoomCompleted.OnValueChanged.AddSubscription((_, _) => changes++);
        var events = battle.Get<ManagerNetworkModelGlobalGameData>().BattleEvents;
        events.OnRoomCompleted_PeerOnly.Dispatch(this, new());
        events.OnRoomCompleted_PeerOnly.Dispatch(this, new());
        Assert.Equal((true, 1), (battle.Battle.RoomCompleted.Value, changes));

        battle.EndBattle();
        Assert.Null(battle.Battle.Container.TryResolve<ManagerControllerCharacters>());
        Assert.DoesNotContain(battle.World.Scene.Roots, root => root.Object.Tag == MapObject.TAG);
        // Running on after the end gives any callback that is still attached to the world the
        // chance to fail and show up in Errors.
        battle.Run(0.2);
        Assert.Empty(battle.Errors);
    }

    /// <summary>On a hosting client the battle gets its own copy of the level, so the client can still see and use the original.</summary>
    [Fact]
    public void AHostsLevelIsThereTwice()
    {
        using var world = new World();
        var level = world.Create("Arena");
        level.Tag = "Level";
        level.Layer = PhysicsLayers.Level;
        Add("Wall", PhysicsLayers.Level)
            .Add<BoxCollider>(box =>
            {
                box.Size = new(2);
                box.Center = new(0, 1, 0);
            });
        Add("Gate", PhysicsLayers.Level, isActive: false)
            .Add<SphereCollider>(ball =>
            {
                ball.Radius = 3;
                ball.IsTrigger = true;
            });
        Add("Ladder", 5).Add<CapsuleCollider>(capsule => capsule.Axis = Axis.X);
        Add("Picture", PhysicsLayers.Level);
        world.Create("Elsewhere").Add<BoxCollider>();

        // What gets copied are the level's children with a collider: Picture has none, and
        // Elsewhere is a root of its own. Parts on the Level layer arrive on layer 20, the Ladder
        // keeps its 5, and the Gate stays inactive.
        new LocalHostServerStaticMapInitializer(world).Initialize();
        Assert.Equal(["Arena", "Elsewhere", "Arena_server_level"], world.Scene.Roots.Select(root => root.Object.Name));
        var copies = world.Scene.Roots[2].Children.Select(child => child.Object).ToArray();
        Assert.Equal(
            [("Wall", 20, true), ("Gate", 20, false), ("Ladder", 5, true)],
            copies.Select(copy => (copy.Name, copy.Layer, copy.Active))
        );
        Assert.Equal((new(2), new(0, 1, 0)), (copies[0].Get<BoxCollider>()!.Size, copies[0].Get<BoxCollider>()!.Center));
        Assert.Equal((3, true), (copies[1].Get<SphereCollider>()!.Radius, copies[1].Get<SphereCollider>()!.IsTrigger));
        Assert.All(copies, copy => Assert.Equal(new(1, 2, 3), copy.Transform.Position));

        SceneObject Add(string name, int layer, bool isActive = true)
        {
            var part = level.AddChild(name);
            part.Transform.LocalPosition = new(1, 2, 3);
            part.Layer = layer;
            part.Active = isActive;
            return part;
        }
    }

    [Fact]
    public void TheEdgeOfALevelStopsNothingButWalkersAndPaths()
    {
        using var battle = new ServerBattle(match: new() { matchType = Constants.Matches.TEAM_FIGHT, mapName = "SceneGame_level_4" });
        // The sea lies between the two, and behind the second.
        var onPier = battle.CreateCharacter(TeamNumber.First, new(-26.1f, 0, 4.9f));
        var onQuay = battle.CreateCharacter(TeamNumber.Second, new(-20.4f, 0, -7.2f));
        battle.Step();
        var eye = onPier.CharacterSceneObjectsSettings.PivotShoot.Position;
        Assert.True(battle.Get<ManagerCheckVisibleServer>().CheckVisibleCharacterFromPosition(onQuay.ID, eye));

        battle.WaitForNavigation();
        var water = new Vector3(-27, 0, -25);
        var path = new NavPath();
        // A search may succeed with a path that merely leads towards its goal, so the water counts
        // as reached only if the last corner lies within 1 m of it.
        Assert.False(battle.World.Navigation.FindPath(onQuay.Root.Position, water, path) && Vector3.Distance(path.Corners[^1], water) < 1);

        // He starts at x -20.4 and walks and jumps towards the sea for four seconds. The edge has
        // to hold him before x -22.
        onQuay.SetInputMoveDirection(new(-Vector2.UnitX));
        onQuay.InputJump(true);
        battle.Run(4);
        Assert.InRange(onQuay.Root.Position.X, -22, -20);
    }

    [Fact]
    public void ThingsCanBeTriedOutOnACopyOfTheLevel()
    {
        using var world = new World();
        var ground = world.Create("Ground");
        ground.Transform.Position = new(0, -1, 0);
        // With a height of 2 around y -1, the top of the ground lies at y 0. A ball of radius 0.5
        // that is let go at y 1 therefore comes to rest with its centre at 0.5.
        ground.Transform.LocalScale = new(10, 2, 10);
        ground.Layer = PhysicsLayers.ServerLevel;
        ground.Add<BoxCollider>();
        using var physics = new ManagerPhysics(world);
        physics.Initialize();
        var ball = world.Create("Ball");
        ball.Transform.Position = new(4, 1, 0);
        ball.Layer = PhysicsLayers.Loose;
        ball.Add<SphereCollider>();
        ball.Add<RigidBody>();
        // The ball belongs to the battle's own physics scene from here on, which the world's step does not simulate.
        physics.SetSceneObjectToPhysicsSimulateScene(ball);
        world.Step(World.FixedStep);
        Assert.Equal(1, ball.Transform.Position.Y);

        for (var i = 0; i < 60; i++)
            physics.Simulate();
        Assert.Equal(0.5f, ball.Transform.Position.Y, 0.02f);
        physics.ReturnSceneObjectToScene(ball, world.Scene);
        Assert.Contains(ball.Transform, world.Scene.Roots);
    }
}
