/*
 * Checks how real keys, mouse movements, clicks and changes of the window arrive in a world's
 * input. Hands acts on the window from outside, then Poll brings the news to the world and Step
 * lets a frame see it; the helpers repeat this pair, since news may take several frames. The tests
 * share one window inside window.Do, so they have to give back its size, focus and cursor for the
 * next one. Those that need Hands return at once on systems other than Linux.
 */
namespace Tests.EngineLayer;

[Collection(WindowTests.Name)]
public class DeviceTests(TestWindow window)
{
    /// <summary>Steps a world until something is so; what the window is told arrives a little later.</summary>
    void StepUntil(World world, Func<bool> holds)
    {
        // Gives up after 200 steps. The condition is asked before each step and once more at the
        // end, so it must bear being asked twice in the same frame, and if it holds at once no
        // step is taken.
        for (var i = 0; i < 200 && !holds(); i++)
        {
            Thread.Sleep(1);
            window.Window.Poll(world);
            world.Step(0.01);
        }
        Assert.True(holds());
    }

    /// <summary>Steps a world in which no click may arrive.</summary>
    void StepWithoutClick(World world, int times)
    {
        // The check follows every single step, because a click that is held for one frame only
        // would be missed by a look at the end.
        for (; times > 0; times--)
        {
            Thread.Sleep(1);
            window.Window.Poll(world);
            world.Step(0.01);
            Assert.False(world.Input.IsHeld(Key.MouseLeft));
        }
    }

    /// <summary>Moves the mouse until the view turns with it.</summary>
    void StepUntilTurned(World world, Hands hands) =>
        StepUntil(
            world,
            () =>
            {
                // Asking the condition also pushes the mouse, so each further step has a fresh
                // movement to show. The axis read here still belongs to the step before.
                hands.Push(30, 0);
                return world.Input.GetAxis("Horizontal") > 0;
            }
        );

    [Fact]
    public void KeysAndMouseReachTheWorldUntilFocusIsLost()
    {
        if (!OperatingSystem.IsLinux())
            return;
        window.Do(() =>
        {
            using var hands = new Hands("Tests");
            using var world = new World(new Host { Screen = window.Window, Devices = window.Devices });
            var input = world.Input;
            hands.Focus(true);
            hands.Key('w', true);
            StepUntil(world, () => input.IsHeld(Key.W));
            hands.Move(300, 200);
            hands.Button(1, true);
            StepUntil(world, () => input.IsHeld(Key.MouseLeft));
            // The hands count from the top and the input from the bottom: 720 - 1 - 200 = 519.
            Assert.Equal(new Vector2(300, 519), input.MousePosition);
            hands.Move(364, 128);
            StepUntil(world, () => input.MousePosition == new Vector2(364, 591));
            // The axes give the movement as a share of the window: 64 / 1280 = 0.05 to the right
            // and (200 - 128) / 720 = 0.1 upwards.
            Assert.Equal((0.05f, 0.1f), (input.GetAxis("Horizontal"), input.GetAxis("Vertical")));
            Assert.Empty(input.Touches);

            // The key and the button are still down here. Losing the focus must release them for
            // the world, as their real release would go to another window.
            hands.Focus(false);
            StepUntil(world, () => !input.IsHeld(Key.W));
            Assert.True(input.IsReleased(Key.W) && input.IsReleased(Key.MouseLeft));
            hands.Focus(true);
            hands.Key('s', true);
            StepUntil(world, () => input.IsHeld(Key.S));
            // The hands never let go of W or the button, yet the returning focus must not bring
            // them back.
            Assert.False(input.IsHeld(Key.W) || input.IsHeld(Key.MouseLeft));
            hands.Key('s', false);
            StepUntil(world, () => !input.IsHeld(Key.S));
        });
    }

