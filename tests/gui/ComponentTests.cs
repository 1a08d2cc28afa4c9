/*
 * Runs view components on a simulated desk and compares what they show with what their controllers
 * or models were given. Show builds the Desk, opens a screen with one component and adds the
 * controller under the same key, leaving the desk and the screen's controller in the two fields
 * for the rest of the test. From there a test changes the controller or model, lets time pass with
 * Step and reads the view. Where a test reads without a Step in between, the change has to reach
 * the view at once. xUnit creates a new instance for each test case, so the fields carry nothing
 * from one case to the next.
 */
using Core.EventSystem;

namespace Tests.Gui;

/// <summary>Tests the view components one by one.</summary>
public class ComponentTests
{
    static readonly ViewDescription _view = new("GUI/Tests/Component");

    /// <summary>
    /// Null until Show or the test itself assigns it, so a test must not touch it earlier.
    /// </summary>
    Desk _desk = null!;
    /// <summary>
    /// The open screen's controller. Tests close it to see what a component leaves behind, and
    /// assign it again when they reopen the screen.
    /// </summary>
    PlainController _controller = null!;

    /// <summary>Opens a screen with one component under the key "it".</summary>
    TView Show<TView, TController>(TController controller, Action<TView, SceneObject> setUp)
        where TView : Component, IGuiViewComponent, new()
        where TController : IGuiControllerComponent
    {
        _desk = new Desk(library => library.AddScreen(_view, screen => screen.Bind<TView>("it", component => setUp(component, screen))));
        _controller = _desk.Open<PlainController>(_view);
        // The key must equal the one bound above, since it is what joins controller and view.
        // Values that a test put into the controller beforehand are therefore already there when
        // the view binds.
        _controller.Add("it", controller);
        return _desk.World.Find<TView>()!;
    }

    /// <summary>
    /// The children are named 0, 1 and 2, so the expected string tells which ones are active: a
    /// count of 2 gives "01". A negative count enables none, and a count above the number of
    /// objects enables all three without running past the end.
    /// </summary>
    [Theory]
    [InlineData(-1, "")]
    [InlineData(2, "01")]
    [InlineData(9, "012")]
    public void AsManyObjectsAsTheNumberSays(int count, string seen)
    {
        var component = Show<GuiViewComponentObjectsEnable, GuiControllerIntComponent>(
            new GuiControllerIntComponent { Value = count },
            (component, screen) => component.TargetObjects = [.. Enumerable.Range(0, 3).Select(i => screen.AddChild($"{i}"))]
        );
        Assert.Equal(seen, string.Concat(component.TargetObjects.Where(target => target.Active).Select(target => target.Name)));
    }

    /// <summary>
    /// Each clip moves the lid from 0 to its end value within one second, so after a quarter of a
    /// second Open stands at 0.25 * 4 = 1 and Shake at 0.25 * 1 = 0.25. The position thus tells
    /// which clip was played.
    /// </summary>
    [Theory]
    [InlineData("", 4)]
    [InlineData("Shake", 1)]
    public void EachEventRestartsTheNamedClipOrElseTheFirst(string name, float speed)
    {
        var click = new GuiControllerComponentClicked();
        var component = Show<GuiViewComponentAnimationOld, GuiControllerComponentClicked>(
            click,
            (component, screen) =>
            {
                component.AnimationName = name;
                component.Animation = screen.AddChild("Chest").Add<ClipPlayer>();
                component.Animation.Object.AddChild("Lid");
                component.Animation.Clips = [Slide("Open", 4), Slide("Shake", 1)];
            }
        );
        // Binding alone must not start a clip; only the event does.
        Assert.False(component.Animation.IsPlaying);
        // The second round expects the same position as the first. A clip that merely went on
        // playing would be at twice the distance by then.
        for (var i = 0; i < 2; i++)
        {
            click.OnClicked.Dispatch(this, GameEventArgs.Empty);
            _desk.World.Step(0.25);
            Assert.Equal(0.25f * speed, component.Animation.Transform.Find("Lid")!.LocalPosition.X, 0.01f);
        }

        // The track finds its object by the name "Lid", so the player's object needs a child of
        // that name.
        static AnimationClip Slide(string clip, float to) =>
            new(clip, 1, [new ClipTrack("Lid") { Positions = new[] { Vector3.Zero, new Vector3(to, 0, 0) } }]);
    }

