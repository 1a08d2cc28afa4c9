/*
 * Checks which object hears a press, drag, click or key, and in what order, with mouse and
 * fingers. Listeners write names into the shared list _heard, which the tests compare with the
 * expected sequence. Listen logs the events of a press on any image, and Button makes a button
 * that logs its clicks. Many tests are about double clicks: while one may still be going on, a
 * click must not reach something that has just appeared in the same place. They use ClickOnce, as
 * the stage's own Click waits that time out.
 */
namespace Tests.EngineLayer;

public class PointerTests
{
    readonly Stage _stage = new();
    /// <summary>
    /// The test framework makes a new instance for each test, so list and stage start fresh. Within
    /// a test the list grows until it is cleared.
    /// </summary>
    readonly List<string> _heard = [];

    PointerEvents Listen(Image on, string name = "")
    {
        var events = on.Object.Add<PointerEvents>();
        events.Down += _ => _heard.Add(name + "down");
        events.DragPossible += _ => _heard.Add(name + "drag possible");
        // Only the horizontal part of the movement is logged, so tests of dragging move along x.
        events.DragBegan += pointer => _heard.Add($"{name}drag began {pointer.Delta.X}");
        events.Dragged += pointer => _heard.Add($"{name}dragged {pointer.Delta.X}");
        events.DragEnded += _ => _heard.Add(name + "drag ended");
        events.Up += _ => _heard.Add(name + "up");
        events.Clicked += _ => _heard.Add(name + "clicked");
        return events;
    }

    [Fact]
    public void APressIsHeardFromDownToTheEndOfItsDrag()
    {
        Listen(_stage.Box("Box", 0, 0, 100, 100));
        _stage.Click(50, 50);
        Assert.Equal(["down", "drag possible", "up", "clicked"], _heard);
        _heard.Clear();
        _stage.Press(50, 50);
        // Seven units are too few to begin a drag. At ten it begins, and its first delta counts
        // from the press, so the seven are not lost.
        _stage.Drag(57, 50);
        _stage.Drag(60, 50);
        _stage.Drag(75, 50);
        _stage.Release();
        // The pointer is still on the box when it is let go, so the click counts in spite of the
        // drag.
        Assert.Equal(["down", "drag possible", "drag began 10", "dragged 10", "dragged 15", "up", "clicked", "drag ended"], _heard);
        _heard.Clear();
        _stage.Press(50, 50);
        _stage.Drag(150, 50);
        _stage.Release();
        // Let go outside the box, the press ends without a click.
        Assert.Equal(["up", "drag ended"], _heard[^2..]);
    }

