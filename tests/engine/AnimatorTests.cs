/*
 * Drives animators and clip players on small figures and checks which state they are in, where the
 * bones end up and what was reported. A test builds a graph of layers, states and transitions,
 * hands it with clips to a figure, sets parameters and then moves time. Time moves in two ways:
 * Advance drives one animator directly, while the world's Step updates what is enabled in it.
 * Clips mostly move a bone along X at a known speed, so a bone's X tells the clip time and the
 * blend weight. State hooks and listeners write logs that pin down the order of calls.
 */
namespace Tests.EngineLayer;

/// <summary>
/// xUnit creates a new instance for each test case, so the world and both logs start empty and
/// nothing carries over between tests.
/// </summary>
public class AnimatorTests
{
    readonly World _world = new(new Host { Clock = new ManualClock() });
    readonly List<Exception> _errors = [];
    readonly List<string> _log = [];

    /// <summary>
    /// Errors raised in the world go to a list, so a test has to look at it, either to expect
    /// messages or to assert that there are none.
    /// </summary>
    public AnimatorTests() => _world.Error += (error, _) => _errors.Add(error);

    /// <summary>
    /// Writes "+name" on entry and "-name" on exit to a log that several states can share, which
    /// shows their order relative to each other. LastTime keeps the time from the latest Update.
    /// </summary>
    sealed class Teller(List<string> log, string name) : StateHook
    {
        public float LastTime;

        public override void Enter(Animator animator) => log.Add($"+{name}");

        public override void Update(Animator animator, float normalizedTime) => LastTime = normalizedTime;

        public override void Exit(Animator animator) => log.Add($"-{name}");
    }

    /// <summary>
    /// Receives clip events and the moment for setting goals on the animator's own object. Goals
    /// may be swapped between steps; while it is null, no goals are set.
    /// </summary>
    sealed class Listener : Component, IClipListener, IPoseListener
    {
        public List<string> Log = [];
        public Action<Animator>? Goals;

        public void ClipEvent(string text) => Log.Add(text);

        public void SetGoals(Animator animator) => Goals?.Invoke(animator);
    }

    /// <summary>Moves a bone along X from 0 to a distance in a second.</summary>
    static AnimationClip Slide(string name, string bone, float to, params ClipEvent[] events) =>
        new(name, 1, [new ClipTrack(bone) { Positions = new[] { Vector3.Zero, new Vector3(to, 0, 0) } }], events);

    /// <summary>Holds a bone at a place.</summary>
    static AnimationClip Hold(string name, string bone, Vector3 at) => new(name, 1, [new ClipTrack(bone) { Positions = new[] { at } }]);

    /// <summary>
    /// Builds Figure with Legs and Chest, and Arm below Chest. Graph and clips are set in the
    /// callback, so they are in place when Add returns. Clip tracks name a bone alone, as in "Arm".
    /// </summary>
    Animator Figure(AnimatorGraph graph, params AnimationClip[] clips)
    {
        var figure = _world.Create("Figure");
        figure.AddChild("Legs");
        figure.AddChild("Chest").AddChild("Arm");
        return figure.Add<Animator>(animator =>
        {
            animator.Graph = graph;
            animator.Clips = clips;
        });
    }

    /// <summary>
    /// Takes a path from the figure, such as "Chest/Arm". The bone must exist, or the test stops
    /// with a null reference.
    /// </summary>
    static float X(Animator animator, string bone) => animator.Transform.Find(bone)!.LocalPosition.X;