    [Fact]
    public void TheViewStaysWhileAnotherWindowIsUsed()
    {
        if (!OperatingSystem.IsLinux())
            return;
        window.Do(() =>
        {
            using var hands = new Hands("Tests");
            using var world = new World(new Host { Screen = window.Window, Devices = window.Devices });
            // Sums up the directions of all movements seen by Step, so a turn in any frame shows,
            // not only one in the last.
            var turned = Vector2.Zero;
            window.Devices.CaptureCursor(true);
            hands.Focus(true);
            try
            {
                Turn();
                Assert.True(turned is { X: > 0, Y: < 0 }, $"To the right and down: {turned}");
                hands.Focus(false);
                // The loss of focus has to arrive before the pointer moves away, or that movement
                // would still belong to this window.
                Step();
                hands.PointAt(-50, -50);
                Step();
                // Cleared before the focus returns, so that a jump caused by the return itself is
                // counted.
                turned = Vector2.Zero;
                hands.Focus(true);
                Step();
                Assert.Equal(Vector2.Zero, turned);
                // Shows that the zero above came from a view at rest and not from a mouse that no
                // longer works.
                Turn();
                Assert.NotEqual(Vector2.Zero, turned);
            }
            finally
            {
                // The next test shares the window, and a released cursor is centred for a few frames.
                window.Devices.CaptureCursor(false);
                Step();
            }

            void Turn()
            {
                for (var i = 0; i < 10; i++)
                {
                    hands.Push(30, 10);
                    Step();
                }
            }

            void Step()
            {
                for (var i = 0; i < 5; i++)
                {
                    Thread.Sleep(1);
                    window.Window.Poll(world);
                    world.Step(0.01);
                    // Counts the movements in each direction, since the captured cursor jumps once if other windows are on the screen.
                    turned += new Vector2(MathF.Sign(world.Input.GetAxis("Horizontal")), MathF.Sign(world.Input.GetAxis("Vertical")));
                }
            }
        });
    }

    [Theory]
    [InlineData("resized")]
    [InlineData("minimized")]
    public void TheViewStaysWhileTheWindowIs(string changed)
    {
        if (!OperatingSystem.IsLinux())
            return;
        window.Do(() =>
        {
            using var hands = new Hands("Tests");
            using var world = new World(new Host { Screen = window.Window, Devices = window.Devices });
            hands.Focus(true);
            // A few frames for the focus to arrive before the cursor is captured.
            StepUntil(world, () => world.FrameCount > 5);
            world.Input.CursorCaptured = true;
            try
            {
                for (var i = 0; i < 10; i++)
                {
                    hands.Push(30, 0);
                    StepWithoutClick(world, 5);
                }
                if (changed == "resized")
                {
                    hands.Resize(1400, 720);
                    // The middle of the window at its new size of 1400 by 720.
                    hands.ComeIn(700, 360);
                }
                else
                {
                    // Some window managers leave the window library in the belief that it has the focus.
                    hands.Minimize(true);
                }
                for (var i = 0; i < 10; i++)
                {
                    // A minimized window must ignore even a moving mouse. In the other case
                    // nothing moves, so any turn would come from the new size alone.
                    if (changed == "minimized")
                        hands.Push(30, 0);
                    StepWithoutClick(world, 1);
                    Assert.Equal(0, world.Input.GetAxis("Horizontal"));
                }
                hands.Minimize(false);
                // The view must follow the mouse again afterwards; a capture that was lost for
                // good would pass the checks above.
                StepUntilTurned(world, hands);
            }
            finally
            {
                // The next test shares the window.
                hands.Minimize(false);
                hands.Resize(1280, 720);
                // The old size settles while the cursor is still captured, and only then is the
                // cursor released, so the two changes don't mix.
                StepWithoutClick(world, 5);
                world.Input.CursorCaptured = false;
                StepWithoutClick(world, 5);
            }
        });
    }