    [Fact]
    public void TheEventWidgetShowsItsTitleAndBadgeAndRaisesItsIntent()
    {
        // The widget is a screen controller with keys of its own, so the test builds the whole
        // screen under those keys instead of using Show.
        _desk = new Desk(library =>
            library.AddScreen(
                _view,
                screen =>
                {
                    var button = screen.AddButton("").Raises(GuiControllerLobbyEventWidget.Keys.Button).Object;
                    button.TakeOverLabel().Shows(GuiControllerLobbyEventWidget.Keys.Text);
                    button.AddPicture(40, 40).Shows(GuiControllerLobbyEventWidget.Keys.Image);
                    button.AddBadge(GuiControllerLobbyEventWidget.Keys.Notification);
                }
            )
        );
        var widget = _desk.Open<GuiControllerLobbyEventWidget>(_view);
        // A list instead of a flag, so that a tap which raised the intent twice would fail the
        // test.
        List<string> opened = [];
        widget.IntentTileOpen.AddSubscription((_, args) => opened.Add(args.value));

        widget.SetText("Lucky tiles");
        widget.SetNotificatorText("3");
        _desk.Step(0.5f);
        // Setting the badge's text must not reveal it; only SetNotification does.
        Assert.False(_desk.Stage.IsSeen("3"));
        widget.SetNotification(true, instantly: true);
        _desk.Step(0.5f);
        // Tap finds the button by its visible text, so this also depends on the title having
        // reached the label.
        _desk.Stage.Tap("Lucky tiles");
        _desk.Step(0.5f);

        Assert.True(_desk.Stage.IsSeen("3"));
        Assert.Equal([""], opened);
    }

    [Fact]
    public void WhatIsBehindTheCameraIsHidden()
    {
        var holder = new Holder<ModelComponentViewportMover>();
        var mover = Show<GuiViewComponentViewportMover, Holder<ModelComponentViewportMover>>(
            holder,
            (component, screen) => component.MoveTarget = screen.AddChild("Mark")
        );
        var target = _desk.World.Create("Target").Transform;
        holder.Model.Camera = _desk.World.Create("Camera").Add<Camera>();
        holder.Model.Target.Value = target;
        // The third entry matters as much as the second: a mark that was hidden has to come back
        // once its target is in front again.
        foreach (var (z, isSeen) in new[] { (5f, true), (-5f, false), (3f, true) })
        {
            target.Position = new Vector3(0, 0, z);
            _desk.Step();
            Assert.Equal(isSeen, mover.MoveTarget.Active);
        }
        // The target lies on the camera's axis, which gives the point (640, 360) on the screen.
        // The third number is the distance of the last round, 3.
        Assert.Equal(new Vector3(640, 360, 3), mover.MoveTarget.Transform.Position);

        // Closes the screen while the mark is hidden. The component has to switch its object on
        // again, or the next user of the view would get an invisible mark.
        target.Position = new Vector3(0, 0, -5);
        _desk.Step();
        _controller.Close();
        Assert.True(mover.MoveTarget.Active);
    }

    /// <summary>A marker that used the camera of the last frame would drift while the view turns.</summary>
    [Fact]
    public void AMarkStandsWhereTheCameraSeesItsTargetNow()
    {
        var holder = new Holder<ModelComponentViewportMover>();
        var mover = Show<GuiViewComponentViewportMover, Holder<ModelComponentViewportMover>>(
            holder,
            (component, screen) => component.MoveTarget = screen.AddChild("Mark")
        );
        var target = _desk.World.Create("Target").Transform;
        target.Position = new Vector3(0, 0, 5);
        // The camera sits on an object that turns in each late pass, so the mark is right only if
        // it is placed after that turn.
        var rig = _desk.World.Create("Rig").Add<TurningRig>();
        holder.Model.Camera = rig.Object.Add<Camera>();
        holder.Model.Target.Value = target;
        for (var i = 0; i < 3; i++)
            _desk.Step();
        // The expected point is computed after the last step, with the rotation the camera has
        // now. A mark placed before the late pass would be one turn of 5 degrees behind.
        Assert.Equal(holder.Model.Camera.ToScreen(target.Position), mover.MoveTarget.Transform.Position);
    }

