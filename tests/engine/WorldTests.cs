using System.Numerics;
using Engine;

namespace Tests.EngineLayer;

public class WorldTests
{
    readonly List<string> _log = [];

    sealed class Teller : Component
    {
        public List<string> Log = null!;
        public string Name = "";
        public int Place;
        public Action? OnFrame;

        protected override int Order => Place;
        protected override void Woken() => Log.Add($"{Name} woken");
        protected override void Enabled() => Log.Add($"{Name} enabled");
        protected override void Started() => Log.Add($"{Name} started");
        protected override void Frame()
        {
            Log.Add($"{Name} frame");
            OnFrame?.Invoke();
        }
        protected override void Disabled() => Log.Add($"{Name} disabled");
        protected override void Destroyed() => Log.Add($"{Name} destroyed");
    }

    Teller Tell(SceneObject onto, string name, int order = 0) =>
        onto.Add<Teller>(teller => (teller.Log, teller.Name, teller.Place) = (_log, name, order));

    static World NewWorld(Library? library = null) => new(new Host { Clock = new ManualClock(), Library = library ?? new Library() });

    string Told()
    {
        var told = string.Join(", ", _log);
        _log.Clear();
        return told;
    }

    [Fact]
    public void AComponentLivesItsLifeInOrder()
    {
        using var world = NewWorld();
        var parent = world.Create("parent", null);
        var child = parent.AddChild("child", made => Tell(made, "child", order: 1));
        Assert.Equal("child woken, child enabled", Told());
        Tell(parent, "parent");
        Told();

        world.Step(0.01);
        Assert.Equal("parent started, child started, parent frame, child frame", Told());

        parent.Active = false;
        world.Step(0.01);
        Assert.Equal("parent disabled, child disabled", Told());

        parent.Active = true;
        Told();
        parent.Destroy();
        Assert.Equal("child disabled, child destroyed, parent disabled, parent destroyed", Told());
        Assert.False(child.Exists());
        world.Step(0.01);
        Assert.Empty(_log);
    }

    [Fact]
    public void WhoJoinsAPassWaitsForTheNextAndWhoLeavesIsNotCalledAgain()
    {
        using var world = NewWorld();
        var first = Tell(world.Create("first"), "first");
        var second = Tell(world.Create("second"), "second");
        first.OnFrame = () =>
        {
            second.Object.Destroy();
            first.OnFrame = null;
            Tell(world.Create("third"), "third");
        };
        _log.Clear();
        world.Step(0.01);
        Assert.Equal("first frame", _log.Single(told => told.EndsWith("frame")));
        _log.Clear();
        world.Step(0.01);
        Assert.Equal("first frame, third frame", Told());
    }

    [Fact]
    public void AnExceptionEndsOneCallbackOnly()
    {
        using var world = NewWorld();
        var errors = new List<string>();
        world.Error += (error, source) => errors.Add($"{source!.Object}: {error.Message}");
        Tell(world.Create("first"), "first").OnFrame = () => throw new InvalidOperationException("oh");
        Tell(world.Create("second"), "second");
        world.Step(0.01);
        Assert.Equal(["first: oh"], errors);
        Assert.Contains("second frame", _log);
    }

    [Fact]
    public void ACopyIsBuiltLikeItsTemplate()
    {
        var library = new Library();
        library.AddTemplate("Things/Lamp", lamp =>
        {
            lamp.Tag = "Lamp";
            var bulb = lamp.AddChild("bulb");
            bulb.Transform.LocalPosition = new Vector3(0, 2, 0);
            bulb.Active = false;
            Tell(bulb, "bulb");
        });
        using var world = NewWorld(library);
        var template = world.Resources.Load<SceneObject>("Things/Lamp")!;
        Assert.Same(template, world.Resources.Load<SceneObject>("Things/Lamp"));
        Assert.Null(world.Resources.Load<SceneObject>("Things/lamp"));
        Assert.Empty(_log);
        Assert.Null(world.Find("Lamp"));

        var copy = world.Copy(template, new Vector3(10, 0, 0), Rotations.FromEuler(0, 90));
        Assert.Equal("bulb woken", Told());
        Assert.Equal(("Lamp", "Lamp"), (copy.Name, copy.Tag));
        Assert.False(copy.Transform.Children[0].Object.Active);
        Near(new Vector3(10, 2, 0), copy.Transform.Children[0].Position);
        Assert.Same(copy, world.Find("Lamp"));

        var error = Assert.Throws<InvalidOperationException>(() => world.Copy(world.Create("Plain")));
        Assert.Contains("Plain", error.Message);
    }

    [Fact]
    public void AComponentOfATemplateLeadsToTheSameOneOfTheCopy()
    {
        using var world = NewWorld();
        var original = world.Create("room").AddChild("pair", pair =>
        {
            Tell(pair, "left");
            Tell(pair, "right");
        });
        Assert.Equal("right", world.Copy((Teller)original.Components[1]).Name);
    }

    [Fact]
    public void TransformsReadBackAtOnce()
    {
        using var world = NewWorld();
        var parent = world.Create("parent");
        var child = parent.AddChild("child").Transform;
        child.LocalPosition = Vector3.UnitZ;
        parent.Transform.Set(new Vector3(5, 0, 0), Rotations.FromEuler(0, 90));
        parent.Transform.LocalScale = new Vector3(2);
        Near(new Vector3(7, 0, 0), child.Position);
        Near(Vector3.UnitX, child.Forward);

        child.SetParent(null);
        Near(new Vector3(7, 0, 0), child.Position);
        Near(new Vector3(2), child.LocalScale);
        child.SetParent(parent.Transform, keepWorld: false);
        Near(new Vector3(5 + 2 * 7, 0, 0), parent.Transform.ToWorld(new Vector3(0, 0, 7)));
        Assert.Throws<InvalidOperationException>(() => parent.Transform.SetParent(child));
    }

