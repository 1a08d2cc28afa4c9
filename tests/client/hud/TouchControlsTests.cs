/*
 * Feeds simulated fingers to the battle controls and checks what they ask of the game: movement,
 * turning, shooting, aiming and choice of weapon. The constructor opens the controls and
 * subscribes to their events, which go into `_heard` as short texts in the order they are raised,
 * so a test can compare order and number at once. Movement and turning are read from the screen's
 * current values instead. Weapons are changed through the models in `Weapons`, and
 * `SelectInventory` plays the match's answer to a request. Each case gets a new instance, so it
 * begins with an empty log.
 */
namespace Tests.Hud;

public sealed class TouchControlsTests : IDisposable
{
    readonly HudDesk _desk = new();
    readonly GUIControllerPlayerInputScreen _screen;
    readonly List<string> _heard = [];

    public TouchControlsTests()
    {
        _screen = _desk.Hud.OpenControls();
        // The subscriptions are made once, on the variant current at the start. Tests that call
        // `SetInputVariant` still expect to hear their buttons here, so the events must survive
        // the switch.
        var buttons = _screen.CurrentInputVariant;
        buttons.InputShooting.OnValueChanged.AddSubscription((_, args) => _heard.Add($"fire {args.Value}"));
        buttons.InputAim.OnValueChanged.AddSubscription((_, args) => _heard.Add($"aim {args.Value}"));
        buttons.OnClickJump.AddSubscription((_, _) => _heard.Add("jump"));
        buttons.OnClickReload.AddSubscription((_, _) => _heard.Add("reload"));
        buttons.OnClickAim.AddSubscription((_, _) => _heard.Add("toggle"));
        _screen.OnClickInventoryItem.AddSubscription((_, args) => _heard.Add($"weapon {args.value}"));
        _desk.Desk.Step();
    }

    Vector2 Fire => _desk.Hud.PlaceOf("widgetFire");
    Vector2 Move => _screen.CurrentInputMoveDirection.Value;
    List<ModelWeapon> Weapons => _desk.Hud.Weapons;

    public void Dispose() => _desk.Dispose();

    /// <summary>
    /// The floating joystick takes one half of the screen, chosen by the hand. The static one takes
    /// only touches near it: for the right hand at x = 240, y = 445 is inside and 515 outside; for
    /// the left hand x becomes 1920 - 240 = 1680.
    /// </summary>
    [Theory]
    [InlineData(JoystickType.Centered, ElementsOrientation.Right, 500, 800, true)]
    [InlineData(JoystickType.Centered, ElementsOrientation.Right, 1400, 800, false)]
    [InlineData(JoystickType.Centered, ElementsOrientation.Left, 500, 800, false)]
    [InlineData(JoystickType.Centered, ElementsOrientation.Left, 1400, 800, true)]
    [InlineData(JoystickType.Static, ElementsOrientation.Right, 240, 445, true)]
    [InlineData(JoystickType.Static, ElementsOrientation.Right, 240, 515, false)]
    [InlineData(JoystickType.Static, ElementsOrientation.Left, 1680, 445, true)]
    public void AFingerMovesOrLooksDependingOnWhereItLands(JoystickType type, ElementsOrientation hand, float x, float y, bool moves)
    {
        _desk.Controls.JoystickType.Value = type;
        _desk.Controls.Orientation.Value = hand;
        _desk.Touch(0, TouchPhase.Began, new(x, y));
        _desk.Touch(0, TouchPhase.Moved, new(x, y + 216));
        Assert.Equal(moves ? Vector2.UnitY : Vector2.Zero, Move);
        // The finger travels 216 pixels up, a fifth of the screen's height of 1080, so a look
        // turns by 0.2. As a joystick movement it gives full speed.
        Assert.Equal(moves ? Vector2.Zero : new Vector2(0, 0.2f), _screen.CurrentInputRotate.Value);
        _desk.Touch(0, TouchPhase.Ended, new(x, y + 216));
        Assert.Equal(Vector2.Zero, Move);
        Assert.Equal(Vector2.Zero, _screen.CurrentInputRotate.Value);
    }