    /// <summary>Turns in the late pass, as the camera of a battle does.</summary>
    sealed class TurningRig : Component
    {
        protected override void Late() => Transform.Rotation = Rotations.FromEuler(0, Transform.Euler.Y + 5);
    }

    /// <summary>
    /// Gives a test direct access to a component's model, for cases where the model is set by hand
    /// and no specific controller is wanted.
    /// </summary>
    sealed class Holder<T> : GuiControllerComponentBase<T>
        where T : ModelComponentBase, new();

    /// <summary>
    /// Two neighbouring units are shown, beginning with the largest that is not zero but never
    /// above the given limit. The rest is cut off: 02:05:30 becomes "2h 5m". With hours as the
    /// limit a day is folded in, so 1.02:00:30 gives 24 + 2 = 26 hours, and a second unit of zero
    /// stays visible. At zero or in the past the text is empty.
    /// </summary>
    [Theory]
    [InlineData("02:05:30", MaxTimeUnit.Hours, false, "2h 5m")]
    [InlineData("02:05:30", MaxTimeUnit.Hours, true, "02h 05m")]
    [InlineData("00:45:30", MaxTimeUnit.Hours, false, "45m 30s")]
    [InlineData("1.02:00:30", MaxTimeUnit.Hours, false, "26h 0m")]
    [InlineData("1.02:00:30", MaxTimeUnit.Days, false, "1d 2h")]
    [InlineData("00:00:00", MaxTimeUnit.Days, false, "")]
    [InlineData("-5.00:00:00", MaxTimeUnit.Days, false, "")]
    public void TheTimeLeftInItsLargestUnits(string left, MaxTimeUnit largest, bool isPadded, string expected)
    {
        // The date is counted from a new ManualClock, so this relies on a new clock showing the
        // same moment as the clock of the desk.
        var timer = Show<GuiViewDateTimeTimerVisualizerComponent, GuiControllerDateComponent>(
            new GuiControllerDateComponent { Value = new ManualClock().Utc + TimeSpan.Parse(left) },
            (component, screen) =>
            {
                component.Label = screen.AddText();
                component.MaxTimeUnit = largest;
                component.UseZeroZeroFormat = isPadded;
            }
        );
        Assert.Equal(expected, Plain(timer.Label));
    }

    [Fact]
    public void TheTimeLeftRunsDown()
    {
        var timer = Show<GuiViewDateTimeTimerVisualizerComponent, GuiControllerDateComponent>(
            new GuiControllerDateComponent { Value = new ManualClock().Utc.AddMinutes(1) },
            (component, screen) => component.Label = screen.AddText()
        );
        ((ManualClock)_desk.World.Clock).Advance(3);
        // The step only gives the view time to refresh. The expected 57 is 60 less the 3 seconds
        // of Advance, so stepped time does not count against the date.
        _desk.Step(1.1f);
        Assert.Equal("57s", Plain(timer.Label));
    }

    /// <summary>
    /// Removes the size tags so that the expectations can be plain text. Only these two exact tags
    /// go; other markup in the label would make the comparison fail.
    /// </summary>
    static string Plain(Label label) => label.Text.Replace("<size=60%>", "").Replace("<size=100%>", "");

    /// <summary>
    /// Below 60 the number stands as it is, negative ones included. From 60 on it is split, with
    /// two digits for the seconds: 605 = 10 * 60 + 5 gives "10:05". There is no hour part, so 3600
    /// is "60:00".
    /// </summary>
    [Theory]
    [InlineData(-5, "-5")]
    [InlineData(59, "59")]
    [InlineData(60, "1:00")]
    [InlineData(605, "10:05")]
    [InlineData(3600, "60:00")]
    public void ACountdownInMinutesAndSeconds(int seconds, string expected)
    {
        // The text is formed in the controller and can be read from its model, so no desk or view
        // is needed.
        var timer = new GuiControllerComponentSimpleTimer();
        timer.SetTime(seconds);
        Assert.Equal(expected, timer.Model.Text.Value);
    }