    [Fact]
    public void StatesFollowTheirParameters()
    {
        var graph = new AnimatorGraph();
        var layer = graph.AddLayer("Base");
        // The first state added is the one a layer starts in. It has no clip, so the bones keep
        // their rest pose and X is 0.
        var stand = layer.AddState("stand").Hook(new Teller(_log, "stand"));
        var run = layer.AddState("run", "Run", loops: true).Hook(new Teller(_log, "run"));
        var jump = layer.AddState("jump", "Jump").Hook(new Teller(_log, "jump"));
        stand.To(run, 0.2f).When("moving");
        // Both conditions must hold, so clearing "moving" is not enough while "speed" is 1.
        run.To(stand).Unless("moving").Below("speed", 0.5f);
        layer.FromAny(jump, 0).On("jump");
        jump.To(stand, 0).AtEnd();
        var animator = Figure(graph, Slide("Run", "Legs", 10), Slide("Jump", "Legs", 100));

        animator.SetBool("moving", true);
        animator.SetFloat("speed", 1);
        animator.Advance(0.1f);
        Assert.Equal("run", animator.GetState("Base"));
        // Run has played 0.1 s and alone would give 1. The fade takes 0.2 s and is still under
        // way, so X must lie between the rest pose and 1.
        Assert.InRange(X(animator, "Legs"), 0.01f, 0.99f);
        animator.Advance(0.4f);
        Assert.Equal(5, X(animator, "Legs"), 1e-4f);
        animator.Advance(1);
        // Run is now at 1.5 s and loops, so it shows the pose of 0.5 s again.
        Assert.Equal(5, X(animator, "Legs"), 1e-4f);

        animator.SetBool("moving", false);
        animator.Advance(0.1f);
        Assert.Equal("run", animator.GetState("Base"));

        animator.SetTrigger("jump");
        animator.Advance(0.5f);
        Assert.Equal(50, X(animator, "Legs"), 1e-3f);
        // A transition from any state may lead back into the current one: jump restarts from 0, so
        // X is 25 after 0.25 s, and the log gets an exit and another entry.
        animator.SetTrigger("jump");
        animator.Advance(0.25f);
        Assert.Equal(25, X(animator, "Legs"), 1e-3f);
        animator.Advance(1);
        Assert.Equal("stand", animator.GetState("Base"));
        Assert.Equal(0, X(animator, "Legs"));
        // Stand is entered before the first transition is taken, although both happen in the first
        // Advance.
        Assert.Equal(["+stand", "-stand", "+run", "-run", "+jump", "-jump", "+jump", "-jump", "+stand"], _log);
        Assert.Empty(_errors);
    }

    [Fact]
    public void ATriggerWaitsForItsTransitionAndServesEveryLayerOnce()
    {
        var graph = new AnimatorGraph();
        foreach (var name in new[] { "Base", "Top" })
        {
            var layer = graph.AddLayer(name);
            var rest = layer.AddState("rest");
            var shoot = layer.AddState("shoot", "Shoot");
            // The transition needs the trigger and the bool together. Both layers use the same
            // names, so one SetTrigger has to serve the two of them.
            rest.To(shoot).On("shoot").When("ready");
            shoot.To(rest).AtEnd();
        }
        var animator = Figure(graph, Slide("Shoot", "Legs", 1));
        animator.SetTrigger("shoot");
        animator.Advance(1);
        // "ready" is still false, so the trigger stays pending, even through a whole second, and
        // fires once the bool is set.
        Assert.Equal("rest", animator.GetState("Base"));
        animator.SetBool("ready", true);
        animator.Advance(0.1f);
        Assert.Equal(("shoot", "shoot"), (animator.GetState("Base"), animator.GetState("Top")));
        // Two seconds outlast the 1 s clip and lead back to rest. "ready" is still true here, so
        // the extra 0.1 s would start another shot if the trigger had not been used up.
        animator.Advance(2);
        animator.Advance(0.1f);
        Assert.Equal("rest", animator.GetState("Base"));
        animator.SetBool("ready", false);
        animator.SetTrigger("shoot");
        // Resetting drops a trigger that is still waiting, so setting "ready" afterwards starts
        // nothing.
        animator.ResetTrigger("shoot");
        animator.SetBool("ready", true);
        animator.Advance(0.1f);
        Assert.Equal("rest", animator.GetState("Base"));
    }