    [Fact]
    public void TheFingerOnTheFireButtonLooksAndEverySteadyMovementCounts()
    {
        var turned = Vector2.Zero;
        // Adds up the change events, not the current value. Each move turns by -120 / 1920 =
        // -0.0625, so four equal values in a row must each raise an event to reach -0.25.
        _screen.CurrentInputRotate.OnValueChanged.AddSubscription((_, args) => turned += args.Value);
        _desk.Touch(0, TouchPhase.Began, Fire);
        _desk.Touch(1, TouchPhase.Began, new(1000, 800));
        for (var i = 1; i <= 4; i++)
        {
            _desk.Touch(0, TouchPhase.Moved, Fire - new Vector2(120 * i, 0));
            // A second finger moves and lifts meanwhile. It must neither add a vertical turn nor
            // end the turning by the finger on the fire button.
            _desk.Touch(1, i < 3 ? TouchPhase.Moved : TouchPhase.Ended, new(1000, 800 + i * 10));
        }
        Assert.Equal(new Vector2(-0.25f, 0), turned);
        Assert.Equal(["fire True"], _heard);
    }

    [Fact]
    public void OnlyAControlUnderTheThumbItselfKeepsItFromTheJoystick()
    {
        // A point on a weapon tab inside the joystick's zone: a drag that begins there must not
        // move the character.
        var gunInTheZone = _desk.FindAll<GUIViewTab>()[0].Transform.Position.AsVector2() - new Vector2(70, 0);
        _desk.Drag(gunInTheZone, new Vector2(0, 200));
        Assert.Equal(Vector2.Zero, Move);

        // Fed without a step, so both fingers land in the same frame. The second is on the fire
        // button, which must not keep the first from taking the joystick.
        _desk.Desk.World.Input.Feed.Touch(0, TouchPhase.Began, new(300, 600));
        _desk.Touch(1, TouchPhase.Began, Fire);
        _desk.Touch(0, TouchPhase.Moved, new(300, 900));
        Assert.Equal(Vector2.UnitY, Move);
        Assert.Equal(["fire True"], _heard);
    }

    [Fact]
    public void AJoystickThatWasReplacedWhileHeldWorksAgain()
    {
        _desk.Touch(5, TouchPhase.Began, new(300, 600));
        _desk.Touch(5, TouchPhase.Moved, new(600, 600));
        _desk.Controls.JoystickType.Value = JoystickType.Static;
        // Replacing the joystick must stop the movement at once, although finger 5 is still down.
        Assert.Equal(Vector2.Zero, Move);
        _desk.Touch(5, TouchPhase.Ended, new(600, 600));
        _desk.Controls.JoystickType.Value = JoystickType.Centered;
        Assert.Equal(Vector2.Zero, Move);
        // A different finger is used, so the joystick fails here if it still waits for finger 5.
        _desk.Touch(0, TouchPhase.Began, new(300, 600));
        _desk.Touch(0, TouchPhase.Moved, new(300, 300));
        Assert.Equal(-Vector2.UnitY, Move);
    }

    [Theory]
    [InlineData(GUIControllerPlayerInputScreen.VariantAssault)]
    [InlineData("unknown")]
    public void ButtonsAnswerOnceAfterTheFireButtonWentAwayWhileFiring(string variant)
    {
        _desk.Touch(0, TouchPhase.Began, Fire);
        _screen.SetInputVariant(variant);
        _screen.CurrentInputVariant.ChangeActiveGunButton(false);
        // The hold must end with one release event, although the finger has not been lifted and
        // the button is gone.
        Assert.Equal(["fire True", "fire False"], _heard);
        // Lifts the finger away from the buttons, then brings the fire button back. The taps that
        // follow must each be answered once, with nothing left over from the interrupted hold.
        _desk.Touch(0, TouchPhase.Ended, Vector2.One);
        _screen.CurrentInputVariant.ChangeActiveGunButton(true);
        _screen.SetInputVariant(GUIControllerPlayerInputScreen.VariantAssault);
        foreach (var id in new[] { "widgetFire", "widgetJump", "widgetReload", "widgetAim" })
            _desk.Tap(_desk.Hud.PlaceOf(id));
        Assert.Equal(["fire True", "fire False", "fire True", "fire False", "jump", "reload", "toggle"], _heard);
    }

