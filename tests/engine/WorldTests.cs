/*
 * Checks the core of the engine: the life of components, the order of a step, objects and their
 * transforms, templates, scenes, posted work and the independence of worlds. Small components log
 * their callbacks or misbehave on purpose. A test builds a world, calls Step by hand and compares
 * the log or the state that results. Since components act only within a step or a direct change to
 * an object, the tests can name the exact sequence they expect.
 */
namespace Tests.EngineLayer;

public class WorldTests
{
    /// <summary>
    /// Shared by the components of a test, so that it shows the order of callbacks across objects.
    /// </summary>
    readonly List<string> _log = [];

    sealed class Teller : Component
    {
        /// <summary>
        /// Has to be set in the callback given to Add. That callback runs before Woken, which
        /// writes to the log already.
        /// </summary>
        public List<string> Log = null!;
        public string Name = "";
        public int Place;
        public Action? OnFrame,
            OnDisabled;

        /// <summary>
        /// Components with a lower order are called first within a pass, whichever was added
        /// earlier.
        /// </summary>
        protected override int Order => Place;

        protected override void Woken() => Log.Add($"{Name} woken");

        protected override void Enabled() => Log.Add($"{Name} enabled");

        protected override void Started() => Log.Add($"{Name} started");

        protected override void Frame()
        {
            Log.Add($"{Name} frame");
            OnFrame?.Invoke();
        }

        protected override void Disabled()
        {
            Log.Add($"{Name} disabled");
            OnDisabled?.Invoke();
        }

        protected override void Destroyed() => Log.Add($"{Name} destroyed");
    }

    Teller Tell(SceneObject onto, string name, int order = 0) =>
        onto.Add<Teller>(teller =>
        {
            teller.Log = _log;
            teller.Name = name;
            teller.Place = order;
        });

    static World NewWorld(Library? library = null) => new(new Host { Clock = new ManualClock(), Library = library ?? new Library() });

    /// <summary>
    /// Reading also empties the log, so each check sees only what happened since the last one.
    /// </summary>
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
        // The child is added before the parent's component but has the higher order, so the two
        // orders can be told apart below.
        var child = parent.AddChild("child", made => Tell(made, "child", order: 1));
        // Waking and enabling happen during Add itself, without waiting for a step. Starting waits
        // for the next step.
        Assert.Equal("child woken, child enabled", Told());
        Tell(parent, "parent");
        Told();

        world.Step(0.01);
        // Everyone is started before anyone gets a frame, so in Frame a component can rely on the
        // others being ready.
        Assert.Equal("parent started, child started, parent frame, child frame", Told());

        parent.Active = false;
        world.Step(0.01);
        Assert.Equal("parent disabled, child disabled", Told());