    [Theory]
    [InlineData("another window")]
    [InlineData("the title bar")]
    public void AClickBesideTheWindowIsNoneInIt(string clicked)
    {
        if (!OperatingSystem.IsLinux())
            return;
        window.Do(() =>
        {
            using var hands = new Hands("Tests");
            using var world = new World(new Host { Screen = window.Window, Devices = window.Devices });
            hands.Focus(true);
            // The window is 1280 wide, so this lies 20 beyond its right edge.
            hands.PointAt(1300, 300);
            StepWithoutClick(world, 10);
            hands.Click(1);
            StepWithoutClick(world, 1);
            try
            {
                if (clicked == "another window")
                {
                    // The focus leaves a little later than the click.
                    hands.Focus(false);
                    StepWithoutClick(world, 1);
                    // Now the pointer is inside the window, so an outside click that was only
                    // remembered would show up here when the focus returns.
                    hands.PointAt(300, 300);
                    StepWithoutClick(world, 1);
                    hands.Focus(true);
                }
                else
                {
                    // The wider window now covers the point at 1300 where the click fell, but the
                    // click was made outside and must stay so.
                    hands.Resize(1400, 720);
                }
                StepWithoutClick(world, 5);
            }
            finally
            {
                // The next test shares the window.
                hands.Resize(1280, 720);
            }
        });
    }

    [Fact]
    public void AQuickClickCountsWhileTheWindowChangesItsSize()
    {
        if (!OperatingSystem.IsLinux())
            return;
        window.Do(() =>
        {
            using var hands = new Hands("Tests");
            using var world = new World(new Host { Screen = window.Window, Devices = window.Devices });
            hands.Focus(true);
            hands.PointAt(300, 300);
            StepUntil(world, () => world.FrameCount > 10);
            try
            {
                // No step lies between the click and the new size, so the window may hear of both
                // in the same poll. The click was inside and must not be thrown away with those
                // from beside the window.
                hands.Click(1);
                hands.Resize(1400, 720);
                StepUntil(world, () => world.Input.IsPressed(Key.MouseLeft));
            }
            finally
            {
                // The next test shares the window.
                hands.Resize(1280, 720);
            }
        });
    }

    [Fact]
    public void TheMouseStaysWhereItIsIfTheCursorIsFreedWhileAnotherWindowIsUsed()
    {
        if (!OperatingSystem.IsLinux())
            return;
        window.Do(() =>
        {
            using var hands = new Hands("Tests");
            using var world = new World(new Host { Screen = window.Window, Devices = window.Devices });
            hands.Focus(true);
            StepUntil(world, () => world.FrameCount > 5);
            world.Input.CursorCaptured = true;
            // The cursor is captured and then freed while the focus is elsewhere. The pointer must
            // end where the player put it, at 720 - 1 - 200 = 519 from the bottom, and not be
            // moved by the release.
            hands.Focus(false);
            StepUntil(world, () => world.FrameCount > 10);
            world.Input.CursorCaptured = false;
            hands.PointAt(300, 200);
            hands.Focus(true);
            StepUntil(world, () => world.Input.MousePosition == new Vector2(300, 519));
        });
    }

    [Fact]
    public void TheClickWithWhichAPlayerReturnsAfterAMatchPressesNothing()
    {
        if (!OperatingSystem.IsLinux())
            return;
        window.Do(() =>
        {
            using var hands = new Hands("Tests");
            using var world = new World(new Host { Screen = window.Window, Devices = window.Devices });
            var input = world.Input;
            hands.Focus(true);
            StepWithoutClick(world, 5);
            input.CursorCaptured = true;
            hands.Focus(false);
            StepWithoutClick(world, 5);
            hands.PointAt(300, 200);
            StepWithoutClick(world, 5);
            input.CursorCaptured = false;
            hands.Focus(true);
            // Pressed right after the focus returns, with no step between, as when a player clicks
            // on the window to come back to it.
            hands.Button(1, true);
            StepWithoutClick(world, 5);
            hands.Button(1, false);
            StepWithoutClick(world, 5);
            // Both coordinates are -1 until the mouse moves, so the returning click has no place
            // on the screen where it could press something.
            Assert.Equal(new Vector2(-1), input.MousePosition);

            hands.Push(10, 0);
            // The first movement of 10 ends this state: the position is the real one, 300 + 10,
            // and the clicks after it count again.
            StepUntil(world, () => input.MousePosition == new Vector2(310, 519));
            hands.Button(1, true);
            StepUntil(world, () => input.IsHeld(Key.MouseLeft));
            hands.Button(1, false);
            StepUntil(world, () => !input.IsHeld(Key.MouseLeft));
        });
    }

