/*
 * Checks the client's views of things on the battlefield: tracers, grenades, explosions, pickups,
 * capture points, markers and the animator hook, along with the component container they are built
 * on. Tests that need a match use a Range or a ClientStage, change a model directly and then read
 * what the view shows; the rest build a bare World with just the parts they need. Some views react
 * as soon as the model changes, while others need a frame, which is why only some checks have a
 * Run or Step before them.
 */
using Client.Views;
using Game.Components;
using Game.Views;
using Tests.ClientMatch;

namespace Tests.Views;

public class BattleObjectViewsTests
{
    [Theory]
    [InlineData(299, PhysicsLayers.Level, 299)]
    [InlineData(301, PhysicsLayers.Level, 500)]
    [InlineData(20, PhysicsLayers.ClientHitBoxes, 500)]
    public void ATracerEndsAtTheFirstWallWithinReachAndReturnsToItsPool(float distance, int layer, float end)
    {
        using var range = new Range();
        // The wall is 1 thick and its centre lies half of that further away, so its near face is
        // exactly at the distance: a centre at 299.5 gives a face at 299.
        range.AddWall(new(0, 0, distance + 0.5f), new(10, 10, 1), layer);
        var tracers = range.Stage.Get<ManagerViewProjectiles>();
        var template = range.World.Resources.Require<ViewFastBulletProjectile>(WeaponLook.All[0].TracerPath);

        // The direction is three units long on purpose of the check: the end must not depend on
        // its length. With no wall found the tracer flies to 500, as it does for a wall at 301 or
        // for a hit box at 20.
        tracers.CreateFastProjectile(Vector3.UnitY, Vector3.UnitZ * 3, template);
        var bullet = (ViewFastBulletProjectile)Assert.Single(tracers.Projectiles);
        Assert.Equal(end, bullet.To.Z, 0.01f);

        // Time for the whole flight and the rest after it, plus a margin, so that the bullet is
        // back in its pool before the next shot.
        range.Run(end / template.MoveSpeed + template.LifeTimeAfterMoveCompleted + 0.1);
        tracers.CreateFastProjectile(Vector3.UnitY, Vector3.UnitZ, template);
        // A single entry shows that the first bullet had left the list, and the same object shows
        // that it was used again.
        Assert.Same(bullet, Assert.Single(tracers.Projectiles));
    }

    [Fact]
    public void EachGrenadeIsMarkedInItsOwnColorAndIsHeardOnceWithOrWithoutMarks()
    {
        using var range = new Range();
        var stage = range.Stage;
        var visualizer = stage.Get<ManagerGrenadeVisualizer>();
        var own = stage.AddGrenade(new(0, 0, 5));
        visualizer.StartVisualize(TeamNumber.First);
        // One grenade was there before the marking began and this one comes after it; both must
        // get a marker.
        var hostile = stage.AddGrenade(new(0, 0, 9), team: TeamNumber.Second);
        range.Run(0.1);
        Assert.True(Marker(own).MarkerRoot.Active && Marker(hostile).MarkerRoot.Active);
        Assert.Equal(stage.Get<ClientViewConfig>().GetTeamColor(UnionType.Union), Marker(own).Renderer.Material!.Color);
        Assert.Equal(stage.Get<ClientViewConfig>().GetTeamColor(UnionType.Enemy), Marker(hostile).Renderer.Material!.Color);

        own.State.Value.Value = DestroyableState.Destroyed;
        range.Run(0.05);
        Assert.False(Marker(own).MarkerRoot.Active);
        Assert.Equal(1, range.Playing("explosionGrenade"));

        visualizer.StopVisualize();
        Assert.False(Marker(hostile).MarkerRoot.Active);
        hostile.State.Value.Value = DestroyableState.Destroyed;
        // Without marks the explosion must still be heard, so the count goes from one to two. No
        // frame runs in between, so the sound starts with the change of state itself.
        Assert.Equal(2, range.Playing("explosionGrenade"));

        ClientComponentCircleMarker Marker(ModelGrenadeProjectile grenade) =>
            stage.Get<ManagerViewGameProjectiles>().GetViewController(grenade.ID).ViewRoot.Get<ClientComponentCircleMarker>()!;
    }