    /// <summary>
    /// However far the finger is dragged, releasing fires. The last row cancels the aim first.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(30, false)]
    [InlineData(400, false)]
    [InlineData(0, true)]
    public void TheSniperButtonFiresOnceOnReleaseUnlessCanceled(float drag, bool cancels)
    {
        _screen.SetInputVariant(GUIControllerPlayerInputScreen.VariantSniper);
        _screen.CurrentInputVariant.ChangeActiveCancelAimButton(true);
        _desk.Touch(1, TouchPhase.Began, Fire);
        _desk.Touch(1, TouchPhase.Moved, Fire - new Vector2(drag, 0));
        if (cancels)
        {
            _desk.Tap(_desk.Hud.PlaceOf("widgetAim"));
            // Moves the held finger on after the cancel, to show that neither this movement nor
            // the later release aims or fires again.
            drag += 30;
            _desk.Touch(1, TouchPhase.Moved, Fire - new Vector2(drag, 0));
        }
        Assert.DoesNotContain("fire True", _heard);
        _desk.Touch(1, TouchPhase.Ended, Fire - new Vector2(drag, 0));
        Assert.Equal(cancels ? ["aim True", "aim False"] : ["aim True", "fire True", "fire False", "aim False"], _heard);
    }

    /// <summary>
    /// Presses 2 pixels inside the button's right edge and slides 4 pixels beyond it. The aim must
    /// hold, and a canceled touch must fire just as an ended one does.
    /// </summary>
    [Theory]
    [InlineData(TouchPhase.Ended)]
    [InlineData(TouchPhase.Canceled)]
    public void TheSniperButtonAlsoFiresWhenTheFingerHasSlippedOffItsEdge(TouchPhase end)
    {
        _screen.SetInputVariant(GUIControllerPlayerInputScreen.VariantSniper);
        var button = _desk.FindAll<GuiViewInputVariantSingleshotSniperCommon>()[0].AimButton.Rectangle;
        var edge = button.ToWorld(new Vector3(button.Area.Max.X, button.Area.Center.Y, 0)).AsVector2();
        _desk.Touch(1, TouchPhase.Began, edge - new Vector2(2, 0));
        _desk.Touch(1, TouchPhase.Moved, edge + new Vector2(4, 0));
        Assert.Equal(["aim True"], _heard);
        _desk.Touch(1, end, edge + new Vector2(4, 0));
        Assert.Equal(["aim True", "fire True", "fire False", "aim False"], _heard);
    }

    [Fact]
    public void TouchControlsAppearWithTheFirstFinger()
    {
        var button = _desk.Hud.FindControl("widgetJump").ViewArea.Object.Get<Group>()!;
        Assert.Equal(0, button.Alpha);
        // A tap on an empty place is enough to show the controls, which are fully transparent
        // until then.
        _desk.Tap(new(1000, 800));
        Assert.Equal(1, button.Alpha);
    }

    [Fact]
    public void ARebuiltStripIsSortedAndKeepsTheWeaponInHand()
    {
        _screen.SelectInventory(new ID(2));
        var replaced = new ModelWeapon
        {
            ID = new ID(2),
            DefinitionID = Weapons[1].DefinitionID,
            BulletsInHolder = { Value = 77 },
        };
        // The list comes unsorted and has a new model for weapon 2. The selection must be kept by
        // ID, and the text "/ 77" shows that the strip reads the new model and not the old one.
        _screen.SetWeaponsToInventory([replaced, Weapons[2], Weapons[0]]);
        var guns = _screen.InventoryComponent.MiddleItems;
        Assert.Equal(["1", "2"], guns.TabsList.Select(tab => tab.ID.Value));
        Assert.Equal("2", guns.SelectedTab.Value?.ID.Value);
        Assert.True(_desk.Desk.Stage.IsSeen("/ 77"));
        // Weapon 4 was not in the new list, so choosing it must be refused.
        Assert.Throws<ArgumentException>(() => _screen.SelectInventory(new ID(4)));
    }

    [Fact]
    public void EachGrenadeHasItsSlotUntilTheFirstTouchFoldsThemBehindAHandle()
    {
        ((ModelWeaponGrenadeHandThrower)Weapons[3]).Cooldown.Value = 255;
        _desk.Desk.Step();
        AssertSecondGrenade(isShown: true);
        // This tap is the first touch; it folds the grenades away, so the second one's texts
        // disappear and the plus picture appears.
        _desk.Tap(new(1000, 800));
        AssertSecondGrenade(isShown: false);

        void AssertSecondGrenade(bool isShown)
        {
            var stage = _desk.Desk.Stage;
            Assert.Equal((isShown, isShown), (stage.IsSeen("4"), stage.IsSeen("9")));
            Assert.Equal(isShown, stage.FindPicture("lobby/plus") is null);
        }
    }

