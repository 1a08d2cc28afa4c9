/*
 * Creates each control as a layout element with a seen part and a touch part, and adds it to the
 * layout's list. The public methods choose id, place and size; AddButton, AddPanel and AddPad add
 * what buttons, panels and joysticks need, and all of them rest on AddElement. Places are offsets
 * of the control's centre from its anchor, so controls anchored on the right have a negative X.
 * The isEditor flag changes one thing only: in the editor, buttons and pads are visible without a
 * first touch.
 */
namespace EngineCore.GuiSystem;

/// <summary>
/// Builds the movable controls at their right-handed default places. The input screen and the layout editor share it, so that
/// both show the same controls under the same ids. The ids are stored in the player's layout.
/// </summary>
sealed class ControlsBuilder(GuiViewLayoutAggregator layout, bool isEditor)
{
    /// <summary>The editor's panel for elements whose touch area can't differ from what is seen.</summary>
    public const string PanelWithoutTouchArea = "NoTouchArea";

    const float PadSize = 176;
    /// <summary>
    /// Places refer to centres, so half a slot is added to put the strip's lower edge at
    /// HudStyle.Bottom.
    /// </summary>
    const float StripMiddle = HudStyle.Bottom + InventoryTemplates.SlotHeight / 2;
    /// <summary>
    /// Room for two guns and the gap between them.
    /// </summary>
    const float StripWidth = 2 * InventoryTemplates.GunWidth + HouseStyle.Tight;
    static readonly Vector2 _padPlace = new(160, 230);

    /// <summary>A round button: its pointer events, and the object that is deactivated to hide it.</summary>
    public readonly record struct ActionButton(PointerEvents Events, SceneObject Widget);

    public ActionButton AddFire(SceneObject under, string icon) => AddButton(under, "widgetFire", icon, 140, new Vector2(-205, 262));

    public ActionButton AddAim(SceneObject under, string icon) => AddButton(under, "widgetAim", icon, 96, new Vector2(-80, 330));

    public ActionButton AddJump(SceneObject under) => AddButton(under, "widgetJump", "jump", 96, new Vector2(-80, 200));

    public ActionButton AddReload(SceneObject under) => AddButton(under, "widgetReload", "reload", 80, new Vector2(-205, 400));

    public SceneObject AddAmmo(SceneObject under) =>
        AddPanel(under, "widgetAmmo", Alignment.LowerRight, new Vector2(-HudStyle.Margin - 90, HudStyle.Bottom + 24), new Vector2(180, 48));

    /// <summary>
    /// The centre lies half a strip left of 40, so the right edge stays 40 right of the screen's
    /// middle whatever the width of a gun. The grenades are centred at 94, so a wider grenade slot
    /// brings the two panels closer.
    /// </summary>
    public SceneObject AddGuns(SceneObject under) =>
        AddPanel(
            under,
            "widgetInventory",
            Alignment.LowerCenter,
            new Vector2(40 - StripWidth / 2, StripMiddle),
            new Vector2(StripWidth, InventoryTemplates.SlotHeight)
        );

    public SceneObject AddGrenades(SceneObject under) =>
        AddPanel(
            under,
            "widgetGrenades",
            Alignment.LowerCenter,
            new Vector2(94, StripMiddle),
            new Vector2(InventoryTemplates.GrenadeWidth, InventoryTemplates.SlotHeight)
        );

    public GuiViewStaticJoystick AddStaticJoystick(SceneObject under)
    {
        var element = AddElement<GuiViewLayoutElement>(
            under,
            GuiViewLayoutAggregator.StaticJoystickID,
            Alignment.LowerLeft,
            _padPlace,
            new Vector2(PadSize)
        );
        var joystick = AddPad<GuiViewStaticJoystick>(element);
        // A mark whose distance from the centre serves as a radius: 0.6 of 176 is 105.6. It is a
        // child of the touch area, so it moves with it when the layout changes.
        joystick.InteractiveAreaBorder = AddMark(element.InteractiveArea.Object, PadSize * 0.6f);
        return joystick;
    }

    public GuiViewCenteredTouchStartJoystick AddCenteredJoystick(SceneObject under, Rectangle inputZone)
    {
        var element = AddElement<GuiViewCenteredJoystickLayoutElement>(
            under,
            GuiViewLayoutAggregator.CenteredJoystickID,
            Alignment.LowerLeft,
            _padPlace,
            new Vector2(PadSize)
        );
        var joystick = AddPad<GuiViewCenteredTouchStartJoystick>(element);
        joystick.MaxInputForceBorder = AddMark(joystick.Object, PadSize * 0.36f);
        // The joystick and its layout element refer to each other, so both links are set here,
        // once both exist.
        joystick.LayoutElement = element;
        element.ActionWidgetSettings = PanelWithoutTouchArea;
        element.CenteredJoystick = joystick;
        // Pinned to the lower left corner with no size, after which the upper anchor at (0, 1)
        // stretches it along the whole left edge. Its width is still zero at this point.
        element.InputZone = inputZone.Pin(Alignment.LowerLeft, 0, 0, 0, 0);
        inputZone.AnchorMax = Vector2.UnitY;
        return joystick;
    }