    [Fact]
    public void ManyExplosionsLightUpTheirSurroundingsOnceASecond()
    {
        using var range = new Range();
        var flares = new List<int>();
        var brightest = 0f;
        var last = 0f;
        for (var frame = 0; frame < 180; frame++)
        {
            // Six grenades explode each second, 18 in the three seconds, yet only three may cause
            // a flash.
            if (frame % 10 == 0)
                range.Stage.AddGrenade(new(frame % 4, 0, 5)).State.Value.Value = DestroyableState.Destroyed;
            range.Run(1 / 60.0);
            var light = LightAt(new(2, 1, 7));
            // Each frame that is brighter than the one before counts as a flare, so a rise spread
            // over several frames would be counted several times.
            if (light > last)
                flares.Add(frame);
            brightest = Math.Max(brightest, light);
            last = light;
        }

        // The light rises and fades each time, so that there are at most three changes in any second.
        Assert.Equal(3, flares.Count);
        // Explosions come ten frames apart, so the next flash can start up to that much later than
        // the full second of 60 frames.
        Assert.All(flares.Zip(flares.Skip(1)), pair => Assert.InRange(pair.Second - pair.First, 60, 70));
        Assert.True(brightest > 1);
        Assert.Equal(0, last);

        // Adds up the point lights at a place, each fading linearly to nothing at its range: an
        // intensity of 2 with a range of 10 adds 1 at a distance of 5.
        float LightAt(Vector3 place) =>
            range
                .World.Visuals.Lights.ToArray()
                .Where(light => light.Kind == LightKind.Point)
                .Sum(light => light.Intensity * Math.Max(0, 1 - Vector3.Distance(light.Transform.Position, place) / light.Range));
    }

    [Fact]
    public void NeitherAModelWithoutAViewNorAFailedViewLeavesItsMapObjectBehind()
    {
        using var range = new Range();
        var stage = range.Stage;
        var view = ((IDefinitionComponented)stage.Get<IDefinitionHolder>()["Def_Consumable_Grenade"])
            .Components.Values.OfType<DefinitionComponentView>()
            .Single();
        // Taken before the failure, since the map object made for the grenade must be gone again
        // after the exception.
        var roots = range.World.Scene.Roots.Count;

        // The figure lacks a component that the grenade's view asks for, so creating the view
        // fails after the template has been replaced.
        view.ViewTemplate = new(CharacterTemplates.Figure, range.World.Resources);
        Assert.Contains("missing component", Assert.Throws<InvalidOperationException>(() => stage.AddGrenade(default)).Message);
        Assert.Equal(roots, range.World.Scene.Roots.Count);

        // Has a map object and a model but no view component, so its map object must be cleaned up
        // without the help of a view.
        var bare = new DefinitionGrenade
        {
            definitionId = "bare",
            components =
            [
                new DefinitionMapObjectComponent { ClientTemplate = new(MatchContent.ClientAnchor, range.World.Resources) },
                new DefinitionComponentModelCreatorGrenadeConsumable(),
            ],
        };
        var scene = range.World.Create("Definitions").Add<DefinitionHolderScene>();
        scene.definitionPrefabs.Add("bare", bare);
        stage.Application.Resolve<DefinitionAggregator>().SetSceneDefinitionHolder(scene);
        var models = stage.Get<ManagerNetworkModelsProjectiles>();
        models.CreateModel("bare", new(77));
        // The object's name holds the model's ID and the name of its template, which lets the test
        // find it without a view.
        Assert.NotNull(range.World.Find("**CNT**_77_ClientAnchor"));
        models.RemoveModel(new(77));
        Assert.Null(range.World.Find("**CNT**_77_ClientAnchor"));
    }