    /// <summary>
    /// X is the number to start from and Y the one to end at. The pairs below ten show one decimal,
    /// even 5 to 5, while the 0 that counts up to 250 has none, so the format of a number does not
    /// depend on that number alone.
    /// </summary>
    [Theory]
    [InlineData(0, 250, "0", "250")]
    [InlineData(2.5f, 7.5f, "2.5", "7.5")]
    [InlineData(5, 5, "5.0", "5.0")]
    [InlineData(12, 12, "12", "12")]
    public void NumbersCountToTheirNewValue(float from, float to, string first, string last)
    {
        var counting = Show<GuiViewComponentTextNumberAnimated, GuiControllerVector2Component>(
            new GuiControllerVector2Component { Value = new Vector2(from, to) },
            (component, screen) => component.Label = screen.AddText()
        );
        Assert.Equal(first, counting.Label.Text);
        // A little more than the duration, so that the count has surely ended.
        _desk.Step(counting.Duration + 0.1f);
        Assert.Equal(last, counting.Label.Text);
    }

    /// <summary>
    /// The fill is the share of the maximum, held between nothing and the full border: 3 / 10 of
    /// 100 is 30, and 15 / 10 stops at 100 while the text still tells the true 15. A maximum of 0
    /// must give an empty bar and not an invalid width.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, "0 / 0")]
    [InlineData(3, 10, 30, "3 / 10")]
    [InlineData(15, 10, 100, "15 / 10")]
    public void ABarWithItsNumbers(int current, int most, float width, string text)
    {
        var holder = new Holder<ModelComponentDigitalProgressbar>();
        // The model is filled before the view exists, and no step follows, so the first binding
        // itself has to draw the bar.
        holder.Model.CurrentValue = current;
        holder.Model.MaxValue = most;
        var bar = Show<GuiViewComponentDigitalProgressbar, Holder<ModelComponentDigitalProgressbar>>(
            holder,
            (component, screen) =>
            {
                // A border 100 wide makes the expected width read as a percentage.
                var border = screen.AddShape(100, 10, Color.Black);
                var filled = border.Object.AddShape(0, 0, Color.White);
                // The fill starts without any size, so the width measured below can only come from
                // the bar.
                filled.Rectangle.Pin(Alignment.LowerLeft, 0, 0, 0, 0);
                component.ProgressBar = screen.Add<DigitalProgressBar>(numbers =>
                {
                    numbers.Label = screen.AddText();
                    numbers.ProgressBar = screen.Add<ProgressBar>(progress =>
                    {
                        progress.WidgetBorder = border.Rectangle;
                        progress.ForegroundSprites = [new(filled)];
                    });
                });
            }
        ).ProgressBar;
        Assert.Equal(text, bar.Label.Text);
        Assert.Equal(width, bar.ProgressBar.ForegroundSprites[0].Sprite.Rectangle.Width, 0.01f);
    }

    [Fact]
    public void AnimationsRunAtTheSpeedOfTheirRequest()
    {
        var controller = new GuiControllerComponentAnimation();
        var tween = Show<GuiViewComponentTweenScale, GuiControllerComponentAnimation>(
            controller,
            (component, screen) =>
            {
                component.Target = screen.AddChild("Window");
                component.Duration = 1;
                component.Type = EaseType.Linear;
            }
        );
        // The provider is wrapped so that the speed can be exchanged later, while the request is
        // already running.
        var slow = new AnimateArgs(new SwitchSpeedProvider(new SpeedProvider(1)));
        var fast = new AnimateArgs(new SpeedProvider(100));
        // A request that has not been dispatched yet must not hold up a routine that waits for it.
        Assert.False(slow.DoAnimate().MoveNext());

        controller.Model.OnEvent.Dispatch(this, slow);
        // Half of a linear animation of one second at speed 1 brings the scale to about 0.5.
        _desk.Step(0.5f);
        Assert.InRange(tween.Target.Transform.LocalScale.X, 0.4f, 0.6f);
        Assert.True(slow.DoAnimate().MoveNext());
        controller.Model.OnEvent.Dispatch(this, fast);
        // The new request ends the first one, so a routine that waits for the first one continues.
        Assert.False(slow.DoAnimate().MoveNext());
        // At speed 100 the one second takes 0.01, so this step is more than enough.
        _desk.Step(0.06f);
        // IsAnimate is true here although the scale has already arrived, so do not read it as
        // "still running".
        Assert.Equal((true, Vector3.One), (fast.IsAnimate(), tween.Target.Transform.LocalScale));

        // The same request is used again, and Reset clears its earlier outcome before it is
        // dispatched a second time.
        slow.Reset();
        controller.Model.OnEvent.Dispatch(this, slow);
        ((SwitchSpeedProvider)slow.SpeedProvider).CurrentProvider = fast.SpeedProvider;
        // At the old speed this step would cover only 6 percent of the way. The request ends only
        // if the speed is read anew while the animation runs.
        _desk.Step(0.06f);
        Assert.True(slow.IsAnimate());
    }