    [Fact]
    public void AnUpperLayerMovesOnlyWhatIsItsOwn()
    {
        var graph = new AnimatorGraph();
        graph.AddLayer("Base").AddState("stand", "Low");
        // The second argument limits the layer to Chest and what is below it. "High" also has a
        // track for Legs, and this limit must keep that from showing.
        var top = graph.AddLayer("Top", "Chest");
        var free = top.AddState("free");
        free.To(top.AddState("wave", "High"), 0).When("wave");
        var low = new AnimationClip(
            "Low",
            1,
            [new("Legs") { Positions = new[] { Vector3.UnitX } }, new("Arm") { Positions = new[] { Vector3.UnitX } }]
        );
        var high = new AnimationClip(
            "High",
            1,
            [new("Legs") { Positions = new[] { Vector3.UnitX * 9 } }, new("Arm") { Positions = new[] { Vector3.UnitX * 9 } }]
        );
        var animator = Figure(graph, low, high);
        animator.Advance(0.1f);
        // "free" has no clip, so the upper layer lets the lower layer's pose through, even for the
        // arm.
        Assert.Equal((1, 1), (X(animator, "Legs"), X(animator, "Chest/Arm")));
        animator.SetBool("wave", true);
        animator.Advance(0.1f);
        Assert.Equal((1, 9), (X(animator, "Legs"), X(animator, "Chest/Arm")));
        animator.SetLayerWeight("Top", 0.25f);
        animator.Advance(0.1f);
        // The layer's weight mixes its pose over the one below: 1 + (9 - 1) * 0.25 = 3.
        Assert.Equal((1, 3), (X(animator, "Legs"), X(animator, "Chest/Arm")));
        animator.SetLayerWeight("Top", 0);
        animator.Advance(0.1f);
        Assert.Equal((1, 1), (X(animator, "Legs"), X(animator, "Chest/Arm")));
    }

    /// <summary>
    /// Along x = 0 the clips stand at y = 0, 0.5 and 1 with values 0, 10 and 20. Halfway between
    /// two of them gives their mean, so 0.75 gives 15; y = 2 is beyond the last point and stays at
    /// 20.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(0, 0.5, 10)]
    [InlineData(0, 0.75, 15)]
    [InlineData(0, 2, 20)]
    [InlineData(0, 0.25, 5)]
    public void ABlendShowsMoreOfWhatIsNearer(float x, float y, float expected)
    {
        var graph = new AnimatorGraph();
        graph
            .AddLayer("Base")
            .AddState("move", new ClipBlend("x", "y").Add(0, 0, "0").Add(0, 0.5f, "10").Add(0, 1, "20").Add(1, 0, "90").Add(-1, 0, "-90"));
        // Each clip is named after the X it holds, which is the name the blend above refers to.
        var animator = Figure(graph, [.. new[] { 0, 10, 20, 90, -90 }.Select(at => Hold(at.ToString(), "Legs", new Vector3(at, 0, 0)))]);
        animator.SetFloat("x", x);
        animator.SetFloat("y", y);
        animator.Advance(0.1f);
        Assert.Equal(expected, X(animator, "Legs"), 1e-4f);
    }

