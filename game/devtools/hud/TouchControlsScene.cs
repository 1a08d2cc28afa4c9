/*
 * Drives the touch controls with fed touches and checks the direction and the layout that result.
 * The controls stay open for the whole run, while the scope and the editor come and go as pages.
 * AddSteps reads the stored settings text before it puts a fresh settings model in place, and
 * Destroyed writes that text back.
 */
namespace Game.DevTools;

/// <summary>The touch controls with simulated fingers, the scopes, and the layout editor.</summary>
sealed class TouchControlsScene : HudScene
{
    GUIControllerPlayerInputScreen _controls = null!;
    string _storedSettings = "";

    protected override void AddSteps()
    {
        _storedSettings = World.Host.Preferences.Get(ManagerSettings.CONTROL_SETTINGS_KEY, "");
        Hud.Settings.ControlSettings = new ModelControlSettings();
        // Not passed to Show, so no page closes the screen: the last page and the last check still
        // use it.
        _controls = Hud.OpenControls();
        PushStick("floating", GuiViewLayoutAggregator.CenteredJoystickID, new Vector2(50, 60));
        Step("Choose the fixed joystick", () => Hud.Settings.ControlSettings.JoystickType.Value = JoystickType.Static);
        PushStick("fixed", GuiViewLayoutAggregator.StaticJoystickID, Vector2.Zero);
        // The cast relies on the order of Hud.Weapons, where index 2 is the first hand thrower.
        Step("Throw a grenade", () => ((ModelWeaponGrenadeHandThrower)Hud.Weapons[2]).Cooldown.Value = 170);
        Step("Take the next one in hand", () => _controls.SelectInventory(Hud.Weapons[2].ID));
        Step("Ask for the empty grenade slot", () => _controls.InventoryComponent.PressSlot(4));
        Page("Look through the scope", ShowScope);
        Page("Open the layout editor", () => Show(Hud.OpenLayoutEditor()));
        Step("Go to the layout", () => Gui.TapKey(GuiModelCustomizeControlDialog.TAB_LAYOUT));
        Step("Select the fire button", () => Gui.Tap(Hud.PlaceOf("widgetFire")));
        Step("Choose the left hand", () => Gui.TapKey("key_control_settings_layout_left_hander"));
        Page("Close the editor", () => _controls.SetInputVariant(GUIControllerPlayerInputScreen.VariantThrowable));
        Check("The controls are mirrored", () => Hud.PlaceOf("widgetFire").X < World.Host.Screen.Size.X / 2);
    }

    // The editor has stored its changes, which the player's real settings must not keep.
    protected override void Destroyed()
    {
        base.Destroyed();
        World.Host.Preferences.Set(ManagerSettings.CONTROL_SETTINGS_KEY, _storedSettings);
    }

    /// <summary>
    /// Registers the push, its check and the release for one stick. The finger moves by (120, 160),
    /// a length of 200, so the expected direction is (120 / 200, 160 / 200) = (0.6, 0.8); the
    /// landing offset shifts both touches alike and drops out.
    /// </summary>
    void PushStick(string kind, string id, Vector2 landing)
    {
        Step(
            $"Push the {kind} joystick",
            () =>
            {
                // Looked up when the step runs and not when it is registered, so it finds the
                // stick in the place that it has by then.
                var start = Hud.PlaceOf(id) + landing;
                World.Input.Feed.Touch(0, TouchPhase.Began, start);
                World.Input.Feed.Touch(0, TouchPhase.Moved, start + new Vector2(120, 160));
            }
        );
        Check("It gives a direction", () => Vector2.Distance(_controls.CurrentInputMoveDirection.Value, new Vector2(0.6f, 0.8f)) < 0.01f);
        Step("Let go", () => World.Input.Feed.Touch(0, TouchPhase.Ended, Vector2.Zero));
    }

    void ShowScope()
    {
        _controls.SelectInventory(Hud.Weapons[1].ID);
        _controls.SetInputVariant(GUIControllerPlayerInputScreen.VariantSniper);
        _controls.CurrentInputVariant.ChangeActiveCancelAimButton(true);
        var scope = Show<GuiControllerSniperAim>(GUIMap.ViewSniperAim, HudStyle.Overlay(UILayers.Aim));
        scope.SetAimRadius(0.25f);
        scope.SetProgress(1);
        var charge = Show<GuiControllerSplitterAim>(GUIMap.ViewSplitterAim, HudStyle.Overlay(UILayers.Aim));
        charge.SetVisible(true);
        charge.SetPower(2);
        charge.SetPercentPower(74);
    }
}