    [Fact]
    public void NobodyWaitsForAnAnimationThatCantEnd()
    {
        var controller = new GuiControllerComponentAnimation();
        var tween = Show<GuiViewComponentTweenScale, GuiControllerComponentAnimation>(
            controller,
            (component, screen) => component.Target = screen.AddChild("Window")
        );
        var closed = controller.Animate();
        // Short enough to leave the animation unfinished, so that closing interrupts it.
        _desk.Step(0.06f);
        _controller.Close();
        Assert.False(closed.MoveNext());
        // Closing restores the full scale, because the next screen may show the pooled view without an animation.
        Assert.Equal(Vector3.One, tween.Target.Transform.LocalScale);

        _controller = _desk.Open<PlainController>(_view);
        // The second opening needs a new controller, while tween still is the component found at
        // first. The test therefore depends on the pool handing out the same view again.
        _controller.Add("it", controller = new());
        // Makes the animation fail instead of being interrupted. The waiting routine has to be
        // released in this case too.
        tween.Type = (EaseType)255;
        var failed = controller.Animate();
        _desk.Step();
        Assert.False(failed.MoveNext());
    }

    [Fact]
    public void ALayoutReturnsToItsOwnAlignment()
    {
        var layout = Show<GuiViewLayoutGroupAnchor, GuiControllerComponentAnchor>(
            new(),
            (component, screen) =>
            {
                component.LayoutGroup = screen.AddRow().Get<RowLayout>()!;
                component.LayoutGroup.ChildAlignment = Alignment.MiddleLeft;
            }
        ).LayoutGroup;
        // The first round shows that binding alone changes nothing. The second begins after a
        // close and a reopening, so its first check is the one that proves the return to the
        // layout's own alignment.
        foreach (var alignment in new[] { Alignment.LowerRight, Alignment.MiddleCenter })
        {
            Assert.Equal(Alignment.MiddleLeft, layout.ChildAlignment);
            _controller.ComponentContainer.GetComponent<GuiControllerComponentAnchor>("it")!.Anchor = alignment;
            Assert.Equal(alignment, layout.ChildAlignment);
            _controller.Close();
            _controller = _desk.Open<PlainController>(_view);
            _controller.Add("it", new GuiControllerComponentAnchor());
        }
    }

    [Fact]
    public void AFlickerSettlesAtWhatThePowerAsksFor()
    {
        var power = new GuiControllerFloatComponent();
        var group = Show<GuiViewComponentCanvasPowerFlickering, GuiControllerFloatComponent>(
            power,
            (component, screen) => component.CanvasGroup = screen.Add<Group>()
        ).CanvasGroup;
        power.Value = 0.5f;
        _desk.Step(2);
        // Taking a sample advances the world by a frame, so ToArray is essential: without it Max
        // and Min would each run the query again and measure different frames.
        var seen = Enumerable
            .Range(0, 30)
            .Select(_ =>
            {
                _desk.Step();
                return group.Alpha;
            })
            .ToArray();
        // The lower bound proves that the light still flickers, the upper one that it does not
        // swing too far.
        Assert.InRange(seen.Max() - seen.Min(), 0.02f, 0.2f);
        _desk.Step(4);
        Assert.Equal(0.5f, group.Alpha, 0.01f);
        power.Value = 0;
        _desk.Step(8);
        Assert.Equal(0, group.Alpha, 0.01f);
        // Compared without tolerance: closing must leave the group dark and not bring back a
        // brightness from before.
        _controller.Close();
        Assert.Equal(0, group.Alpha);
    }

