/*
 * Builds the weapon strips of the battle HUD and the templates of their slots. Register puts both
 * slot templates into the library under the paths that AddStrips hands to the tab containers, so
 * it has to run before slots are created from them. The templates hold no weapon data; they bind
 * their parts to the keys that the slot controllers fill.
 */
namespace EngineCore.GuiSystem;

static class InventoryTemplates
{
    public const float GunWidth = 128;
    public const float GrenadeWidth = 92;
    public const float SlotHeight = 76;

    const string GrenadeSlot = "GUI/PlayerInput/GUIViewBattleHudGrenade";

    static string GunSlot => GUIMap.Widgets.WidgetPlayerInputScreenInventoryItem.PathToTemplate;

    public static void Register(Library library)
    {
        library.AddElement<GUIViewTab>(GunSlot, GunWidth, SlotHeight, slot => BuildSlot(slot, 96));
        library.AddElement<GUIViewTab>(GrenadeSlot, GrenadeWidth, SlotHeight, BuildGrenadeSlot);
    }

    /// <summary>
    /// Both objects need a layout element above them, which MirroredRow looks up and reads each
    /// frame.
    /// </summary>
    public static void AddStrips(SceneObject guns, SceneObject grenades)
    {
        // The gun row is pinned by its right end and the grenade row by its left, so added slots
        // push them apart.
        var gunTabs = AddStrip(guns, GunSlot).At(Alignment.MiddleRight);
        gunTabs.Object.Add<MirroredRow>();
        var row = grenades.AddRow(SlotHeight, 4).At(Alignment.MiddleLeft);
        row.Get<RowLayout>()!.FitsChildren = true;
        // The grenade row holds slots, plus and minus in that order. Mirroring has to turn this
        // round, or the handles would end up on the inner side.
        row.Add<MirroredRow>().ReversesChildren = true;
        var dropdown = row.Add<GuiViewComponentInventoryDropdown>(dropdown =>
        {
            dropdown.Tabs = AddStrip(row, GrenadeSlot);
            dropdown.OpenButton = AddHandle(row, "lobby/plus");
            dropdown.CloseButton = AddHandle(row, "lobby/minus");
        });
        guns.Bind<GuiViewComponentInventory>(
            GUIControllerPlayerInputScreen.Keys.Inventory,
            inventory =>
            {
                inventory.MiddleItems = gunTabs;
                inventory.RightItems = dropdown;
            }
        );
    }

    static GUIViewTabsContainer AddStrip(SceneObject under, string slotTemplate)
    {
        var tabs = under.AddTabs(slotTemplate);
        var row = tabs.Object.Get<RowLayout>()!;
        // The row takes its size from its slots instead of stretching, so it grows and shrinks
        // with the number of weapons.
        row.Stretch = Stretch.None;
        row.FitsChildren = true;
        return tabs;
    }

    static Button AddHandle(SceneObject row, string icon)
    {
        var handle = row.AddShape(36, SlotHeight, HudStyle.Plate);
        handle.Corners = new Corners(HouseStyle.Round);
        handle.Object.AddIcon(icon, 20);
        return handle.Object.Add<Button>();
    }

    /// <summary>Returns the frame that marks the weapon in hand.</summary>
    static Image BuildSlot(SceneObject slot, float pictureWidth)
    {
        // Later children are drawn over earlier ones, so the background and fills come first, then
        // picture, texts and key cap, and the frame last.
        slot.Paint(HouseStyle.Window);
        slot.AddFill(Color.White.Fade(0.5f), HouseStyle.Corners()).ShadedBy(GuiControllerWeaponSlot.Keys.Gradient);
        slot.AddFill(Color.White.Fade(0.16f), HouseStyle.Corners()).SeenIf(GuiControllerDefaultTab.SelectedKey);
        slot.AddPatch(4, SlotHeight, Color.White).At(Alignment.MiddleLeft).ColoredBy(GuiControllerWeaponSlot.Keys.ColorBorder);
        slot.AddPicture(pictureWidth, 48).At(Alignment.UpperCenter, 8, 2).Shows(GuiControllerWeaponSlot.Keys.WeaponImage);
        slot.AddLevel(GuiControllerWeaponSlot.Keys.Level, 15).At(Alignment.LowerLeft, 9, 4);
        slot.AddText(TextStyle.Heading)
            .OfSize(18)
            .Outlined()
            .Boxed(70, 22, Alignment.MiddleRight)
            .At(Alignment.LowerRight, 12, 3)
            .Shows(GuiControllerWeaponSlot.Keys.Ammo);
        var key = slot.AddKeyCap(22, out var number).At(Alignment.UpperLeft, 7, 5);
        // The number key is a hint for keyboard players and goes away once the screen is touched.
        key.Add<HiddenAfterFirstTouch>();
        number.Shows(GuiControllerWeaponSlot.Keys.Number);
        slot.Add<Button>().Raises(GuiControllerDefaultTab.ClickedKey);
        return slot.AddChosen().SeenIf(GuiControllerDefaultTab.SelectedKey);
    }

    static void BuildGrenadeSlot(SceneObject slot)
    {
        // The picture is narrower than a gun's 96, because a grenade slot is 92 wide against 128.
        var chosen = BuildSlot(slot, 50);
        var cooldown = AddShade(slot).SeenIf(GuiControllerWeaponSlot.Keys.CooldownActive);
        cooldown.AddRing(50, HouseStyle.Ink).FilledBy(GuiControllerWeaponSlot.Keys.CooldownFill);
        cooldown.AddText(TextStyle.Heading).OfSize(24).Outlined().Shows(GuiControllerWeaponSlot.Keys.CooldownText);
        // Added after the slot's own button and the cooldown, so it lies over both.
        var empty = AddShade(slot);
        // Takes the taps that would choose the slot.
        empty.Add<Button>().Raises(GuiControllerWeaponSlot.Keys.NotAmmoClick);
        // Ties the shade to the grenade count: it covers the slot at zero and uncovers it when
        // grenades are picked up.
        slot.Bind<GuiViewComponentActiveIfZero>(GuiControllerWeaponSlot.Keys.AmmoCount, component => component.Target = empty);
        // Above the shades, which would dim it while the grenade in hand cools down.
        chosen.Transform.SetLast();
    }

    static SceneObject AddShade(SceneObject slot)
    {
        var shade = slot.AddCover("Shade");
        shade.Paint(HouseStyle.Sunken);
        return shade;
    }
}
