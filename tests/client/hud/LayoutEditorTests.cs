/*
 * Edits the touch layout through the control settings dialog and checks what is shown and what is
 * stored. Tests open the dialog with `OpenLayoutEditor`, or with `OpenLayoutPage` for the layout
 * tab, act on it with simulated fingers or through its view, and close it, which is what writes
 * the settings. Places are compared in screen pixels, while stored positions are in canvas units
 * of 1.5 pixels. The test class is created anew for each case, so `_desk` and its settings are not
 * shared.
 */
using Game.DevTools;

namespace Tests.Hud;

public sealed class LayoutEditorTests : IDisposable
{
    const string Fire = "widgetFire";

    readonly HudDesk _desk = new();

    HudStage Hud => _desk.Hud;

    public void Dispose() => _desk.Dispose();

    [Fact]
    public void AnEditedAndMirroredLayoutComesBackAfterARestart()
    {
        var controls = Hud.OpenControls();
        var rightHanded = Hud.PlaceOf(Fire);
        var editor = OpenLayoutPage();
        _desk.TapKey("key_control_settings_layout_left_hander");
        editor.Close();

        // The stored layout is left-handed now. After the editor is opened again, a drag must start from the mirrored position.
        editor = OpenLayoutPage();
        // Mirroring reflects the place about the middle of a screen 1920 pixels wide; the height
        // stays as it was.
        var place = rightHanded with { X = 1920 - rightHanded.X };
        // The first drag must leave the button where it is, as it has not been tapped yet. After
        // the tap the same drag moves it.
        _desk.Drag(place, new Vector2(90, 60));
        AssertAt(place);
        _desk.Tap(place);
        _desk.Drag(place, new Vector2(90, 60));
        place += new Vector2(90, 60);
        AssertAt(place);
        _desk.FindAll<GuiViewActionWidget>().Single().SliderScale.Value = 0.5f;
        editor.Close();

        // The controls have this button once for each kind of weapon, all in the same place.
        AssertAt(place);
        // Switches to another kind of weapon, whose own copy of the fire button must have taken
        // the edited place as well.
        controls.SetInputVariant(GUIControllerPlayerInputScreen.VariantThrowable);
        AssertAt(place);
        var stored = _desk.Controls.Layout.Value!.Elements.Single(element => element.ID == Fire);
        // Positions are stored as for the right hand, even in a left-handed layout. -265 units
        // stand for 265 * 1.5 = 397.5 pixels from the left edge once mirrored.
        Assert.Equal(-265, stored.PositionX, 0.01f);

        _desk.Desk.GuiManager.CloseAll();
        // A new settings object drops the values held in memory, so `Initialize` has to bring the
        // layout back from what was stored on closing.
        Hud.Settings.ControlSettings = new ModelControlSettings();
        Hud.Settings.Initialize();
        Hud.OpenControls();
        AssertAt(place);
        // The one scale slider, set to 0.5 above, must have changed the visible area and the touch
        // area alike.
        Assert.Equal(1.65f, Hud.FindControl(Fire).ViewArea.LocalScale.X, 0.001f);
        Assert.Equal(1.65f, Hud.FindControl(Fire).InteractiveArea.LocalScale.X, 0.001f);
    }

    [Fact]
    public void ResettingAllKeepsTheHandAndSavingDropsUnknownControls()
    {
        // Starts from a left-handed layout that also holds an element with an unknown ID and one
        // with no ID. The editor has to open in spite of them.
        _desk.Controls.Orientation.Value = ElementsOrientation.Left;
        _desk.Controls.Layout.Value = new LayoutModel
        {
            Elements =
            [
                new() { ID = "gone" },
                new(),
                new()
                {
                    ID = Fire,
                    PositionX = -300,
                    PositionY = 100,
                    Alpha = 0.3f,
                    ViewScale = 1,
                    InteractiveAreaScale = 2,
                },
            ],
        };
        var editor = OpenLayoutPage();
        // The stored (-300, 100) is mirrored to 300 units from the left, and 1.5 pixels per unit
        // give (450, 150).
        AssertAt(new Vector2(450, 150));
        _desk.Tap(Hud.PlaceOf(Fire));
        _desk.TapKey("key_control_default_all");
        var defaults = Hud.FindControl(Fire).DefaultSettings;
        // The default position is mirrored in the same way, since resetting the controls must not
        // change the hand.
        AssertAt(new Vector2(-defaults.PositionX, defaults.PositionY) * 1.5f);
        Assert.Equal(1, _desk.FindAll<GuiViewActionWidget>().Single().SliderAlpha.Value, 0.001f);
        editor.Close();
        Assert.Equal(ElementsOrientation.Left, _desk.Controls.Orientation.Value);
        // On closing, the unmirrored defaults are stored and the two elements without a matching
        // control are gone.
        Assert.Equivalent(defaults, _desk.Controls.Layout.Value.Elements.Single(element => element.ID == Fire));
        Assert.DoesNotContain(_desk.Controls.Layout.Value.Elements, element => element.ID is null or "gone");
    }