    [Theory]
    [InlineData(0, 0, 1, 0, 0)]
    [InlineData(0, 0, -1, 0, 180)]
    [InlineData(1, 0, 0, 0, 90)]
    [InlineData(0, -1, 1, 45, 0)]
    [InlineData(0, 1, 1, 315, 0)]
    public void ALookReadsBackAsPitchAndYaw(float x, float y, float z, float pitch, float yaw)
    {
        var euler = Rotations.ToEuler(Rotations.Look(new Vector3(x, y, z)));
        Assert.Equal(pitch, euler.X, pitch == 0 ? 0f : 0.001f);
        Assert.Equal(yaw, euler.Y, 0.001f);
    }

    [Fact]
    public void RotationsTurnTheShortWay()
    {
        var half = Rotations.Lerp(Rotations.FromEuler(0, 350), Rotations.FromEuler(0, 10), 0.5f);
        Assert.Equal(0, Rotations.ToEuler(half).Y, 0.001f);
        Near(Vector3.UnitY, Vector3.Transform(Vector3.UnitX, Rotations.FromEuler(0, 0, 90)));
    }

    [Fact]
    public void WithoutAWindowEverySecondStepHoldsOneFixedStep()
    {
        var clock = new ManualClock();
        using var world = new World(new Host { Clock = clock });
        var counter = world.Create("counter").Add<Counter>();
        counter.StopAfter = 600;
        new Loop(clock).Run(world);
        Assert.Equal(Enumerable.Range(0, 600).Select(step => step % 2), counter.FixedStepsPerFrame);
    }

    sealed class Counter : Component
    {
        public readonly List<int> FixedStepsPerFrame = [];
        public int StopAfter;
        int _steps;

        protected override void FixedStep() => _steps++;

        protected override void Frame()
        {
            FixedStepsPerFrame.Add(_steps);
            _steps = 0;
            if (FixedStepsPerFrame.Count == StopAfter)
                World.Quit();
        }
    }

    [Fact]
    public void AStallIsNotCaughtUpWithoutLimit()
    {
        using var world = NewWorld();
        var counter = world.Create("counter").Add<Counter>();
        world.Step(5);
        Assert.Equal([10], counter.FixedStepsPerFrame);
        Assert.Equal(0.333, world.GameTime, 6);
    }

    [Fact]
    public void AwaitedWorkComesBackIntoTheStep()
    {
        using var world = NewWorld();
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        var cameBackOn = 0;
        async void Begin()
        {
            await done.Task;
            cameBackOn = Environment.CurrentManagedThreadId;
        }
        world.Post(Begin);
        world.Step(0.01);
        done.SetResult();
        Assert.True(SpinWait.SpinUntil(() =>
        {
            world.Step(0.01);
            return cameBackOn != 0;
        }, 5000));
        Assert.Equal(Environment.CurrentManagedThreadId, cameBackOn);
    }

    [Fact]
    public void ASceneComesInWhileTheLoopGoesOn()
    {
        var library = new Library();
        var read = new TaskCompletionSource();
        library.AddScene("Lobby", BuildLobby);
        IEnumerable<Task?> BuildLobby(Scene scene)
        {
            Tell(scene.Create("table"), "table");
            yield return read.Task;
            scene.Create("chair");
        }
        library.AddScene("Broken", _ => throw new InvalidDataException("no floor"));

        using var world = NewWorld(library);
        var old = world.Create("old");
        world.Create("kept").AddChild("below").Keep();
        var load = world.Load("Lobby");
        world.Step(0.01);
        Assert.False(load.IsDone);
        Assert.True(old.Exists());
        Assert.Null(world.Find("table"));
        Assert.Empty(_log);

        read.SetResult();
        world.Step(0.01);
        Assert.True(load.IsDone);
        Assert.False(old.Exists());
        Assert.NotNull(world.Find("chair"));
        Assert.NotNull(world.Find("below"));
        Assert.StartsWith("table woken, table enabled, table started", Told());

        Assert.Contains("Lobby", Assert.Throws<KeyNotFoundException>(() => world.Load("Lobbby")).Message);
    }

    [Fact]
    public void ABrokenSceneLeavesTheOldOneStanding()
    {
        var library = new Library();
        library.AddScene("Broken", Build);
        static IEnumerable<Task?> Build(Scene scene)
        {
            scene.Create("half");
            yield return null;
            throw new InvalidDataException("no floor");
        }
        using var world = NewWorld(library);
        var errors = new List<string>();
        world.Error += (error, _) => errors.Add(error.Message);
        var old = world.Create("old");
        var load = world.Load("Broken");
        Assert.True(SpinWait.SpinUntil(() =>
        {
            world.Step(0.01);
            return load.IsDone;
        }, 5000));
        Assert.Contains("no floor", load.Error!.Message);
        Assert.Contains("Broken", Assert.Single(errors));
        Assert.True(old.Exists());
    }

    static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-4f, $"Expected {expected}, got {actual}.");
}