    [Fact]
    public void ADragIsDroppedOnTheListenerUnderItsEnd()
    {
        foreach (var box in new[] { _stage.Box("A", 0, 0, 100, 100), _stage.Box("B", 100, 0, 100, 100) })
        {
            var events = box.Object.Add<PointerEvents>();
            var name = box.Object.Name;
            events.Entered += _ => _heard.Add($"enter {name}");
            events.Exited += _ => _heard.Add($"exit {name}");
            events.Selected += _ => _heard.Add($"select {name} {_stage.World.Pointers.IsSelecting}");
            events.Deselected += _ => _heard.Add($"deselect {name}");
            events.Dropped += _ => _heard.Add($"drop {name}");
            events.DragEnded += _ => _heard.Add($"end {name}");
            events.Navigated += direction => _heard.Add($"move {name} {direction.Y}");
        }
        _stage.Press(50, 50);
        _stage.Drag(150, 50);
        _stage.Release();
        // The selection stayed on A when the drag went to B, so the key moves from A.
        _stage.World.Input.Feed.Set(Key.Down, true);
        _stage.World.Step(0.02);
        _stage.Click(150, 50);
        // B is selected already, so this second click adds no further entry.
        _stage.Click(150, 50);
        Assert.Equal(
            ["enter A", "select A True", "exit A", "enter B", "drop B", "end A", "move A -1", "deselect A", "select B True"],
            _heard
        );
        // The flag is true only while the selection changes, as the listeners logged.
        Assert.False(_stage.World.Pointers.IsSelecting);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AFingerThatActsAsTheMouseStillClicksOnce(bool actsAsMouse)
    {
        Listen(_stage.Box("Box", 0, 0, 100, 100));
        var input = _stage.World.Input;
        input.TouchActsAsMouse = actsAsMouse;
        input.Feed.Touch(3, TouchPhase.Began, new Vector2(50));
        // A second finger elsewhere must not take over the mouse, which stays with the first one.
        input.Feed.Touch(4, TouchPhase.Began, new Vector2(500));
        _stage.World.Step(0.02);
        Assert.Equal(actsAsMouse, input.IsPressed(Key.MouseLeft));
        Assert.Equal(actsAsMouse, input.MousePosition == new Vector2(50));
        input.Feed.Touch(3, TouchPhase.Ended, new Vector2(50));
        _stage.World.Step(0.02);
        Assert.Equal(actsAsMouse, input.IsReleased(Key.MouseLeft));
        _stage.World.Step(0.02);
        Assert.False(input.IsHeld(Key.MouseLeft));
        // With the mouse imitated, the same touch could arrive twice, as finger and as mouse. It
        // has to be heard once either way.
        Assert.Equal(["down", "drag possible", "up", "clicked"], _heard);
    }

    [Fact]
    public void EachKindOfEventGoesToTheFirstWhoListens()
    {
        var outer = _stage.Box("Outer", 0, 0, 200, 200);
        var inner = _stage.Box("Inner", 0, 0, 100, 100, outer.Transform);
        Listen(outer, "outer ");
        var events = inner.Object.Add<PointerEvents>();
        void Hear(Pointer pointer) => _heard.Add("inner clicked");
        events.Clicked += Hear;
        _stage.Click(50, 50);
        // The inner box listens for clicks only, so the other events go on to its parent.
        Assert.Equal(["outer down", "outer drag possible", "outer up", "inner clicked"], _heard);
        // With its last handler gone, the inner box no longer counts as a listener although the
        // component is still there.
        events.Clicked -= Hear;
        _stage.Click(50, 50);
        Assert.Equal("outer clicked", _heard[^1]);
        _heard.Clear();

        // What lies in front catches the pointer, unless it or its group lets it pass.
        var cover = _stage.Box("Cover", 0, 0, 200, 200);
        _stage.Click(50, 50);
        // The cover has no listener, but the outer box is not its parent, so the events end there.
        Assert.Empty(_heard);
        cover.Object.Add<Group>().BlocksPointer = false;
        _stage.Click(50, 50);
        Assert.Equal(4, _heard.Count);
    }

    [Theory]
    [InlineData("nothing", "A A")]
    [InlineData("show B in front", "A")]
    [InlineData("close A and show it again", "A")]
    [InlineData("show a pad that acts when it is pressed", "A pad")]
    public void ADoubleClickReachesTwiceOnlyWhatStaysInItsPlace(string effect, string heard)
    {
        // The outcome must not depend on the frame rate, so the same clicks run with short and
        // with very long frames.
        foreach (var frameSeconds in new[] { 1 / 60.0, 0.5 })
        {
            _heard.Clear();
            var a = Button("A").Object;
            var b = Button("B").Object;
            // B and the pad are made after A and so lie in front of it once they are shown.
            b.Active = false;
            var pad = _stage.Box("Pad", 0, 0, 100, 100).Object;
            pad.Add<PointerEvents>().Down += _ => _heard.Add("pad");
            pad.Active = false;
            a.Get<Button>()!.Clicked += () =>
            {
                // Off and on again within one callback: A looks unchanged afterwards, yet it
                // counts as newly shown and gets no second click.
                a.Active = !effect.Contains("close A");
                a.Active = true;
                b.Active = effect.Contains('B');
                pad.Active = effect.Contains("pad");
            };

            // Both clicks are fed in before the first step, so the second is already waiting when
            // the first takes effect.
            _stage.Hands.MoveMouse(new Vector2(50));
            foreach (var isDown in new[] { true, false, true, false })
                _stage.Hands.Set(Key.MouseLeft, isDown);
            for (var frame = 0; frame < 4; frame++)
                _stage.World.Step(frameSeconds);
            // A button that has just appeared is spared the second click. The pad acts on the
            // press itself and does hear it.
            Assert.Equal(heard, string.Join(' ', _heard));

            // A later click means what is there now.
            _stage.Step(30);
            _stage.Click(50, 50);
            Assert.Equal(
                b.Active ? "B"
                    : pad.Active ? "pad"
                    : "A",
                _heard[^1]
            );
            // The next round makes its own pieces in the same place.
            foreach (var piece in new[] { a, b, pad })
                piece.Destroy();
        }
    }

    /// <summary>
    /// The times count from the first click on a button. At 6 steps apart the clicks at 6 to 24 are
    /// swallowed and the one at 30 reaches the next button. At 27 apart the second one does. So the
    /// wait ends after 24 steps and by 27, and clicks in between don't extend it.
    /// </summary>
    [Theory]
    [InlineData(6, 5)]
    [InlineData(12, 3)]
    [InlineData(18, 2)]
    [InlineData(27, 1)]
    public void HoweverFastOneClicksOnADoubleClickLastsAsLong(int stepsBetweenClicks, int clicksEach)
    {
        // Each uncovers the next in its place.
        var a = Button("A");
        var b = Button("B");
        var c = Button("C");
        b.Object.Active = c.Object.Active = false;
        a.Clicked += () => b.Object.Active = true;
        b.Clicked += () => c.Object.Active = true;
        for (var click = 0; click <= 2 * clicksEach; click++)
        {
            ClickOnce(50);
            // With five clicks each, clicks 0 to 4 leave just "A", 5 to 9 add "B", and 10 adds
            // "C".
            Assert.Equal(new[] { "A", "B", "C" }.Take(1 + click / clicksEach), _heard);
            // The click itself took two steps, one for the press and one for the release.
            _stage.Step(stepsBetweenClicks - 2);
        }
    }

    [Fact]
    public void AClickOnNothingBeginsNoDoubleClick()
    {
        _stage.Box("Background", 0, 0, 200, 200);
        var button = Button("A");
        button.Object.Active = false;
        ClickOnce(50);
        button.Object.Active = true;
        // The first click met no button, so nothing holds the place and the new button may be
        // clicked at once.
        ClickOnce(50);
        Assert.Equal(["A"], _heard);
    }

    [Fact]
    public void ADoubleClickFollowsAButtonThatMovesALittle()
    {
        Button("behind");
        var button = Button("A");
        button.Clicked += () => button.Object.Rectangle.AnchoredPosition = new(4, 0);
        ClickOnce(2);
        // The button now spans 4 to 104 and is still under the pointer. Such a small move must not
        // make it count as new.
        ClickOnce(6);
        Assert.Equal(["A", "A"], _heard);
    }

    [Fact]
    public void ADoubleClickThatSlipsReachesNothingBesideAButtonThatHasGone()
    {
        var button = Button("A");
        button.Clicked += () => button.Object.Active = false;
        Button("B", x: 100);
        ClickOnce(95);
        // This is on B, which was there all along, but A vanished under the first click and the
        // second was still meant for it.
        ClickOnce(105);
        Assert.Equal(["A"], _heard);
    }

    [Theory]
    [InlineData("hold still", 1)]
    [InlineData("slide off", 0)]
    [InlineData("cover it", 0)]
    public void AButtonThatShrinksWhileItIsPressedCanBeClickedAtItsEdge(string then, int clicks)
    {
        Button("behind");
        var button = Button("A");
        // Near the right edge, so that the button at nine tenths of its size no longer reaches the
        // pointer.
        _stage.Press(98, 50);
        button.Transform.LocalScale = new(0.9f);
        if (then == "slide off")
            _stage.Drag(110, 50);
        if (then == "cover it")
            _stage.Box("Cover", 0, 0, 200, 200);
        _stage.Release();
        // The button behind writes to the same list, so a count of 0 also shows that it didn't get
        // the click instead.
        Assert.Equal(clicks, _heard.Count);
    }

    [Fact]
    public void QuickClicksOnNeighboursAllCount()
    {
        Button("A");
        Button("B", x: 100);
        foreach (var x in new[] { 95, 105, 95 })
            ClickOnce(x);
        // Unlike the slip above, A stays where it is, so a quick click beside it is meant for B.
        Assert.Equal(["A", "B", "A"], _heard);
    }

    [Fact]
    public void AKeyClicksTheForemostOfItsButtonsUnlessItIsCovered()
    {
        Button("back").Key = Key.Escape;
        var front = Button("front", x: 200);
        front.Key = Key.Escape;
        Press();
        front.IsUsable = false;
        Press();
        // This lies over the button at the back only. With the front one unusable, the key finds
        // nothing to click.
        _stage.Box("Cover", 0, 0, 100, 100);
        Press();
        front.IsUsable = true;
        Press();
        Assert.Equal(["front", "back", "front"], _heard);

        void Press()
        {
            // Only the press counts, and not what the key repeats.
            _stage.Hands.Set(Key.Escape, true);
            _stage.Step(2);
            _stage.Hands.Repeat(Key.Escape);
            _stage.Step();
            _stage.Hands.Set(Key.Escape, false);
            _stage.Step();
        }
    }

    /// <summary>Clicks without the wait after which another click is none of a double click.</summary>
    void ClickOnce(float x)
    {
        _stage.Press(x, 50);
        _stage.Release();
    }

    Button Button(string name, float x = 0)
    {
        var button = _stage.Box(name, x, 0, 100, 100).Object.Add<Button>();
        button.Clicked += () => _heard.Add(name);
        return button;
    }

    [Theory]
    [InlineData(false, 1)] // a trembling finger keeps its click
    [InlineData(true, 0)] // a swipe through a list does not click
    public void AMoveOfTwelveUnits(bool inList, int clicks)
    {
        var list = _stage.Box("List", 0, 0, 200, 200);
        var content = _stage.Box("Content", 0, 0, 200, 1000, list.Transform);
        var button = _stage.Box("Button", 0, 0, 200, 200, content.Transform).Object.Add<Button>();
        if (inList)
            list.Object.Add<ScrollView>().Content = content.Rectangle;
        var clicked = 0;
        button.Clicked += () => clicked++;
        _stage.Press(50, 50);
        Assert.True(button.IsPressed);
        // Inside a list 12 units are enough for the scroll view to take over the press, and the
        // button lets go at once, not only on release.
        _stage.Drag(50, 62);
        Assert.Equal(!inList, button.IsPressed);
        _stage.Release();
        Assert.Equal(clicks, clicked);
    }

    [Fact]
    public void APressOnAnythingButAControlFreesTheJoystick()
    {
        var button = _stage.Box("Button", 0, 0, 100, 100).Object.Add<Button>();
        _stage.Box("Joystick", 200, 0, 100, 100);
        _stage.Click(50, 50);
        Assert.Equal(button, _stage.World.Pointers.Selected);

        // A finger comes down: nothing is selected any more when the frame callbacks see it.
        var selected = new List<Control?>();
        _stage.World.Create("Reader").Add<Reader>().Read = world => selected.Add(world.Pointers.Selected);
        // The box there is no control, so a press on it clears the selection.
        _stage.Hands.Touch(3, TouchPhase.Began, new Vector2(250, 50));
        _stage.Step();
        Assert.Equal([null], selected);

        _stage.Click(50, 50);
        button.Object.Active = false;
        // Hiding the selected button clears the selection right away, without a step.
        Assert.Null(_stage.World.Pointers.Selected);
    }

    sealed class Reader : Component
    {
        public Action<World>? Read;

        protected override void Frame() => Read?.Invoke(World);
    }

    [Theory]
    [InlineData("down", false)]
    [InlineData("up", false)]
    [InlineData("clicked", true)]
    public void WhoClosesItsScreenHearsNoMoreOfThatPress(string closes, bool destroys)
    {
        var behind = _stage.Box("Behind", 0, 0, 200, 200);
        Listen(behind, "behind ");
        var screen = _stage.Box("Screen", 0, 0, 200, 200);
        var events = Listen(screen);
        // Added after the logging handlers, so the event that closes the screen is still logged
        // before it takes effect.
        void Close(Pointer pointer)
        {
            if (destroys)
            {
                screen.Object.Destroy();
                return;
            }
            // A pool can activate the same screen again at once.
            screen.Object.Active = false;
            screen.Object.Active = true;
        }
        if (closes == "down")
            events.Down += Close;
        else if (closes == "up")
            events.Up += Close;
        else
            events.Clicked += Close;
        _stage.Press(50, 50);
        _stage.Drag(80, 50);
        _stage.Release();
        // Nothing may follow: neither the rest of the press on the screen, even if it is active
        // again, nor anything on the box behind it.
        Assert.Equal(closes, _heard[^1]);
    }

    [Fact]
    public void FingersAreSeparateAndACapturedMouseIsNone()
    {
        Listen(_stage.Box("Left", 0, 0, 100, 100), "left ");
        Listen(_stage.Box("Right", 100, 0, 100, 100), "right ");
        _stage.Hands.Touch(0, TouchPhase.Began, new Vector2(50, 50));
        _stage.Hands.Touch(1, TouchPhase.Began, new Vector2(150, 50));
        _stage.Step();
        _stage.Hands.Touch(1, TouchPhase.Ended, new Vector2(150, 50));
        // A cancelled touch ends with "up" but no click, unlike the finger that was lifted.
        _stage.Hands.Touch(0, TouchPhase.Canceled, new Vector2(50, 50));
        _stage.Step();
        Assert.Equal(
            ["left down", "left drag possible", "right down", "right drag possible", "left up", "right up", "right clicked"],
            _heard
        );
        _heard.Clear();

        _stage.Press(50, 50);
        _stage.World.Input.CursorCaptured = true;
        _stage.Step();
        // Capturing the cursor ends the press under way, without a click.
        Assert.Equal("left up", _heard[^1]);
        _stage.Release();
        _stage.Click(50, 50);
        // Down, drag possible and up are all there is. The click made while the cursor is captured
        // reaches nobody.
        Assert.Equal(3, _heard.Count);
    }

    [Fact]
    public void AnErrorInOneListenerStopsNobodyElse()
    {
        var box = _stage.Box("Box", 0, 0, 100, 100);
        box.Object.Add<Button>().Clicked += () => throw new InvalidOperationException("broken");
        Listen(box);
        _stage.Click(50, 50);
        // The button and the listener sit on the same object. The exception is collected by the
        // stage and the click still gets to the other one.
        Assert.Equal("clicked", _heard[^1]);
        Assert.Single(_stage.Errors);
    }
}