    [Fact]
    public void TheFloatingJoystickStaysInItsZone()
    {
        const string Stick = GuiViewLayoutAggregator.CenteredJoystickID;
        OpenLayoutPage();
        _desk.Tap(Hud.PlaceOf(Stick));
        _desk.Drag(Hud.PlaceOf(Stick), new Vector2(900, 0));
        Assert.Equal(691, Hud.PlaceOf(Stick).X, 0.1f);
        // The drag of 900 pixels was cut off at 691. Moving back by 100 must give 591 at once, so
        // the part beyond the limit may not be remembered.
        _desk.Drag(Hud.PlaceOf(Stick), new Vector2(-100, 0));
        Assert.Equal(591, Hud.PlaceOf(Stick).X, 0.1f);
    }

    /// <summary>
    /// The shown numbers fit a straight line from 0.15 as 10 to 4 as 100: 1.34 gives 10 + 90 * 1.19
    /// / 3.85 = 37.8, shown as 38. A setting of 5 is above the range, so it shows 100 and is stored
    /// as 4.
    /// </summary>
    [Theory]
    [InlineData(1.34f, "38", 1.34f)]
    [InlineData(0.15f, "10", 0.15f)]
    [InlineData(5, "100", 4)]
    public void TheControlPageIsStoredOnClosing(float sensitivity, string shown, float stored)
    {
        _desk.Controls.SensitivityModifier.Value = sensitivity;
        var editor = Hud.OpenLayoutEditor();
        Assert.True(_desk.Desk.Stage.IsSeen(shown));
        editor.Close();
        Assert.Equal(stored, _desk.Controls.SensitivityModifier.Value, 0.0001f);
    }

    /// <summary>
    /// Each row turns on just one switch, so two settings that were swapped would show up.
    /// </summary>
    [Theory]
    [InlineData(true, false, false)]
    [InlineData(false, true, false)]
    [InlineData(false, false, true)]
    public void EachSwitchKeepsItsOwnSetting(bool aim, bool fire, bool sniperFire)
    {
        var editor = Hud.OpenLayoutEditor();
        var view = _desk.FindAll<GuiViewCustomizeControlDialog>()[0];
        var before = Stored();
        view.AutoAimToggle.IsOn = aim;
        view.AutoShootingToggle.IsOn = fire;
        view.AutoShootingSniperToggle.IsOn = sniperFire;
        // Flipping the switches must not reach the settings before the dialog is closed.
        Assert.Equal(before, Stored());
        editor.Close();
        Assert.Equal((aim, fire, sniperFire), Stored());

        Hud.OpenLayoutEditor();
        view = _desk.FindAll<GuiViewCustomizeControlDialog>()[0];
        Assert.Equal((aim, fire, sniperFire), (view.AutoAimToggle.IsOn, view.AutoShootingToggle.IsOn, view.AutoShootingSniperToggle.IsOn));

        (bool, bool, bool) Stored() =>
            (_desk.Controls.AutoAim.Value, _desk.Controls.AutoShooting.Value, _desk.Controls.AutoShootingSingleshotSniper.Value);
    }

    GuiControllerCustomizeControlDialog OpenLayoutPage()
    {
        var editor = Hud.OpenLayoutEditor();
        _desk.TapKey(GuiModelCustomizeControlDialog.TAB_LAYOUT);
        return editor;
    }

    /// <summary>
    /// Allows a tenth of a pixel for rounding between canvas units and pixels.
    /// </summary>
    void AssertAt(Vector2 pixel) => Assert.InRange(Vector2.Distance(pixel, Hud.PlaceOf(Fire)), 0, 0.1f);
}
