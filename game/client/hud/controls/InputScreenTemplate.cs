/*
 * Builds the player's input screen in code and hands its parts to the view. Register ties Build to
 * the screen's key; Build adds the crosshair anchor, both joysticks and the inventory, then one
 * cover of buttons for each of the three input variants. One ControlsBuilder makes the controls
 * for all of them and is given the view's layout aggregator, which therefore has to exist first.
 */
namespace EngineCore.GuiSystem;

static class InputScreenTemplate
{
    public static void Register(Library library) => library.AddScreen<GUIViewPlayerInputScreen>(GUIMap.ViewPlayerInputScreen, Build);

    /// <summary>The rounds in the magazine and in reserve.</summary>
    public static (Label Magazine, Label Reserve) AddAmmoTexts(SceneObject panel)
    {
        // The labels are returned unbound, and the caller decides what they show. The magazine is
        // aligned right and the reserve left, so the two numbers stay side by side whatever their
        // digits.
        panel.AddFill(HudStyle.Plate, HouseStyle.Corners());
        panel.AddIcon("hud/ammo", 26, HouseStyle.Quiet).At(Alignment.MiddleLeft, 12);
        var magazine = panel.AddText(TextStyle.Title).OfSize(38).Boxed(66, 48, Alignment.MiddleRight).At(Alignment.MiddleLeft, 40);
        var reserve = panel.AddText(TextStyle.Small).Boxed(60, 30, Alignment.MiddleLeft).At(Alignment.MiddleLeft, 112, -4);
        return (magazine, reserve);
    }

    static void Build(SceneObject screen, GUIViewPlayerInputScreen view)
    {
        view.CrosshairAnchor = screen.AddChild("Crosshair").Transform;
        view.LayoutAggregator = screen.AddChild("Layout").Add<GuiViewLayoutAggregator>();
        var controls = new ControlsBuilder(view.LayoutAggregator, isEditor: false);
        view.JoystickStatic = controls.AddStaticJoystick(screen);
        view.JoystickCentered = controls.AddCenteredJoystick(screen, screen.AddChild("InputZone").Rectangle);

        view.Components = screen.AddPart("Inventory");
        var inventory = view.Components.Object;
        view.InventoryGroup = inventory.Add<Group>();
        InventoryTemplates.AddStrips(controls.AddGuns(inventory), controls.AddGrenades(inventory));

        var assault = AddVariant<GuiViewInputVariantAssaultCommon>(view, controls, GUIControllerPlayerInputScreen.VariantAssault);
        (assault.GunButton, assault.WidgetGunButton) = controls.AddFire(assault.Object, "fire");
        assault.AimButton = controls.AddAim(assault.Object, "aim").Events;
        assault.ReloadButton = controls.AddReload(assault.Object).Events;

        var sniper = AddSingleShotVariant(view, controls, GUIControllerPlayerInputScreen.VariantSniper, "aim");
        sniper.ReloadButton = controls.AddReload(sniper.Object).Events;
        // Gets no reload button. ReloadButton stays null, which the base view allows for when it
        // subscribes and unsubscribes.
        AddSingleShotVariant(view, controls, GUIControllerPlayerInputScreen.VariantThrowable, "grenade");
    }

    // The button that fires is always under the same thumb; cancel takes the place of the aim toggle.
    static GuiViewInputVariantBase AddSingleShotVariant(GUIViewPlayerInputScreen view, ControlsBuilder controls, string id, string icon)
    {
        var variant = AddVariant<GuiViewInputVariantSingleshotSniperCommon>(view, controls, id);
        // The fire control is assigned to AimButton, because this view aims and shoots with that
        // single button and has no GunButton.
        variant.AimButton = controls.AddFire(variant.Object, icon).Events;
        (variant.CancelButton, variant.CancelButtonWidget) = controls.AddAim(variant.Object, "cancel");
        return variant;
    }

    /// <summary>
    /// Sets what every variant needs, including JumpButton and the ammo widget, which the base view
    /// uses without a null check. The caller must still set AimButton and the buttons of the
    /// particular variant before the view is bound.
    /// </summary>
    static T AddVariant<T>(GUIViewPlayerInputScreen view, ControlsBuilder controls, string id)
        where T : GuiViewInputVariantBase, new()
    {
        var variant = view.Object.AddCover(id).Add<T>();
        variant.JumpButton = controls.AddJump(variant.Object).Events;
        variant.CurrentWeaponStatusWidget = controls.AddAmmo(variant.Object).AddPart("Ammo");
        var (magazine, reserve) = AddAmmoTexts(variant.CurrentWeaponStatusWidget.Object);
        // The labels are given keys, not values. The base view joins this widget to the model's
        // CurrentWeaponComponentContainer when it is bound.
        magazine.Shows(GUIControllerPlayerInputScreen.Keys.CurrentAmmo);
        reserve.Shows(GUIControllerPlayerInputScreen.Keys.AmmoInHolder);
        // Pairs the variant with its id, so the id used here has to be the one the controller
        // selects by.
        view.InputVariants.Add(new GUIViewPlayerInputScreen.InputVariantSettings(id, variant));
        return variant;
    }
}