    /// <summary>Elements in a window of 300.</summary>
    GuiViewComponentScrollRectPosition ShowCarousel(
        GuiControllerScrollTarget controller,
        int elements,
        float width = 100,
        TypeScroll type = TypeScroll.Horizontal
    ) =>
        Show<GuiViewComponentScrollRectPosition, GuiControllerScrollTarget>(
            controller,
            (component, screen) =>
            {
                var window = screen.AddScrolling(300, 300, out var content, isHorizontal: type == TypeScroll.Horizontal);
                // Without gaps element i starts exactly at i * width, on which the expected
                // positions are based.
                content.Get<LineLayout>()!.Spacing = 0;
                for (var i = 0; i < elements; i++)
                    content.AddShape(width, width, Color.White);
                component.TypeScroll = type;
                component.ScrollRect = window.Get<ScrollView>()!;
            }
        );

    /// <summary>
    /// Position is the offset divided by what lies outside the window. For five elements of 100
    /// that is 500 - 300 = 200; element 2 has its middle at 250, less half a window is 100, and 100
    /// / 200 = 0.5. Results are held between 0 and 1, and an index past the end counts as the last
    /// element. Three elements of 400 leave 900, and element 1 starts at 400.
    /// </summary>
    [Theory]
    [InlineData(5, 100, 0, 0)]
    [InlineData(5, 100, 2, 0.5f)]
    [InlineData(5, 100, 4, 1)]
    [InlineData(5, 100, 9, 1)]
    [InlineData(3, 100, 1, 0)]
    // Too wide for the window: the start is seen, not the middle.
    [InlineData(3, 400, 1, 400 / 900f)]
    public void ACarouselBringsAnElementToItsMiddle(int elements, float width, int index, float position)
    {
        var controller = new GuiControllerScrollTarget();
        var carousel = ShowCarousel(controller, elements, width);
        controller.SetTarget(index, instantly: true);
        _desk.Step();
        Assert.Equal(position, carousel.ScrollRect.Position.X, 0.001f);
        // If everything fits into the window, there is nothing to scroll, and the position must stay a finite number.
        Assert.True(float.IsFinite(carousel.ScrollRect.Content!.LocalPosition.X));
    }

    [Fact]
    public void ACarouselEasesToATargetThatIsSetRightAfterBinding()
    {
        var controller = new GuiControllerScrollTarget();
        var carousel = ShowCarousel(controller, 5);
        // No frame has passed since binding, so the target arrives before the first step of the
        // layout and must neither be lost nor reached in one jump.
        controller.SetTarget(4, instantly: false);
        _desk.Step();
        Assert.InRange(carousel.ScrollRect.Position.X, 0, 0.9f);
        _desk.Step(60);
        Assert.Equal(1, carousel.ScrollRect.Position.X, 0.001f);
    }

    [Fact]
    public void ACarouselTellsWhatTheUserBringsToItsMiddle()
    {
        var controller = new GuiControllerScrollTarget();
        var carousel = ShowCarousel(controller, 5);
        var reached = -1;
        controller.IntentSetTarget.AddSubscription((_, args) => reached = args.value);
        controller.SetTarget(4, instantly: false);
        _desk.Step(0.4f);
        // The carousel has arrived, yet no intent was raised: movement that the controller asked
        // for is not reported back to it.
        Assert.Equal((1, -1), (carousel.ScrollRect.Position.X, reached));
        // Stands for the user's hand. The offset is 0.5 * 200 = 100, so the window's middle is at
        // 250, inside element 2, and the intent comes without a step.
        carousel.ScrollRect.Position = new Vector2(0.5f, 0);
        Assert.Equal(2, reached);
    }