    [Fact]
    public void AdvancingForAgesEndsEverythingAndTheNextTriggerStartsFromThere()
    {
        var graph = new AnimatorGraph();
        var layer = graph.AddLayer("Base");
        var idle = layer.AddState("idle", "Idle", loops: true);
        var show = layer.AddState("show", "Show").Hook(new Teller(_log, "show"));
        var shown = layer.AddState("shown", "Shown");
        idle.To(show, 0.3f).On("show");
        show.To(shown, 0.3f).AtEnd();
        layer.FromAny(idle, 0.3f).On("hide");
        // Two states that lead to each other at their ends must not cause an endless loop.
        var loop = graph.AddLayer("Loop", "Arm");
        var tick = loop.AddState("tick", "Idle");
        var tock = loop.AddState("tock", "Idle");
        tick.To(tock).AtEnd();
        tock.To(tick).AtEnd();

        var animator = Figure(
            graph,
            Hold("Idle", "Legs", Vector3.Zero),
            Slide("Show", "Legs", 5),
            Hold("Shown", "Legs", new Vector3(5, 0, 0))
        );
        // Disabling stops the updates that come from the world, but a direct Advance must still
        // work.
        animator.IsEnabled = false;
        animator.SetTrigger("show");
        animator.Advance(0.1f);
        // More than two billion seconds in a single call. The layer that swaps states at each end
        // would pass through a state per second, so the work has to be bounded and not follow the
        // elapsed time.
        animator.Advance(2147483648f);
        animator.Advance(2147483648f);
        Assert.Equal("shown", animator.GetState("Base"));
        Assert.Equal(5, X(animator, "Legs"));
        animator.SetTrigger("hide");
        animator.Advance(0.15f);
        Assert.Equal("idle", animator.GetState("Base"));
        // Halfway through the 0.3 s fade from 5 to 0.
        Assert.Equal(2.5f, X(animator, "Legs"), 0.01f);
        animator.SetTrigger("show");
        animator.Advance(0.5f);
        // The new fade begins before the previous one is over. After 0.5 s it is complete, and
        // Show on its own gives 5 * 0.5 = 2.5.
        Assert.Equal(2.5f, X(animator, "Legs"), 0.01f);
        animator.Speed = float.PositiveInfinity;
        // Zero times infinity is NaN in floating point, so no elapsed time has to mean no
        // progress, whatever the speed. Any time above zero then finishes the clip.
        animator.Advance(0);
        Assert.Equal("show", animator.GetState("Base"));
        animator.Advance(0.01f);
        Assert.Equal("shown", animator.GetState("Base"));
        Assert.Equal(["+show", "-show", "+show", "-show"], _log);
    }

    [Fact]
    public void ClipsCallOutOnceARoundAndStateTimeRisesOn()
    {
        var graph = new AnimatorGraph();
        var hook = new Teller([], "walk");
        graph.AddLayer("Base").AddState("walk", "Walk", loops: true).Hook(hook);
        var animator = Figure(
            graph,
            Slide("Walk", "Legs", 1, new ClipEvent(0, "start"), new ClipEvent(0.5f, "step"), new ClipEvent(1, "end"))
        );
        var listener = animator.Object.Add<Listener>();
        for (var i = 0; i < 24; i++)
            animator.Advance(0.1f);
        // 24 steps reach 2.4 s, so two rounds are complete and the step at 2.5 s is still to come.
        // At a seam, the end of one round comes before the start of the next.
        Assert.Equal("start step end start step end start", string.Join(' ', listener.Log));
        // The time given to hooks counts rounds on and does not wrap at 1. The tolerance covers
        // the error of adding 0.1 so often.
        Assert.Equal(2.4f, hook.LastTime, 1e-4f);
        listener.Log.Clear();
        animator.Advance(1000.2f);
        // A thousand rounds pass in one call, yet an event is called once. Time ends at 1002.6 s,
        // and the order is that of the last second: end and start at 1002, step at 1002.5.
        Assert.Equal("end start step", string.Join(' ', listener.Log));
    }