    [Theory]
    [InlineData(1, 0, "")]
    [InlineData(2, 0, "weapon 2")]
    [InlineData(3, 0, "weapon 3")]
    [InlineData(3, 128, "weapon 3")]
    [InlineData(4, 0, "")]
    public void ATapAndAKeyPassTheSameChecks(int slot, byte cooldown, string asked)
    {
        ((ModelWeaponGrenadeHandThrower)Weapons[2]).Cooldown.Value = cooldown;
        // The first tap folds the grenades, the second opens their list, and only then can the tab
        // of each slot be tapped.
        _desk.Tap(new(1000, 800));
        _desk.Tap(_desk.FindAll<GuiViewComponentInventoryDropdown>()[0].OpenButton.Transform.Position.AsVector2());
        _desk.Tap(_desk.FindAll<GUIViewTab>()[slot - 1].Transform.Position.AsVector2());
        Assert.Equal(slot == 4, _desk.Desk.Stage.IsSeen("You are out of these grenades."));
        _screen.InventoryComponent.PressSlot(slot);
        // The request is expected twice, from the tap and from the key, because asking does not
        // select: the weapon changes only through `SelectInventory`. The empty slot 4 asks for
        // nothing and shows a message instead.
        Assert.Equal(asked == "" ? [] : [asked, asked], _heard);
    }

    /// <summary>
    /// The remembered gun is weapon 2. A rebuild before the throw forgets it, so weapon 1 is asked
    /// for; a rebuild after the throw drops the pending request.
    /// </summary>
    [Theory]
    [InlineData(false, false, "weapon 2")]
    [InlineData(false, true, "")]
    [InlineData(true, false, "weapon 1")]
    public void AThrowAsksOnceForTheLastGunUnlessTheStripIsRebuilt(bool respawnsBefore, bool rebuilds, string asked)
    {
        _screen.SelectInventory(new ID(2));
        _screen.SelectInventory(new ID(3));
        if (respawnsBefore)
            _screen.SetWeaponsToInventory(Weapons);
        Weapons[2].Bullets.Value--;
        _desk.Desk.Step(0.1f);
        // A second drop in the count while the request is pending must not lead to a second
        // request.
        Weapons[2].Bullets.Value--;
        if (rebuilds)
            _screen.SetWeaponsToInventory(Weapons);
        // The request comes with a delay, so nothing may be heard right after the throw.
        Assert.Empty(_heard);
        _desk.Desk.Step(0.5f);
        Assert.Equal(asked == "" ? [] : [asked], _heard);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AGrenadeThatIsChosenAfterAThrowStaysInHandUntilItIsThrownToo(bool isThrowConfirmedLate)
    {
        Weapons[3].Bullets.Value = 2;
        Choose(2);
        Choose(3);
        if (!isThrowConfirmedLate)
            Weapons[2].Bullets.Value--;
        // Choosing the other grenade must hold whether the count of the thrown one drops before or
        // after this choice.
        Choose(4);
        if (isThrowConfirmedLate)
            Weapons[2].Bullets.Value--;
        _desk.Desk.Step(0.1f);
        Assert.Equal(["weapon 2", "weapon 3", "weapon 4"], _heard);

        Weapons[3].Bullets.Value--;
        _desk.Desk.Step(0.1f);
        // A tenth of a second after the second throw it is still too early for a request. Once it
        // comes, it must name weapon 2, the last gun, and not the grenade held before.
        Assert.Equal(3, _heard.Count);
        _desk.Desk.Step(0.5f);
        Assert.Equal("weapon 2", _heard[^1]);
        Assert.Equal(4, _heard.Count);

        // The match marks the weapon at once.
        void Choose(int slot)
        {
            // Pressing only asks, so the selection that the match would answer with is made by
            // hand.
            _screen.InventoryComponent.PressSlot(slot);
            _screen.SelectInventory(new ID((ushort)slot));
        }
    }
}
