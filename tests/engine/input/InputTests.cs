namespace Tests.EngineLayer;

public class InputTests
{
    readonly World _world = new(new Host { Screen = new NoScreen { Size = new Vector2(1000, 500) } });

    InputFeed Hands => _world.Input.Feed;

    string Step(Key key)
    {
        _world.Step(0.02);
        return (_world.Input.IsPressed(key) ? "pressed " : "")
            + (_world.Input.IsHeld(key) ? "held" : "")
            + (_world.Input.IsReleased(key) ? "released" : "");
    }

    [Fact]
    public void AKeyIsPressedHeldAndReleasedOnce()
    {
        Hands.Set(Key.W, true);
        Hands.Set(Key.W, true);
        Assert.Equal("pressed held", Step(Key.W));
        Assert.Equal("held", Step(Key.W));
        Hands.Set(Key.W, false);
        Assert.Equal("released", Step(Key.W));
        Assert.Equal("", Step(Key.W));
    }

    [Fact]
    public void ATapBetweenTwoStepsIsNotLost()
    {
        Hands.Set(Key.MouseLeft, true);
        Hands.Set(Key.MouseLeft, false);
        Assert.Equal("pressed held", Step(Key.MouseLeft));
        Assert.Equal("released", Step(Key.MouseLeft));
        Assert.Equal("", Step(Key.MouseLeft));
    }

    public static TheoryData<Action<InputFeed>, Action<InputFeed>> Uses =>
        new()
        {
            { hands => hands.Set(Key.W, true), hands => hands.Set(Key.W, false) },
            { hands => hands.MoveMouse(new(11, 10)), hands => hands.MoveMouse(new(11, 10)) },
            { hands => hands.Touch(0, TouchPhase.Began, new(5)), hands => hands.Touch(0, TouchPhase.Moved, new(6)) },
        };

    [Theory]
    [MemberData(nameof(Uses))]
    public void InputIsUsedWhenSomethingBegins(Action<InputFeed> begin, Action<InputFeed> goOn)
    {
        Hands.MoveMouse(new(10));
        Step(Key.W);
        Assert.NotEqual(0, _world.Input.SecondsSinceUse);
        begin(Hands);
        Step(Key.W);
        Assert.Equal(0, _world.Input.SecondsSinceUse);
        goOn(Hands);
        Step(Key.W);
        Assert.NotEqual(0, _world.Input.SecondsSinceUse);
    }

    [Fact]
    public void LosingFocusReleasesAllThatIsHeld()
    {
        Hands.Set(Key.W, true);
        Hands.Touch(0, TouchPhase.Began, Vector2.One);
        Step(Key.W);
        Hands.LoseFocus();
        Assert.Equal("released", Step(Key.W));
        Assert.Equal(TouchPhase.Canceled, Assert.Single(_world.Input.Touches).Phase);
        Assert.Equal("", Step(Key.W));
        Assert.Empty(_world.Input.Touches);
    }

    [Fact]
    public void TheMouseLooksByFractionsOfTheWindow()
    {
        Hands.MoveMouse(new Vector2(100, 100)); // the first known position is no movement
        _world.Step(0.02);
        Assert.Equal(0, _world.Input.GetAxis("Horizontal"));
        Hands.Set(Key.MouseLeft, true);
        for (var i = 1; i <= 2; i++)
        {
            // Equal values in two steps are two movements.
            Hands.MoveMouse(new Vector2(100 + i * 10, 100 + i * 10));
            _world.Step(0.02);
            Assert.Equal((0.01f, 0.02f), (_world.Input.GetAxis("Horizontal"), _world.Input.GetAxis("Vertical")));
            Assert.Empty(_world.Input.Touches); // a mouse must not appear as a touch
        }
        _world.Input.CursorCaptured = true;
        Hands.TurnMouse(new Vector2(-500, 0));
        _world.Step(0.02);
        Assert.Equal(-0.5f, _world.Input.GetAxis("Horizontal"));
        _world.Input.CursorCaptured = false;
        Hands.MoveMouse(new Vector2(900, 400)); // a released cursor may jump, which is no movement
        _world.Step(0.02);
        Assert.Equal(0, _world.Input.GetAxis("Horizontal"));
    }

    [Fact]
    public void EachFingerHasOnePhaseAStep()
    {
        Hands.Touch(7, TouchPhase.Began, new Vector2(10, 10));
        Hands.Touch(7, TouchPhase.Moved, new Vector2(15, 10));
        Hands.Touch(2, TouchPhase.Began, new Vector2(50, 50));
        Hands.Touch(2, TouchPhase.Ended, new Vector2(50, 50));
        Hands.Touch(2, TouchPhase.Began, new Vector2(60, 60)); // the same finger again, at once
        var seen = new List<string>();
        for (var i = 0; i < 4; i++)
        {
            _world.Step(0.02);
            seen.Add(
                string.Join(
                    ", ",
                    _world.Input.Touches.Select(touch => $"{touch.FingerId} {touch.Phase} {touch.Position.X} {touch.Delta.X}")
                )
            );
        }
        Assert.Equal(
            [
                "7 Began 10 0, 2 Began 50 0",
                "7 Moved 15 5, 2 Ended 50 0",
                "7 Stationary 15 0, 2 Began 60 0",
                "7 Stationary 15 0, 2 Stationary 60 0",
            ],
            seen
        );
    }

    sealed class Devices : IDevices
    {
        public List<bool> Captured { get; } = [];

        public string Clipboard { get; set; } = "";

        public void Report(InputFeed feed) => feed.Set(Key.Space, true);

        public void CaptureCursor(bool captured) => Captured.Add(captured);
    }

    [Fact]
    public void DevicesAreAskedOnceAStep()
    {
        var devices = new Devices();
        var world = new World(new Host { Devices = devices });
        world.Input.CursorCaptured = true;
        world.Input.CursorCaptured = true;
        world.Step(0.02);
        Assert.True(world.Input.IsPressed(Key.Space));
        Assert.Equal([true], devices.Captured);
    }
}