    [Fact]
    public void ADisabledAnimatorLeavesThePoseToOthers()
    {
        var graph = new AnimatorGraph();
        graph.AddLayer("Base").AddState("walk", "Walk", loops: true);
        var animator = Figure(graph, Slide("Walk", "Legs", 1));
        _world.Step(0.25);
        Assert.Equal(0.25f, X(animator, "Legs"), 1e-4f);
        animator.IsEnabled = false;
        animator.Transform.Find("Legs")!.LocalPosition = new Vector3(7, 0, 0);
        _world.Step(0.25);
        Assert.Equal(7, X(animator, "Legs"));
        animator.IsEnabled = true;
        _world.Step(0.25);
        // Clip time stood still while disabled: 0.25 + 0.25 = 0.5, without the step in between.
        Assert.Equal(0.5f, X(animator, "Legs"), 1e-4f);

        // Far away, where pools keep their objects, animators are not updated. Advance must still work there.
        animator.Transform.Position = new Vector3(0, 100_000, 0);
        _world.Step(0.125);
        Assert.Equal(0.5f, X(animator, "Legs"), 1e-4f);
        animator.Advance(0.125f);
        // The skipped step still counted as time, though it moved no bone: 0.5 + 0.125 + 0.125 =
        // 0.75. This differs from being disabled, where time stops.
        Assert.Equal(0.75f, X(animator, "Legs"), 1e-4f);
    }

    [Fact]
    public void AWrongNameIsReportedOnce()
    {
        var graph = new AnimatorGraph();
        var layer = graph.AddLayer("Base");
        // Using "fast" in When makes it a bool, so setting it as a trigger below is an error even
        // though the name is known. "run" has no clip by design and is not reported.
        layer.AddState("walk", "Limp").To(layer.AddState("run")).When("fast");
        var animator = Figure(graph, Slide("Walk", "Legs", 1));
        for (var i = 0; i < 3; i++)
        {
            animator.SetBool("fats", true);
            animator.SetTrigger("fast");
            animator.SetLayerWeight("Upper", 1);
            animator.Advance(0.1f);
        }
        // Three rounds give one message per mistake. The missing clip comes first, although
        // SetBool is called before Advance, so clips are checked no later than the first parameter
        // is looked up.
        Assert.Equal(
            [
                "Figure has no clip \"Limp\" for its state \"walk\" and will not animate in it. It has: Walk.",
                "The animator of Figure has no bool \"fats\".",
                "The animator of Figure has no trigger \"fast\".",
                "The animator of Figure has no layer \"Upper\".",
            ],
            _errors.Select(error => error.Message)
        );
    }