    [Fact]
    public void ExchangedMouseButtonsAreHeardAsWhatTheyStandFor()
    {
        if (!OperatingSystem.IsLinux())
            return;
        window.Do(() =>
        {
            using var hands = new Hands("Tests");
            using var world = new World(new Host { Screen = window.Window, Devices = window.Devices });
            hands.SwapButtons(true);
            try
            {
                hands.Focus(true);
                hands.PointAt(300, 300);
                // Ten frames counted from now, for the exchange, the focus and the pointer to
                // arrive before the click.
                var settled = world.FrameCount + 10;
                StepUntil(world, () => world.FrameCount > settled);
                hands.Click(1);
                // Waiting for either button lets a wrong one fail at the next line at once,
                // instead of running through all the steps.
                StepUntil(world, () => world.Input.IsPressed(Key.MouseRight) || world.Input.IsPressed(Key.MouseLeft));
                Assert.False(world.Input.IsPressed(Key.MouseLeft));
            }
            finally
            {
                // Other tests expect button 1 to be the left one, so this has to happen even after
                // a failure.
                hands.SwapButtons(false);
            }
        });
    }

    [Fact]
    public void TextIsTypedAndCopied() =>
        window.Do(() =>
        {
            // Accented Latin, Cyrillic and Japanese letters take two or three bytes each in UTF-8,
            // so a clipboard that handled single bytes only would spoil them.
            window.Devices.Clipboard = "Žofie Жанна 日本";
            Assert.Equal("Žofie Жанна 日本", window.Devices.Clipboard);
        });

    [Fact]
    public void AMinimizedGameGoesOn()
    {
        if (!OperatingSystem.IsLinux())
            return;
        window.Do(() =>
        {
            using var hands = new Hands("Tests");
            using var world = new World(new Host { Screen = window.Window });
            var wasFreed = false;
            void Free()
            {
                wasFreed = true;
                hands.Minimize(false);
            }
            hands.Minimize(true);
            // Fires once after five seconds. If a step waits for the window to be visible, the
            // timer restores it from another thread, so the test fails instead of hanging. The
            // steps themselves sleep for little more than 50 milliseconds in all.
            using (new Timer(_ => Free(), null, 5000, Timeout.Infinite))
                for (var i = 0; i < 50; i++)
                {
                    Thread.Sleep(1);
                    window.Window.Poll(world);
                    world.Step(0.01);
                }
            Assert.False(wasFreed, "it stood still until somebody looked");
            // Restores the window for the next test. If the assertion above fails, the timer has
            // done it already.
            Free();
            Thread.Sleep(50);
            window.Window.Poll(world);
        });
    }

    sealed class Steps : Component
    {
        protected override void Frame()
        {
            if (World.FrameCount == 61)
                World.Quit();
        }
    }

    [Fact]
    public void ASecondHasSixtySteps() =>
        window.Do(() =>
        {
            // The manual clock keeps the speed of the machine out of the result.
            using var world = new World(new Host { Screen = window.Window, Clock = new ManualClock() });
            world.Create("Steps").Add<Steps>();
            window.Window.Run(world);
            // A step of a sixtieth is about 0.0167 seconds, more than three times the tolerance,
            // so a single step too many or too few fails.
            Assert.Equal(1, world.GameTime, 0.005);
        });
}