        parent.Active = true;
        Told();
        parent.Destroy();
        // Destroying goes from the leaves to the root, and each object is finished before its
        // parent's turn. Deactivating, as seen above, goes the other way and tells the parent
        // first.
        Assert.Equal("child disabled, child destroyed, parent disabled, parent destroyed", Told());
        Assert.False(child.Exists());
        world.Step(0.01);
        Assert.Empty(_log);
    }

    /// <summary>Logs each callback that it receives.</summary>
    sealed class Diary : Component, ITriggerListener
    {
        public List<string> Log = null!;

        protected override void FixedStep() => Log.Add("fixed");

        public void TriggerStay(Collider other) => Log.Add("touched");

        /// <summary>
        /// The text tells whether the input fed before the step had arrived by the time of the
        /// frame.
        /// </summary>
        protected override void Frame() => Log.Add(World.Input.IsPressed(Key.W) ? "frame with input" : "frame");

        protected override void Late() => Log.Add("late");
    }

    sealed class DiaryOfAState(List<string> log) : StateHook
    {
        public override void Update(Animator animator, float normalizedTime) => log.Add("animator");
    }

    sealed class DiaryOfTheScreen(List<string> log) : IScreen
    {
        public Vector2 Size => new(1280, 720);

        public void Draw(World world) => log.Add("picture");
    }

    [Fact]
    public void AStepKeepsItsOrder()
    {
        using var world = new World(new Host { Screen = new DiaryOfTheScreen(_log) });
        // The trigger and its visitor are in different layers, and this pair has to be allowed to
        // meet before "touched" can be logged.
        world.Physics.SetLayerCollision(3, 4);
        var graph = new AnimatorGraph();
        graph.AddLayer("Base").AddState("stand").Hook(new DiaryOfAState(_log));
        var volume = world.Create("volume");
        volume.Layer = 3;
        volume.Add<Animator>(animator => animator.Graph = graph);
        volume.Add<BoxCollider>(box => box.IsTrigger = true);
        volume.Add<Diary>(diary => diary.Log = _log);
        world.Tween(volume, 0, 1, 1, _ => _log.Add("tween"));
        var visitor = world.Create("visitor");
        visitor.Layer = 4;
        visitor.Add<Mover>();

        world.Post(() => _log.Add("posted"));
        world.Input.Feed.Set(Key.W, true);
        // Exactly two fixed steps long, so the physics part runs twice and the rest once.
        world.Step(2 * World.FixedStep);
        // Posted work comes first, then each fixed step followed by its own touches. Input is
        // visible to the frame. Tweens and animators move things after that, so Late sees where
        // they ended up and the picture shows the final state.
        Assert.Equal("posted, fixed, touched, fixed, touched, frame with input, tween, animator, late, picture", Told());
    }

    [Fact]
    public void WhoJoinsAPassWaitsForTheNextAndWhoLeavesIsNotCalledAgain()
    {
        using var world = NewWorld();
        var first = Tell(world.Create("first"), "first");
        var second = Tell(world.Create("second"), "second");
        // While the frames are being called, one member of the pass is destroyed and a new one is
        // added, so the list of receivers changes under the loop.
        first.OnFrame = () =>
        {
            second.Object.Destroy();
            first.OnFrame = null;
            Tell(world.Create("third"), "third");
        };
        _log.Clear();
        world.Step(0.01);
        // Single fails on a second match: neither the destroyed component nor the new one may get
        // a frame in this step.
        Assert.Equal("first frame", _log.Single(told => told.EndsWith("frame")));
        _log.Clear();
        world.Step(0.01);
        // There is no "third started" here, because the newcomer was started in the step before.
        // Only its first frame had to wait.
        Assert.Equal("first frame, third frame", Told());
    }

    [Fact]
    public void AnExceptionEndsOneCallbackOnly()
    {
        using var world = NewWorld();
        var errors = new List<string>();
        // The listener gets the failing component as well, whose object prints as its name.
        world.Error += (error, source) => errors.Add($"{source!.Object}: {error.Message}");
        Tell(world.Create("first"), "first").OnFrame = () => throw new InvalidOperationException("oh");
        Tell(world.Create("second"), "second");
        world.Step(0.01);
        Assert.Equal(["first: oh"], errors);
        // The second component comes after the one that throws, so its frame proves that the pass
        // went on.
        Assert.Contains("second frame", _log);
    }

    [Fact]
    public void AFaultyListenerOfErrorsDoesNotEndTheStep()
    {
        var said = new StringWriter();
        using var world = new World(new Host { Console = new MessageConsole(said, said) });
        // The listener that is told of the error throws one itself. Passing that on as another
        // error would only call the same listener again.
        world.Error += (_, _) => throw new IOException("disk full");
        Tell(world.Create("first"), "first").OnFrame = () => throw new InvalidOperationException("oh");
        Tell(world.Create("second"), "second");
        world.Step(0.01);
        Assert.Contains("second frame", _log);
        // The console receives both: the failure of the listener and the error it was told about,
        // which would be lost otherwise.
        Assert.Contains("disk full", said.ToString());
        Assert.Contains("oh", said.ToString());
    }

    /// <summary>Breaks the rules while it is being destroyed.</summary>
    sealed class Clinging : Component
    {
        public int Ends,
            Frames;

        protected override void Frame() => Frames++;

        /// <summary>
        /// Toggling the component could call Disabled once more, and leaving the parent changes the
        /// list of children that is being destroyed. Neither may start anything anew.
        /// </summary>
        protected override void Disabled()
        {
            IsEnabled = false;
            IsEnabled = true;
            Transform.SetParent(null);
        }

        /// <summary>
        /// Destroying again from within must do nothing. Ends counts the calls and has to stay at
        /// 1.
        /// </summary>
        protected override void Destroyed()
        {
            Ends++;
            Destroy();
            Object.Destroy();
        }
    }

    /// <summary>What a component may do to the objects around it while one of its hooks runs.</summary>
    public static TheoryData<string, string, string> Upheavals =>
        new()
        {
            { "woken", "keep", "abc" },
            { "woken", "leave", "abc" },
            { "woken", "destroy", "ac" },
            { "woken", "sleep", "ac" },
            { "woken", "add", "abcd" },
            { "woken", "remove", "ac" },
            { "enabled", "leave", "abc" },
            { "enabled", "part", "abc" },
            { "enabled", "destroy", "ac" },
            { "enabled", "sleep", "ac" },
            { "enabled", "add", "abcd" },
        };

    /// <summary>
    /// Does one thing, named by What, in the one hook named by When, and logs each hook either way.
    /// The table above pairs these with the letters of the components that should get a frame
    /// afterwards.
    /// </summary>
    sealed class Restless : Component
    {
        public string Name = "",
            When = "",
            What = "";
        public List<string> Log = null!;

        protected override void Woken() => Tell("woken");

        protected override void Enabled() => Tell("enabled");

        protected override void Frame() => Tell("frame");

        void Tell(string hook)
        {
            Log.Add($"{Name} {hook}");
            if (hook != When)
                return;
            switch (What)
            {
                case "keep":
                    Object.Keep();
                    break;
                case "leave":
                    Transform.SetParent(null);
                    break;
                case "part":
                    // Takes the last sibling away, which has not had its turn yet when "b" does
                    // this. A root has no parent, so nothing happens there.
                    Transform.Parent?.Children[^1].SetParent(null);
                    break;
                case "destroy":
                    Object.Destroy();
                    break;
                case "sleep":
                    Object.Active = false;
                    break;
                case "add":
                    // The newcomer gets a name and a log but no task, so it does not add another
                    // one in turn.
                    Object.Add<Restless>(added =>
                    {
                        added.Name = "d";
                        added.Log = Log;
                    });
                    break;
                case "remove":
                    // Ends the component only. Its object stays, unlike with "destroy".
                    Destroy();
                    break;
            }
        }
    }

    [Theory]
    [MemberData(nameof(Upheavals))]
    public void NobodyIsForgottenOrWokenTwice(string when, string what, string running)
    {
        // The same upheaval runs once among the roots of a scene and once among the children of
        // one object, since both are lists that change while they are gone through.
        foreach (var isInScene in new[] { true, false })
        {
            var library = new Library();
            IEnumerable<Task?> Build(Scene scene)
            {
                var parent = scene.Create("parent");
                foreach (var name in new[] { "a", "b", "c" })
                    (isInScene ? scene.Create(name) : parent.AddChild(name)).Add<Restless>(made =>
                    {
                        made.Name = name;
                        made.Log = _log;
                        // Only "b" acts. "a" comes before it and "c" after it, so a skipped or
                        // repeated neighbour would show.
                        made.When = name == "b" ? when : "";
                        made.What = what;
                    });
                // Makes the method an iterator without ever pausing, so the scene is built in one
                // go.
                yield break;
            }
            library.AddScene("Scene", Build);
            using var world = NewWorld(library);
            world.Load("Scene");
            world.Step(0.01);
            // The first letter of each frame entry, sorted, so only who runs matters and not in
            // which order. For "destroy" that is "ac".
            Assert.Equal(running, string.Concat(_log.Where(told => told.EndsWith("frame")).Select(told => told[0]).Order()));
            // Each of the three is woken exactly once, even "b" when it ends itself in that hook.
            // Only "add" brings in a fourth.
            Assert.Equal(what == "add" ? 4 : 3, _log.Count(told => told.EndsWith("woken")));
            _log.Clear();
        }
    }

    [Fact]
    public void AnInactiveBranchIsSilentWhoeverLeavesIt()
    {
        using var world = NewWorld();
        var parent = world.Create("parent");
        var children = Enumerable.Range(0, 3).Select(i => Tell(parent.AddChild($"{i}"), $"{i}")).ToArray();
        // The first child leaves while its parent is telling the children that they are disabled.
        // Now a root, it is active again, as its own switch was never turned off.
        children[0].OnDisabled = () => children[0].Transform.SetParent(null);
        parent.Active = false;
        _log.Clear();
        world.Step(0.01);
        // The two that stayed must be silent although the list of children shrank during the walk.
        // The one that left starts now, as there was no step before.
        Assert.Equal("0 started, 0 frame", Told());
    }

    [Fact]
    public void WhatIsDestroyedEndsOnceAndStaysOut()
    {
        var world = NewWorld();
        var parent = world.Create("parent");
        var child = parent.AddChild("child");
        var clinging = child.Add<Clinging>();
        parent.Destroy();
        // Both calls are made on an object that is already destroyed. They must not bring it back
        // as a root or as a kept object.
        child.Transform.SetParent(null);
        child.Keep();
        world.Step(0.01);
        // Destroyed ran once, in spite of the calls within it, and no frame came after.
        Assert.Equal((1, 0), (clinging.Ends, clinging.Frames));
        Assert.Null(world.Find("child"));

        // An object that gets a destroyed parent becomes a root.
        var made = world.Create("made", parent.Transform);
        var moved = world.Create("moved");
        moved.Transform.SetParent(parent.Transform);
        Assert.Equal([made.Transform, moved.Transform], world.Scene.Roots);
        // Objects that are created while the world is disposed are destroyed too.
        SceneObject? left = null;
        var kept = Tell(world.Create("kept"), "kept");
        kept.Object.Keep();
        // The object is created in the middle of Dispose, when the world is already disabling what
        // it holds.
        kept.OnDisabled = () => left = world.Create("left");
        world.Dispose();
        Assert.False(made.Exists() || moved.Exists() || left.Exists());
    }

    [Fact]
    public void ACopyIsBuiltLikeItsTemplate()
    {
        var library = new Library();
        library.AddTemplate(
            "Things/Lamp",
            lamp =>
            {
                lamp.Tag = "Lamp";
                // The child is moved, switched off and given a component, so a copy has to repeat
                // the whole build and not just the root.
                var bulb = lamp.AddChild("bulb");
                bulb.Transform.LocalPosition = new Vector3(0, 2, 0);
                bulb.Active = false;
                Tell(bulb, "bulb");
            }
        );
        using var world = NewWorld(library);
        // Loading builds the template once and keeps it. It stays outside the life of the world:
        // nothing in it is woken, and Find does not see it.
        var template = world.Resources.Load<SceneObject>("Things/Lamp")!;
        Assert.Same(template, world.Resources.Load<SceneObject>("Things/Lamp"));
        Assert.Null(world.Resources.Load<SceneObject>("Things/lamp"));
        Assert.Empty(_log);
        Assert.Null(world.Find("Lamp"));

        var copy = world.Copy(template, new Vector3(10, 0, 0), Rotations.FromEuler(0, 90));
        // The component is woken but not enabled, because its object is inactive in the copy too.
        Assert.Equal("bulb woken", Told());
        Assert.Equal(("Lamp", "Lamp"), (copy.Name, copy.Tag));
        Assert.False(copy.Transform.Children[0].Object.Active);
        // The turn is about the vertical axis, which leaves an offset of 2 straight up unchanged.
        Near(new Vector3(10, 2, 0), copy.Transform.Children[0].Position);
        Assert.Same(copy, world.Find("Lamp"));

        // This object was made without a recipe, so there is nothing to build a copy from. The
        // error names the object.
        var error = Assert.Throws<InvalidOperationException>(() => world.Copy(world.Create("Plain")));
        Assert.Contains("Plain", error.Message);
    }

    [Fact]
    public void AComponentOfATemplateLeadsToTheSameOneOfTheCopy()
    {
        using var world = NewWorld();
        // The callback that builds the pair serves as its template, so a child of an ordinary
        // object can be copied as well.
        var original = world
            .Create("room")
            .AddChild(
                "pair",
                pair =>
                {
                    Tell(pair, "left");
                    Tell(pair, "right");
                }
            );
        // Both components have the same type, so only their place in the list tells them apart.
        // Index 1 of the original must lead to index 1 of the copy.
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
        // The parent's turn points the child's Z along the world's X, and the scale doubles it: 5
        // + 2 × 1 = 7. No step is needed before reading.
        Near(new Vector3(7, 0, 0), child.Position);
        Near(Vector3.UnitX, child.Forward);

        // By default the child stays where it is in the world, so its local values take over the
        // parent's scale of 2.
        child.SetParent(null);
        Near(new Vector3(7, 0, 0), child.Position);
        Near(new Vector3(2), child.LocalScale);
        // Here the local values stay instead, and the child moves in the world.
        child.SetParent(parent.Transform, keepWorld: false);
        Near(new Vector3(5 + 2 * 7, 0, 0), parent.Transform.ToWorld(new Vector3(0, 0, 7)));
        // The child is below this parent now, so the change would close a circle.
        Assert.Throws<InvalidOperationException>(() => parent.Transform.SetParent(child));
    }

    /// <summary>Waits take slightly too long, as on a real machine.</summary>
    sealed class LateClock : Clock
    {
        readonly Random _random = new(1);
        double _now;

        public override double Now => _now;
        public override DateTime Utc => DateTime.UnixEpoch.AddSeconds(_now);

        /// <summary>
        /// Comes back up to 4 ms late, but never moves the clock backwards. The fixed seed makes
        /// each run the same.
        /// </summary>
        public override void WaitUntil(double time) => _now = Math.Max(_now, time + _random.NextDouble() * 0.004);
    }

    [Fact]
    public void WithoutAWindowEverySecondStepHoldsOneFixedStep()
    {
        var clock = new LateClock();
        using var world = new World(new Host { Clock = clock });
        var counter = world.Create("counter").Add<Counter>();
        counter.StopAfter = 600;
        new Loop(clock).Run(world);
        // Steps without and with a fixed step must alternate 600 times. If the delays of the waits
        // added up, some step would sooner or later hold two fixed steps or break the rhythm.
        Assert.Equal(Enumerable.Range(0, 600).Select(step => step % 2), counter.FixedStepsPerFrame);
    }

    sealed class Counter : Component
    {
        public readonly List<int> FixedStepsPerFrame = [];
        public int StopAfter;
        int _steps;

        protected override void FixedStep() => _steps++;

        /// <summary>
        /// Fixed steps run before the frame of the same step, so the count taken here belongs to
        /// this step alone.
        /// </summary>
        protected override void Frame()
        {
            FixedStepsPerFrame.Add(_steps);
            _steps = 0;
            // The count is at least 1 here, so a StopAfter left at 0 never ends the run.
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
        // Of the 5 seconds only 0.333 are played, with ten fixed steps. The rest is dropped, or a
        // slow step would cause an even slower one after it.
        Assert.Equal([10], counter.FixedStepsPerFrame);
        Assert.Equal(0.333, world.GameTime, 6);
    }

    [Fact]
    public void AwaitedWorkComesBackIntoTheStep()
    {
        using var world = NewWorld();
        // Without this option SetResult could run the rest of Begin at once on this very thread,
        // and the comparison of threads below would prove nothing.
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        var cameBackOn = 0;
        async void Begin()
        {
            await done.Task;
            cameBackOn = Environment.CurrentManagedThreadId;
        }
        // Posted, so that the await happens within a step and the world can take the continuation
        // back.
        world.Post(Begin);
        world.Step(0.01);
        done.SetResult();
        Assert.True(
            SpinWait.SpinUntil(
                () =>
                {
                    // The continuation arrives from another thread at an unknown time, so the
                    // world is stepped until it has run, for five seconds at the most.
                    world.Step(0.01);
                    return cameBackOn != 0;
                },
                5000
            )
        );
        Assert.Equal(Environment.CurrentManagedThreadId, cameBackOn);
    }

    [Fact]
    public void WhatIsPostedMeanwhileWaitsForTheNextStep()
    {
        using var world = NewWorld();
        var posts = 0;
        void Again()
        {
            // The limit ends the chain even if a step were to run new posts at once. The test then
            // fails with 101 instead of hanging.
            if (posts++ < 100)
                world.Post(Again);
        }
        world.Post(Again);
        world.Step(0.01);
        // Work posted by posted work waits, so one step runs one link of the chain.
        Assert.Equal(1, posts);
        world.Step(0.01);
        Assert.Equal(2, posts);
    }

    /// <summary>Moves and queries physics, as every character of a battle does.</summary>
    sealed class Soldier : Component
    {
        /// <summary>
        /// The buffers are made once and filled again by each query, so asking physics allocates
        /// nothing.
        /// </summary>
        readonly RayHit[] _hits = new RayHit[9];
        readonly Collider[] _near = new Collider[9];
        public int Met;

        protected override void FixedStep()
        {
            Object.Get<Mover>()!.Move(new Vector3(0.05f, -0.05f, 0.05f));
            // Starts a metre above the soldier and looks down for the ground only. The large
            // trigger box is in the same layer and has to be skipped.
            Met += World.Physics.CastRay(Transform.Position + Vector3.UnitY, -Vector3.UnitY, 9, Layers.Of(1), _hits, Triggers.Skip);
            Met += World.Physics.OverlapSphere(Transform.Position, 1, Layers.Of(0, 1), _near);
        }
    }

    [Fact]
    public void ABattleInFullSwingMakesNoGarbage()
    {
        using var world = NewWorld();
        world.Physics.SetLayerCollision(0, 1);
        var ground = world.Create("ground");
        ground.Layer = 1;
        ground.Add<BoxCollider>(box => box.Size = new Vector3(200, 1, 200));
        // A trigger from 0.5 to 9.5 above the ground's centre, so the soldiers walk inside it and
        // cause touches in the measured steps too.
        ground.Add<BoxCollider>(box =>
        {
            box.Size = new Vector3(200, 9, 200);
            box.Center = new Vector3(0, 5, 0);
            box.IsTrigger = true;
        });
        ground.Add<Diary>(diary => diary.Log = _log);
        var soldiers = Enumerable
            .Range(0, 10)
            .Select(i =>
            {
                var soldier = world.Create("soldier");
                soldier.Transform.Position = new Vector3(i, 1, 0);
                soldier.Add<Mover>();
                return soldier.Add<Soldier>();
            })
            .ToArray();
        void Go(int steps)
        {
            for (var i = 0; i < steps; i++)
            {
                // Clearing keeps the capacity of the list, so the log does not grow and add to the
                // count.
                _log.Clear();
                world.Step(World.FixedStep);
            }
        }
        // The first steps may allocate while lists and caches reach their size. Only the 50 after
        // them are measured.
        Go(100);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Go(50);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
        // Over 150 steps this is more than three hits a step for each soldier, so the queries
        // really found something while they were measured.
        Assert.All(soldiers, soldier => Assert.True(soldier.Met > 450));
        Assert.Contains("touched", _log);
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
            // The scene waits here until the task is done, as it would for a file, while the world
            // goes on stepping.
            yield return read.Task;
            scene.Create("chair");
        }
        library.AddScene("Broken", _ => throw new InvalidDataException("no floor"));

        using var world = NewWorld(library);
        var old = world.Create("old");
        // Keep is called on a child, not on a root, and that child must still outlive the change
        // of scene.
        world.Create("kept").AddChild("below").Keep();
        var load = world.Load("Lobby");
        world.Step(0.01);
        Assert.False(load.IsDone);
        // While the new scene waits, the old one stays complete. What is already built of the new
        // one can neither be found nor is it woken.
        Assert.True(old.Exists());
        Assert.Null(world.Find("table"));
        Assert.Empty(_log);

        read.SetResult();
        world.Step(0.01);
        Assert.True(load.IsDone);
        Assert.False(old.Exists());
        Assert.NotNull(world.Find("chair"));
        Assert.NotNull(world.Find("below"));
        // All waking is done when the scene comes in, even for the table that was created steps
        // earlier.
        Assert.StartsWith("table woken, table enabled, table started", Told());

        // An unknown name fails at the call itself and not in a later step, and the message names
        // the scene that does exist.
        Assert.Contains("Lobby", Assert.Throws<KeyNotFoundException>(() => world.Load("Lobbby")).Message);
    }

    /// <summary>Uses most parts of a world for one step and returns a description of the result.</summary>
    static string Live(World world, int step)
    {
        // The place is drawn from the world's own random numbers, so a generator shared between
        // worlds would shift the results.
        var ball = world.Copy(
            world.Resources.Load<SceneObject>("Ball")!,
            new Vector3(world.Host.Random.Int(0, 9), 0, step),
            Quaternion.Identity
        );
        ball.Transform.TweenPosition(Vector3.Zero, 0.2f);
        // Layers are named as they are first used. If worlds shared the names, the neighbour's
        // other order would change the numbers here.
        ball.Layer = world.Layers[$"Layer {step % 7}"];
        world.Input.Feed.Set(Key.W, step % 3 == 0);
        world.Step(0.02);
        var hits = world.Physics.CastRay(new Vector3(0, 0, -9), Vector3.UnitZ, 100, Layers.All, new RayHit[99]);
        // Ids, hits, input and time go into one text, so whatever leaks from one world to another
        // shows as a difference.
        return $"{ball.Id} {ball.Layer} {ball.Transform.Position} {hits} {world.Input.IsHeld(Key.W)} {world.GameTime:0.00} {world.Find<SphereCollider>()!.Object.Id}";
    }

    [Fact]
    public void WorldsInOneProcessKnowNothingOfEachOther()
    {
        var library = new Library();
        library.AddTemplate("Ball", ball => ball.Add<SphereCollider>());
        World New(ulong seed) =>
            new(
                new Host
                {
                    Clock = new ManualClock(),
                    Library = library,
                    Random = new RandomNumbers(seed),
                }
            );
        using var one = New(1);
        using var twin = New(1);
        var neighbour = New(2);
        for (var step = 0; step < 30; step++)
        {
            // The neighbour runs three steps ahead with another seed and is disposed at step 20.
            // The twins must stay equal before and after that.
            if (step < 20)
                Live(neighbour, step + 3);
            else if (step == 20)
                neighbour.Dispose();
            Assert.Equal(Live(one, step), Live(twin, step));
        }
    }

    [Fact]
    public void ALargeSceneIsBuiltInSlices()
    {
        var clock = new ManualClock();
        var library = new Library();
        library.AddScene("City", Build);
        IEnumerable<Task?> Build(Scene scene)
        {
            for (var house = 0; house < 20; house++)
            {
                scene.Create("house");
                // Stands for 3 ms of work on a house. The clock moves only here, so the time a
                // step takes is exactly the building done in it.
                clock.Advance(0.003);
                // Yielding null asks for nothing but marks a point at which the world may pause
                // the building until the next step.
                yield return null;
            }
        }
        using var world = new World(new Host { Clock = clock, Library = library });
        var load = world.Load("City");
        var slowest = 0.0;
        while (!load.IsDone)
        {
            var before = clock.Now;
            world.Step(0.016);
            slowest = Math.Max(slowest, clock.Now - before);
        }
        // The whole city takes 60 ms. With at most 10 ms in a step, no more than three houses are
        // built in one go, but at least one, so the loading comes to an end.
        Assert.InRange(slowest, 0.003, 0.01);
        Assert.Equal(20, world.Scene.Roots.Count);
    }

    [Fact]
    public void ABrokenSceneLeavesTheOldOneStanding()
    {
        var library = new Library();
        library.AddScene("Broken", Build);
        static IEnumerable<Task?> Build(Scene scene)
        {
            scene.Create("half");
            // The failure comes after a pause, when part of the scene exists already.
            yield return null;
            throw new InvalidDataException("no floor");
        }
        using var world = NewWorld(library);
        var errors = new List<string>();
        world.Error += (error, _) => errors.Add(error.Message);
        var old = world.Create("old");
        var load = world.Load("Broken");
        Assert.True(
            SpinWait.SpinUntil(
                () =>
                {
                    world.Step(0.01);
                    return load.IsDone;
                },
                5000
            )
        );
        // The cause can be read from the load itself, and the world reports it exactly once, with
        // the name of the scene.
        Assert.Contains("no floor", load.Error!.Message);
        Assert.Contains("Broken", Assert.Single(errors));
        // The old scene is given up only once the new one is complete, so a failed load leaves it
        // untouched.
        Assert.True(old.Exists());
    }

    /// <summary>
    /// Turns go through sines and cosines of floats, so exact equality cannot be expected of
    /// positions.
    /// </summary>
    static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-4f, $"Expected {expected}, got {actual}.");
}
