/*
 * Builds the scene objects of the layout editor and stores the ones the dialog needs in its view.
 * Register hands Build to the library, and Build creates a layout page and a control page, with
 * the page tabs and the close button on the screen above them. The layout page fills a
 * GuiViewLayoutAggregator with controls through ControlsBuilder and gives them sample contents,
 * then adds the selection frames, the tabs and the settings panels. Behaviour stays in the views;
 * the code here decides structure, sizes and places.
 */
namespace EngineCore.GuiSystem;

static class LayoutEditorTemplate
{
    const float BarHeight = 60;

    public static void Register(Library library) =>
        library.AddScreen<GuiViewCustomizeControlDialog>(GUIMap.ViewCustomizeControlDialog, Build);

    /// <summary>
    /// Has to assign all that the view's CustomInit uses, since those properties start out null.
    /// </summary>
    static void Build(SceneObject screen, GuiViewCustomizeControlDialog view)
    {
        // Opaque, or the controls of a running match would show through at their old places.
        screen.AddPageBackground();
        BuildLayoutPage(view.ContentLayout = screen.AddCover("LayoutPage"), view);
        BuildControlPage(view.ContentControl = screen.AddCover("ControlPage"), view);
        // The tabs and the close button belong to the screen and not to a page, so they stay when
        // ShowPage hides either page.
        view.PageTabs = screen.AddTabs().Sized(520, BarHeight).At(Alignment.UpperCenter, 0, HudStyle.Margin);
        view.ButtonClose = screen
            .AddButton("key_complete", width: 180)
            .Sized(180, BarHeight)
            .At(Alignment.UpperRight, HudStyle.Margin, HudStyle.Margin);
        // Lets Escape press the button, so closing by key takes the same path as a click.
        view.ButtonClose.Key = Key.Escape;
    }

    static void BuildControlPage(SceneObject page, GuiViewCustomizeControlDialog view)
    {
        var panel = page.AddPanel().Sized(760, 0).At(Alignment.MiddleCenter, 0, -24);
        var head = panel.AddRow(52);
        head.AddText("key_control_sensitivity", TextStyle.Heading).Growing();
        view.LabelSensitivity = head.AddText(TextStyle.Title).Colored(HouseStyle.Accent);
        var slider = panel.AddRow(spacing: HouseStyle.Edge + HouseStyle.Tight);
        slider.Get<RowLayout>()!.Padding = new Padding(20, 0, 0, 0);
        view.SensitivitySlider = slider.AddSlider();
        view.ButtonDefaultSensitivity = slider.AddButton("key_control_default", ButtonKind.Plain, 200).Sized(200, BarHeight);
        view.AutoAimToggle = AddSwitch(panel, "key_control_auto_aim");
        view.AutoShootingToggle = AddSwitch(panel, "key_control_auto_shooting");
        view.AutoShootingSniperToggle = AddSwitch(panel, "key_control_auto_shooting_sniper");
    }

    /// <summary>
    /// Each switch brings its own dividing line above it, which also parts the first one from the
    /// sensitivity row. The growing label pushes the toggle to the row's far end.
    /// </summary>
    static Toggle AddSwitch(SceneObject panel, string key)
    {
        panel.AddPatch(0, 1.5f, HouseStyle.Line);
        var row = panel.AddRow(62);
        row.AddText(key).Growing();
        return row.AddToggle();
    }