    [Fact]
    public void PickupsShowTheirCooldownAndCapturePointsTheirOwnersSide()
    {
        using var stage = ClientStage.Join(Constants.Matches.CAPTURE_POINT);
        stage.Play();
        stage.Run(0.5);
        var pickup = stage.Get<ManagerViewMapObjects>().ViewControllers.First();
        var model = (ModelHealMapObject)pickup.Model;
        var timer = pickup.ViewRoot.Get<ClientComponentCooldownSetMaterial>()!.Renderer;
        var point = stage.Get<ManagerViewCapturePoints>().ViewControllers.First();
        Assert.False(timer.IsRunning);

        model.State.Value.Value = DestroyableState.Destroyed;
        model.Cooldown.Value.Value = 51;
        // No frame has run since the state changed, so the timer must react to the model directly.
        Assert.True(timer.IsRunning);
        Assert.Equal(0.8f * MathF.PI, timer.Material!.GetNumber("_Progress"), 0.01f);

        (StateCapturePoint State, TeamNumber Owner, UnionType Shown)[] steps =
        [
            (StateCapturePoint.Captured, TeamNumber.First, UnionType.Union),
            (StateCapturePoint.CaptureInProcess, TeamNumber.Second, UnionType.Union),
            (StateCapturePoint.Captured, TeamNumber.Second, UnionType.Enemy),
        ];
        // In the second step the owner is already the other team, but the trail keeps the union's
        // colour until the third step reports the point as captured.
        foreach (var (state, owner, shown) in steps)
        {
            point.Model.State.Value = state;
            point.Model.TeamOwner.Value = owner;
            Assert.Equal(stage.Get<ClientViewConfig>().GetTeamColor(shown), point.TrailRenderer.Colors.At(0));
        }
    }

    [Fact]
    public void AContainerFindsComponentsByIdAndRefusesTwinsAndASecondStart()
    {
        using var world = new World();
        var root = world.Create("Entity");
        var container = root.Add<UniversalComponentContainer>();
        new Container().Inject(container);
        var named = root.Add<ClientComponentColliderList>(list => list.ID = "list");
        var twin = root.Add<ClientComponentGrenade>(grenade => grenade.ID = "list");
        // The failed start must not count as one: once the twin has another ID, Init has to
        // succeed on the same container.
        Assert.Contains("already exist component with id: list", Assert.Throws<InvalidOperationException>(() => container.Init()).Message);

        twin.ID = "";
        container.Init();

        Assert.Same(named, container.GetCustomComponent<ClientComponentColliderList>("list"));
        Assert.Same(twin, container.GetCustomComponent<ClientComponentGrenade>());
        // The ID alone decides which component is found, so a wrong type is an error and not a
        // missing component.
        Assert.Throws<InvalidCastException>(() => container.GetCustomComponent<ClientComponentGrenade>("list"));
        Assert.Contains("already inited", Assert.Throws<InvalidOperationException>(() => container.Init()).Message);
    }

    [Fact]
    public void ASingleShotOnTheServerReachesTheWeaponsModelOnTheClient()
    {
        using var stage = ClientStage.Join();
        stage.Play();
        stage.Run(1);
        stage.Press(Key.Digit2);
        stage.Run(1.5);
        var shots = 0;
        // Subscribed only after the change of weapon has had time to arrive, because
        // CurrentWeaponID picks the model to listen to.
        stage.Get<ManagerNetworkModelsWeapons>().Models[stage.Character!.CurrentWeaponID.Value].OnShoot.AddSubscription((_, _) => shots++);

        stage.Press(Key.MouseLeft);
        stage.Run(0.5);

        Assert.Equal(1, shots);
    }