    [Fact]
    public void HandsAndHeadReachTheirGoals()
    {
        var figure = _world.Create("Figure").Transform;
        Transform Bone(Transform parent, string name, float x, float y, float z = 0)
        {
            var bone = parent.Object.AddChild(name).Transform;
            bone.LocalPosition = new Vector3(x, y, z);
            return bone;
        }
        var chest = Bone(figure, "Chest", 0, 1.2f);
        var head = Bone(chest, "Head", 0, 0.4f);
        // An arm is two parts of about 0.3, so it reaches about 0.6. The 0.02 on Z keeps it
        // slightly bent, so shoulder, elbow and hand span a plane.
        var left = Bone(Bone(Bone(chest, "UpperL", -0.2f, 0.2f), "LowerL", 0, -0.3f), "HandL", 0, -0.3f, 0.02f);
        var right = Bone(Bone(Bone(chest, "UpperR", 0.2f, 0.2f), "LowerR", 0, -0.3f), "HandR", 0, -0.3f, 0.02f);
        var graph = new AnimatorGraph();
        graph.AddLayer("Base").AddState("stand", "Stand");
        // The clip has a track for every bone that the goals turn, as the clips of characters do.
        var clip = new AnimationClip(
            "Stand",
            1,
            [
                .. new[] { chest, head, left, left.Parent!, left.Parent!.Parent!, right, right.Parent!, right.Parent!.Parent! }.Select(
                    bone => new ClipTrack(bone.Object.Name) { Rotations = new[] { Quaternion.Identity } }
                ),
            ]
        );
        // Turning the whole figure makes world and local directions differ, so a goal applied in
        // the wrong space would miss.
        figure.LocalRotation = Rotations.FromEuler(0, 90);
        figure.Object.Add<Animator>(animator =>
        {
            animator.Graph = graph;
            animator.Clips = [clip];
            animator.IkBones = new IkBones("Chest", "Head", "HandL", "HandR");
        });
        var goals = figure.Object.Add<Listener>();

        var near = new Vector3(0.4f, 1.3f, 0.1f);
        var turned = Rotations.FromEuler(-30, 70);
        goals.Goals = animator =>
        {
            // The target is given relative to the head, so the expected forward direction is
            // simply (10, 5, 0).
            animator.SetLookAt(head.Position + new Vector3(10, 5, 0), 1, 0, 1);
            animator.SetGoalPosition(IkGoal.LeftHand, near, 1);
            animator.SetGoalRotation(IkGoal.RightHand, turned, 1);
        };
        _world.Step(0.1);
        Assert.Equal(0, Vector3.Distance(near, left.Position), 0.001);
        Assert.Equal(0, Rotations.Angle(turned, right.Rotation), 0.1);
        Assert.Equal(0, Vectors.Angle(new Vector3(10, 5, 0), head.Forward), 0.1);

        // An arm points at a goal that it can't reach, and a goal of weight 0 leaves the clip's pose.
        goals.Goals = animator =>
        {
            animator.SetLookAt(default, 0, 1, 1);
            animator.SetGoalPosition(IkGoal.LeftHand, new Vector3(9, 1.4f, 0.2f), 1);
            animator.SetGoalRotation(IkGoal.RightHand, turned, 0);
        };
        _world.Step(0.1);
        // The goal is about 9 away and the arm about 0.6 long, so the hand can't get there. What
        // is compared is the direction from the shoulder to the goal and to the hand.
        Assert.Equal(
            0,
            Vectors.Angle(new Vector3(9, 1.4f, 0.2f) - left.Parent!.Parent!.Position, left.Position - left.Parent.Parent.Position),
            0.5
        );
        // The clip holds identity rotations from chest to hands, so its pose faces the way the
        // figure does. Matching the figure's rotation shows that the look and the hand goal, both
        // now of weight 0, changed nothing and that the turns of the previous step are gone.
        Assert.Equal(0, Rotations.Angle(figure.Rotation, head.Rotation), 0.1);
        Assert.Equal(0, Rotations.Angle(figure.Rotation, right.Rotation), 0.1);
        Assert.Empty(_errors);
    }

    [Fact]
    public void AClipPlayerPlaysStopsAndEnds()
    {
        var chest = _world.Create("Chest").Transform;
        chest.Object.AddChild("Lid");
        var player = chest.Object.Add<ClipPlayer>(player =>
            player.Clips = [Slide("Open", "Lid", 4, new ClipEvent(0.5f, "creak")), Slide("Shake", "Lid", 1)]
        );
        var listener = chest.Object.Add<Listener>();
        _world.Step(0.25);
        Assert.False(player.IsPlaying);
        // Without a name the first clip is played, here Open. The step before this call shows that
        // a player does not start by itself.
        player.Play();
        _world.Step(0.25);
        Assert.Equal(1, chest.Find("Lid")!.LocalPosition.X);
        for (var i = 0; i < 3; i++)
            _world.Step(0.25);
        Assert.False(player.IsPlaying);
        // The clip ends after 1 s, and the lid stays at its last pose instead of returning to 0.
        Assert.Equal(4, chest.Find("Lid")!.LocalPosition.X);
        Assert.Equal(["creak"], listener.Log);
        player.Play("Shake");
        _world.Step(0.25);
        player.Stop();
        _world.Step(0.25);
        // Stopping freezes the lid where Shake had brought it after 0.25 s; the next step must
        // neither move nor reset it.
        Assert.Equal(0.25f, chest.Find("Lid")!.LocalPosition.X);
        // The message has to list the clips that do exist, so a wrong name can be corrected from
        // the error alone.
        Assert.Contains("Open, Shake", Assert.Throws<KeyNotFoundException>(() => player.Play("Close")).Message);
    }
}