    [Theory]
    [InlineData(TypeScroll.Horizontal)]
    [InlineData(TypeScroll.Vertical)]
    public void ACarouselTellsWhatTheWheelBringsAndLeavesItsOwnTarget(TypeScroll type)
    {
        var controller = new GuiControllerScrollTarget();
        var carousel = ShowCarousel(controller, 5, type: type);
        List<int> reached = [];
        controller.IntentSetTarget.AddSubscription((_, args) => reached.Add(args.value));
        _desk.Step();
        // The pointer is placed on the window first, so that the wheel turns over the carousel.
        _desk.World.Input.Feed.MoveMouse(carousel.ScrollRect.Transform.Position.AsVector2());
        Turn(-1, 3);
        // At the end of the range elements 3 and 4 share the same position, because 4 cannot be
        // centred. The outermost one has to be reported, and likewise 0 instead of 1 at the start.
        Assert.Equal(4, reached[^1]);
        Turn(1, 3);
        Assert.Equal(0, reached[^1]);

        controller.SetTarget(4, instantly: false);
        _desk.Step(0.1f);
        Turn(1, 3);
        // Leaves time for the interrupted glide to show itself: if the target 4 were still
        // followed, the carousel would move away from 0 again.
        _desk.Step(1);
        Assert.Equal(0, type == TypeScroll.Horizontal ? carousel.ScrollRect.Position.X : carousel.ScrollRect.Position.Y);

        void Turn(int notch, int times)
        {
            for (; times > 0; times--)
            {
                _desk.World.Input.Feed.TurnWheel(notch);
                _desk.Step();
            }
        }
    }

    [Fact]
    public void ATargetThatIsSetDuringAGlideIsReached()
    {
        var controller = new GuiControllerScrollTarget();
        // Fifteen elements leave 1500 - 300 = 1200 to scroll, so the glide has room and does not
        // stop at the end.
        var carousel = ShowCarousel(controller, 15);
        _desk.Step();
        var hand = _desk.World.Input.Feed;
        var place = carousel.ScrollRect.Transform.Position.AsVector2();
        hand.MoveMouse(place);
        hand.Set(Key.MouseLeft, true);
        _desk.Step();
        // One frame for each move, so that the hand travels 100 to the left over five frames
        // instead of jumping.
        for (var i = 1; i <= 5; i++)
        {
            hand.MoveMouse(place - new Vector2(20 * i, 0));
            _desk.Step();
        }
        hand.Set(Key.MouseLeft, false);
        _desk.Step();
        var released = carousel.ScrollRect.Position.X;
        _desk.Step();
        // Checks the precondition: the content really glides on after the release. Otherwise the
        // target below would have nothing to compete with.
        Assert.True(carousel.ScrollRect.Position.X > released);

        controller.SetTarget(0, instantly: false);
        _desk.Step(1);
        Assert.Equal(0, carousel.ScrollRect.Position.X);
    }

    /// <summary>
    /// The part is the time since the start divided by the whole span, here 10 / 20 = 0.5, and it
    /// is held between 0 and 1. A span of zero length gives an empty bar, although its end has
    /// passed by the time of the check.
    /// </summary>
    [Theory]
    [InlineData(-10, 10, 0.5f)]
    [InlineData(-20, -10, 1)]
    [InlineData(10, 20, 0)]
    [InlineData(0, 0, 0)]
    public void ABarFillsAsTimePasses(float secondsToStart, float secondsToEnd, float part)
    {
        var holder = new Holder<ModelComponentDoubleFloat>();
        var bar = Show<GuiViewComponentScrollbarTimeCounting, Holder<ModelComponentDoubleFloat>>(
            holder,
            (component, screen) => component.Scrollbar = screen.AddSlider()
        );
        _desk.Step(1);
        // Both ends are points on the world's real-time clock, not durations. The step below moves
        // that clock on a little, which the tolerance absorbs.
        var now = (float)_desk.World.RealTime;
        holder.Model.Value1.Value = now + secondsToStart;
        holder.Model.Value2.Value = now + secondsToEnd;
        _desk.Step();
        Assert.Equal(part, bar.Scrollbar.HandleSize, 0.01f);
    }
}