    [Fact]
    public void AMarkerFacesItsCameraAndKeepsItsSizeOnTheScreen()
    {
        using var world = new World();
        var camera = world.Create("Camera").Add<Camera>(lens => lens.FieldOfView = 30);
        camera.Transform.Position = new(8, 0, 0);
        var marker = world.Create("Marker");
        marker.Add<Billboard>().SetTarget(camera.Transform);
        marker.Add<ScalerByCamera>().SetCamera(camera);

        world.Step(0.01);
        // With the camera gone, the next step must neither fail nor turn or scale the marker
        // differently.
        camera.Object.Destroy();
        world.Step(0.01);

        Assert.True(Vectors.Angle(marker.Transform.Forward, Vector3.UnitX) < 0.1f);
        // The expected scale of 4 belongs to a distance of 8 and a field of view of 30; changing
        // either in the set-up changes it.
        Assert.Equal(new Vector3(4), marker.Transform.LocalScale);
    }

    [Fact]
    public void ACapturePointsBeaconDoesNotFillThePicture()
    {
        using var range = new Range();
        var point = range.World.Copy(range.World.Resources.Require<SceneObject>(MatchContent.CapturePointView));
        var beacon = point.Transform.GetPart("Beacon");
        var camera = range.World.Create("Eye").Add<Camera>();
        // The limit lies between 1.9 and 2.1. The third entry goes back out, so the beacon must
        // also reappear.
        foreach (var (distance, isDrawn) in new[] { (2.1f, true), (1.9f, false), (2.1f, true) })
        {
            camera.Transform.Position = beacon.Position + distance * Vector3.UnitX;
            range.Run(0.1);
            Assert.Equal(isDrawn, beacon.Object.Get<Renderer>()!.DrawDistance > 0);
        }
    }

    [Fact]
    public void ACapturePointsTrailStartsOnItsEdge()
    {
        using var world = new World(new Host { Clock = new ManualClock() });
        var point = world.Create("Point").Add<ViewCapturePoint>();
        point.Transform.Position = new(10, 1, 0);
        point.Radius = 4;
        point.Trail = point.Object.AddChild("Trail").Transform;

        world.Step(0.01);

        // The centre at 10 plus the radius of 4 gives 14 along X, and the height stays that of the
        // point.
        Assert.Equal(new Vector3(14, 1, 0), point.Trail.Position);
    }

    [Theory]
    [InlineData(true, true, true, false)]
    [InlineData(true, false, true, true)]
    [InlineData(false, true, false, false)]
    public void AStateSetsItsFlagWhenItBeginsAndWhenItHasPlayedThrough(bool setsAtEnter, bool setsAtExit, bool during, bool after)
    {
        using var world = new World(new Host { Clock = new ManualClock() });
        var graph = new AnimatorGraph();
        graph.Declare("Busy", ParameterKind.Bool);
        var hook = new SetAnimatorParamsBehaviour("Busy")
        {
            NeedSetEnter = setsAtEnter,
            NeedSetExit = setsAtExit,
            ValueEnter = true,
        };
        var layer = graph.AddLayer("Base");
        // Nothing leads out of Work, so the exit value can only come from the clip having played
        // through, not from a change of state.
        layer.AddState("Idle").To(layer.AddState("Work", "Work").Hook(hook), 0).On("Start");
        var animator = world
            .Create("Figure")
            .Add<Animator>(made =>
            {
                made.Graph = graph;
                made.Clips = [new("Work", 1, [])];
            });

        animator.SetTrigger("Start");
        animator.Advance(0.1f);
        // The clip lasts one second. This stops about halfway, and the 0.6 further down goes past
        // the end, since 0.5 + 0.6 = 1.1.
        animator.Advance(0.5f);
        Assert.Equal(during, animator.GetBool("Busy"));
        animator.Advance(0.6f);
        // ValueExit is not set, and the flag ends up false where the exit is used. Without the
        // exit, the value from the entry stays: true in the second case.
        Assert.Equal(after, animator.GetBool("Busy"));
    }
}