    static void BuildLayoutPage(SceneObject page, GuiViewCustomizeControlDialog view)
    {
        // Added before the rest of the page so that it lies behind the controls: a click that none
        // of them takes lands here and drops the selection. The image is there to be hit, not
        // seen.
        var background = page.AddCover("Background");
        background.Add<Image>().Color = Color.Clear;
        view.ButtonDropSelection = background.Add<Button>();
        // Starts with no size, because the view sets its width every frame. It must exist before
        // AddCenteredJoystick, which takes it as an argument.
        view.CenteredJoystickZone = page.AddPatch(0, 0, HudStyle.Own.Fade(0.1f)).Rectangle;
        page.AddText("key_control_layout_hint").Boxed(440, 30).At(Alignment.UpperCenter, 0, 240);

        view.LayoutAggregator = page.AddChild("Layout").Add<GuiViewLayoutAggregator>();
        // The builder works on the aggregator, so that component has to be created first.
        var controls = new ControlsBuilder(view.LayoutAggregator, isEditor: true);
        controls.AddStaticJoystick(page);
        view.CenteredJoystick = controls.AddCenteredJoystick(page, view.CenteredJoystickZone);
        controls.AddFire(page, "fire");
        controls.AddAim(page, "aim");
        controls.AddJump(page);
        controls.AddReload(page);
        var (magazine, reserve) = InputScreenTemplate.AddAmmoTexts(controls.AddAmmo(page));
        // Fixed sample figures, as nothing in the editor updates them; they let the player judge
        // the control's size and opacity.
        magazine.Text = "30";
        reserve.Text = "/ 90";
        var guns = controls.AddGuns(page);
        AddSampleSlot(guns, InventoryTemplates.GunWidth, "lobby/filterAutomatic").At(Alignment.MiddleLeft);
        AddSampleSlot(guns, InventoryTemplates.GunWidth, "lobby/filterSniper").At(Alignment.MiddleRight);
        AddSampleSlot(controls.AddGrenades(page), InventoryTemplates.GrenadeWidth, "hud/grenade");
        // The page is only the first parent of both frames: on selection, UpdateRect moves them
        // under the areas of the chosen control.
        view.InteractiveAreaFrame = AddFrame(page, HouseStyle.Good.Fade(0.12f), HouseStyle.Good);
        view.ViewFrame = AddFrame(page, Color.Clear, HouseStyle.Accent);

        var choices = page.AddRow(BarHeight, HouseStyle.Edge).Sized(920, BarHeight).At(Alignment.UpperCenter, 0, 88);
        choices.Get<RowLayout>()!.Stretch = Stretch.Both;
        view.OrientationTabs = choices.AddTabs();
        view.JoystickTabs = choices.AddTabs();
        // Both panels stand in the same place, and ShowPanel activates one at most. The keys must
        // match the ids that controls give in ActionWidgetSettings; a control that sets none keeps
        // DefaultPanel and so gets the panel with the touch area row.
        view.ActionWidgets.Add(GuiViewLayoutElement.DefaultPanel, AddActionWidget(page, hasTouchArea: true));
        view.ActionWidgets.Add(ControlsBuilder.PanelWithoutTouchArea, AddActionWidget(page, hasTouchArea: false));
    }

    /// <summary>
    /// Imitates an inventory slot without any item behind it. The icon's size follows the width: 55
    /// for a slot 100 wide.
    /// </summary>
    static Image AddSampleSlot(SceneObject strip, float width, string icon)
    {
        var slot = strip.AddPatch(width, InventoryTemplates.SlotHeight, HudStyle.Plate, HouseStyle.Corners());
        slot.Outline = new Outline(HouseStyle.Line, 1.5f);
        slot.Object.AddIcon(icon, width * 0.55f);
        return slot;
    }

    /// <summary>
    /// The caller gets the GuiViewSelection component, which can later fit the frame to another
    /// rectangle; colours and outline are settled here for good.
    /// </summary>
    static GuiViewSelection AddFrame(SceneObject page, Color fill, Color line)
    {
        var frame = page.AddFill(fill, new Corners(HouseStyle.Round));
        frame.Outline = new Outline(line, 2);
        return frame.Object.Add<GuiViewSelection>();
    }

    static GuiViewActionWidget AddActionWidget(SceneObject page, bool hasTouchArea)
    {
        var panel = page.AddPanel().Sized(404, 0).At(Alignment.UpperCenter, 0, 160);
        panel.Get<Image>()!.Color = HouseStyle.Window;
        panel.Get<Image>()!.LowerColor = null;
        var column = panel.Get<ColumnLayout>()!;
        column.Padding = new Padding(HouseStyle.Gap);
        column.Spacing = HouseStyle.Gap;
        var widget = panel.Add<GuiViewActionWidget>();
        (widget.SliderScale, widget.ButtonDefaultScale) = AddSetting(panel, "key_control_size");
        (widget.SliderAlpha, widget.ButtonDefaultAlpha) = AddSetting(panel, "key_control_opacity");
        // Without this row the slider and its reset button both stay null, which
        // GuiViewActionWidget accepts.
        if (hasTouchArea)
            (widget.SliderInteractiveAreaScale, widget.ButtonDefaultInteractiveAreaScale) = AddSetting(panel, "key_control_touch_area");
        var resets = panel.AddAnswers().Sized(0, 52);
        widget.ButtonDefaultPosition = resets.AddButton("key_control_default_position", ButtonKind.Plain);
        widget.ButtonDefaultSettings = resets.AddButton("key_control_default_all", ButtonKind.Plain);
        return widget;
    }

    /// <summary>
    /// Returns the slider and its reset button as a pair, so that a caller assigns both at once and
    /// cannot mix up the buttons of two rows. The label's fixed width of 110 makes the sliders of
    /// all rows start at the same place.
    /// </summary>
    static (ScrollBar Slider, Button Reset) AddSetting(SceneObject panel, string key)
    {
        var row = panel.AddRow(52, 26);
        row.AddText(key, TextStyle.Small).Boxed(110, 52, Alignment.MiddleLeft);
        return (row.AddSlider(), row.AddIconButton('←', 48));
    }
}