    /// <summary>
    /// An empty rectangle of no size, moved x to the right of the centre. Only its position
    /// matters.
    /// </summary>
    static Rectangle AddMark(SceneObject under, float x) => under.AddChild("Border").Rectangle.Pin(Alignment.MiddleCenter, x, 0, 0, 0);

    ActionButton AddButton(SceneObject under, string id, string icon, float size, Vector2 place)
    {
        var element = AddElement<GuiViewLayoutElement>(under, id, Alignment.LowerRight, place, new Vector2(size));
        var view = element.ViewArea.Object;
        var plate = view.AddDisc(size, HudStyle.Plate.Fade(0.45f));
        plate.Outline = new Outline(Color.White.Fade(0.65f), 2.5f);
        var sign = view.AddIcon("hud/" + icon, size * 0.54f);
        var area = element.InteractiveArea.Object;
        // The touch area never gets smaller than HouseStyle.Thumb, while the seen disc keeps its
        // size. A button of 80 would still be touched over the full Thumb if that were larger.
        area.Rectangle.SizeDelta = new Vector2(MathF.Max(size, HouseStyle.Thumb));
        area.Add<Image>().Color = Color.Clear;
        // The button sits on the invisible touch area, so the icon has to be named as its face.
        area.Add<Button>().Face = sign;
        ShowAfterFirstTouch(element);
        // The parent of the view is the widget, which holds the touch area too. Deactivating it
        // therefore hides the button and stops its touches, while the control with its layout
        // element stays active.
        return new ActionButton(area.Add<PointerEvents>(), view.Transform.Parent!.Object);
    }

    /// <summary>
    /// Returns the view area, which the caller fills with the panel's content.
    /// </summary>
    SceneObject AddPanel(SceneObject under, string id, Alignment anchor, Vector2 place, Vector2 size)
    {
        var element = AddElement<GuiViewLayoutElement>(under, id, anchor, place, size);
        element.ActionWidgetSettings = PanelWithoutTouchArea;
        return element.ViewArea.Object;
    }

    T AddPad<T>(GuiViewLayoutElement element)
        where T : GuiViewJoystickBase, new()
    {
        var pad = element.ViewArea.Object.AddChild("Pad").Sized(PadSize, PadSize);
        pad.AddDisc(PadSize - 4, HudStyle.Plate.Fade(0.25f));
        pad.AddIcon("hud/stickBase", PadSize);
        // Set for both kinds of joystick, unlike buttons and panels, which keep the element's
        // default.
        element.BlocksPointerByDefault = false;
        ShowAfterFirstTouch(element);
        return pad.Add<T>(joystick =>
        {
            joystick.Tumbler = pad.AddIcon("hud/stickKnob", 76).Rectangle;
            // The knob's limit, 0.36 of 176 or about 63 from the centre.
            joystick.TumblerBorder = AddMark(pad, PadSize * 0.36f);
        });
    }

    void ShowAfterFirstTouch(GuiViewLayoutElement element)
    {
        // The editor has to show controls at once, as they are there to be moved.
        if (!isEditor)
            element.ViewArea.Object.Add<ShownAfterFirstTouch>();
    }

    /// <summary>
    /// Builds the control, under it a widget, and under that the view and the touch area side by
    /// side. Both start at the same size; AddButton may enlarge the touch area later. The id also
    /// names the object, and since layouts are stored by it, changing one would lose the player's
    /// saved place.
    /// </summary>
    T AddElement<T>(SceneObject under, string id, Alignment anchor, Vector2 place, Vector2 size)
        where T : GuiViewLayoutElement, new()
    {
        var control = under.AddChild(id);
        // The central pivot makes place the centre of the control rather than a corner.
        control.Rectangle.Pin(anchor, place.X, place.Y, size.X, size.Y).Pivot = new Vector2(0.5f);
        var widget = control.AddCover("Widget");
        var element = control.Add<T>(element =>
        {
            element.ID = id;
            element.Group = control.Add<Group>();
            element.ViewArea = widget.AddChild("View").Sized(size.X, size.Y).Rectangle;
            element.InteractiveArea = widget.AddChild("TouchArea").Sized(size.X, size.Y).Rectangle;
            var editArea = element.InteractiveArea.Object.AddCover("EditArea");
            editArea.Add<Image>().Color = Color.Clear;
            // Inactive from the start, so that it takes no touches meant for the control during
            // play.
            editArea.Active = false;
            element.EditModeArea = editArea.Add<PointerEvents>();
        });
        layout.LayoutElements.Add(element);
        return element;
    }
}
