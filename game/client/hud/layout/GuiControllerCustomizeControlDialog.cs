/*
 * Runs the dialog for control settings. CustomInit loads the switches, orientation, joystick type
 * and sensitivity into the model, and the listeners then work on that model: a click on a control
 * selects it, a drag moves it, and the panel's inputs edit its alpha and scales. CustomUninit
 * writes everything to the settings and applies them, whichever way the dialog closes. The
 * elements' defaults aren't known here; they are requested by event and read back from the
 * element.
 */
using Client;

namespace EngineCore.GuiSystem;

/// <summary>Lets the player arrange the touch controls and tune aiming. It edits copies and stores them all when it closes.</summary>
public class GuiControllerCustomizeControlDialog : GuiControllerShooterBase<GuiModelCustomizeControlDialog>
{
    const float SENSITIVITY_MIN = 0.15f;
    const float SENSITIVITY_MAX = 4;

    [Inject]
    readonly ManagerSettings _managerSettings = null!;

    [Inject]
    readonly ManagerLocalization _managerLocalization = null!;

    /// <summary>
    /// Pairs each edited switch with the setting that CustomUninit copies it back to.
    /// </summary>
    readonly List<(NotifierProperty<bool> Copy, NotifierProperty<bool> Setting)> _switches = [];
    GUIControllerTabsContainer _orientationTabs = null!;
    GUIControllerTabsContainer _pageTabs = null!;
    GUIControllerTabsContainer _joystickTabs = null!;
    GuiControllerLayoutAggregator _layout = null!;

    ModelControlSettings Settings => _managerSettings.ControlSettings;

    GuiModelActionWidget Panel => ViewModel.ActionWidget;

    /// <summary>The selected control. Only the settings panel uses it, which is hidden while nothing is selected.</summary>
    GuiModelUIElement Selected => ViewModel.SelectedElement.Value!;

    protected override void CustomInit()
    {
        EditSwitch(ViewModel.AutoAim, ViewModel.OnInputAutoAim, Settings.AutoAim);
        EditSwitch(ViewModel.AutoShooting, ViewModel.OnInputAutoShooting, Settings.AutoShooting);
        EditSwitch(
            ViewModel.AutoShootingSingleshotSniper,
            ViewModel.OnInputAutoShootingSingleshotSniper,
            Settings.AutoShootingSingleshotSniper
        );
        // Must exist before AddTabs, which ends by passing the stored orientation and joystick
        // type to it.
        _layout = CreateInnerController<GuiControllerLayoutAggregator, GuiModelLayoutAggregator>(ViewModel.LayoutModel);
        AddTabs();
        ViewModel.LayoutModel.IsEditMode.Value = true;
        SubscribeAggregator.ListenEvent(ViewModel.LayoutModel.OnClickElement, HandleClickElement);
        SubscribeAggregator.ListenEvent(ViewModel.LayoutModel.OnDragElement, HandleDragElement);
        SubscribeAggregator.ListenEvent(ViewModel.OnDropSelectionElement, (_, _) => DropSelection());
        SubscribeAggregator.Redispatch(ViewModel.OnCloseClick, OnCloseClick);
        ListenToPanel();
        SubscribeAggregator.ListenEvent(ViewModel.OnInputSensitivity, (_, args) => SetNormalizeSensitivity(args.value));
        SubscribeAggregator.ListenEvent(
            ViewModel.OnClickDefaultSensitivity,
            (_, _) =>
            {
                ShowSensitivity(ModelControlSettings.DefaultSensitivity);
                // The other inputs wait for CustomUninit; this one stores its value at once.
                Settings.SensitivityModifier.Value = ModelControlSettings.DefaultSensitivity;
            }
        );
        ShowSensitivity(Settings.SensitivityModifier.Value);
    }

    protected override void CustomUninit()
    {
        // The handler must have been set by now; a null would throw before anything is stored.
        Settings.Layout.Value = ViewModel.SerializeSettingsHandler!();
        Settings.Orientation.Value = ViewModel.LayoutModel.Orientation.Value;
        Settings.JoystickType.Value = ViewModel.LayoutModel.Layout.JoystickType.Value;
        // The inverse of ShowSensitivity: a slider position of 0.5 gives 0.15 + 3.85 * 0.5 =
        // 2.075.
        Settings.SensitivityModifier.Value = SENSITIVITY_MIN + (SENSITIVITY_MAX - SENSITIVITY_MIN) * ViewModel.NormalizeSensitivity.Value;
        foreach (var (copy, setting) in _switches)
            setting.Value = copy.Value;
        _managerSettings.ApplyControlSettings();
    }

    void EditSwitch(NotifierProperty<bool> copy, GameEvent<GameEventSimpleArg<bool>> input, NotifierProperty<bool> setting)
    {
        copy.Value = setting.Value;
        _switches.Add((copy, setting));
        SubscribeAggregator.ListenEvent(input, (_, args) => copy.Value = args.value);
    }

    void AddTabs()
    {
        // The page ids serve as localization keys for the captions too.
        _pageTabs = AddTabs(
            ViewModel.TabsContainer,
            SelectPage,
            (GuiModelCustomizeControlDialog.TAB_LAYOUT, GuiModelCustomizeControlDialog.TAB_LAYOUT),
            (GuiModelCustomizeControlDialog.TAB_CONTROL, GuiModelCustomizeControlDialog.TAB_CONTROL)
        );
        // The ids are the enum's names, because Enum.Parse turns a clicked id back into the value
        // and ChangeOrientation finds the tab by ToString.
        _orientationTabs = AddTabs(
            ViewModel.LeftRightModeTabsContainer,
            id => ChangeOrientation(Enum.Parse<ElementsOrientation>(id)),
            (nameof(ElementsOrientation.Right), "key_control_settings_layout_right_hander"),
            (nameof(ElementsOrientation.Left), "key_control_settings_layout_left_hander")
        );
        _joystickTabs = AddTabs(
            ViewModel.JoystickTypeTabContainer,
            id => SelectJoystickType(Enum.Parse<JoystickType>(id)),
            (nameof(JoystickType.Centered), "key_control_settings_joystic_centred"),
            (nameof(JoystickType.Static), "key_control_settings_joystic_static")
        );
        // All the tabs exist now, and the first choices are made by the same methods as a click.
        SelectPage(GuiModelCustomizeControlDialog.TAB_CONTROL);
        ChangeOrientation(Settings.Orientation.Value);
        SelectJoystickType(Settings.JoystickType.Value);
    }

    GUIControllerTabsContainer AddTabs(GUIModelTabsContainer model, Action<string> choose, params (string Id, string Caption)[] entries)
    {
        var tabs = CreateInnerController<GUIControllerTabsContainer, GUIModelTabsContainer>(model);
        foreach (var (id, caption) in entries)
            tabs.AddTab(id, _managerLocalization.GetTranslate(caption));
        SubscribeAggregator.ListenEvent(tabs.OnTabClick, (_, args) => choose(args.Model.ID.Value));
        return tabs;
    }

    void ListenToPanel()
    {
        SubscribeAggregator.ListenEvent(Panel.OnInputChangeAlpha, (_, args) => SetAlpha(args.value));
        SubscribeAggregator.ListenEvent(Panel.OnInputChangeScale, (_, args) => SetViewScale(args.value));
        SubscribeAggregator.ListenEvent(Panel.OnInputChangeInteractiveScale, (_, args) => SetInteractiveScale(args.value));
        // Reset returns the default that was written to the element, and SetAlpha carries it to
        // the panel.
        SubscribeAggregator.ListenEvent(Panel.OnClickDefaultAlpha, (_, _) => SetAlpha(Reset(Selected.OnDefaultAlpha, Selected.Alpha)));
        SubscribeAggregator.ListenEvent(
            Panel.OnClickDefaultScale,
            (_, _) => SetViewScale(Reset(Selected.OnDefaultViewScale, Selected.ViewScale))
        );
        SubscribeAggregator.ListenEvent(
            Panel.OnClickDefaultInteractiveAreaScale,
            (_, _) => SetInteractiveScale(Reset(Selected.OnDefaultInteractiveAreaScale, Selected.InteractiveAreaScale))
        );
        // The panel keeps no copy of the position, so the returned value isn't needed.
        SubscribeAggregator.ListenEvent(Panel.OnClickDefaultPosition, (_, _) => Reset(Selected.OnDefaultPosition, Selected.Position));
        SubscribeAggregator.ListenEvent(Panel.OnClickDefaultSettings, (_, _) => ResetLayout());
    }

    void SelectPage(string id)
    {
        _pageTabs.SelectTab(id);
        // Otherwise the settings panel would stay open for a control on the page that was left.
        DropSelection();
    }

    void ChangeOrientation(ElementsOrientation orientation)
    {
        _orientationTabs.SelectTab(orientation.ToString());
        _layout.ChangeOrientation(orientation);
    }

    void SelectJoystickType(JoystickType type)
    {
        _joystickTabs.SelectTab(type.ToString());
        _layout.ChangeJoystickType(type);
    }

    /// <summary>
    /// Maps the modifier's range of 0.15 to 4 onto 0 to 1. A modifier of 1 gives 0.85 / 3.85, about
    /// 0.22, which shows as 30.
    /// </summary>
    void ShowSensitivity(float modifier) => SetNormalizeSensitivity((modifier - SENSITIVITY_MIN) / (SENSITIVITY_MAX - SENSITIVITY_MIN));

    void SetNormalizeSensitivity(float position)
    {
        // A stored modifier outside the range lands on the nearest end, and CustomUninit then
        // stores that end.
        position = Math.Clamp(position, 0, 1);
        // The player sees 10 to 100 rather than the modifier: position 0.5 shows 55.
        ViewModel.Sensitivity.Value = (int)MathF.Round(10 + 90 * position);
        ViewModel.NormalizeSensitivity.Value = position;
    }

    void HandleClickElement(object sender, LayoutElementActionArgs args)
    {
        ViewModel.SelectedElement.Value = args.Model;
        ViewModel.ActionWidgetID.Value = args.ActionWidgetSettings;
        // The panel keeps copies of the values, so they must be refreshed with each selection.
        ShowOnPanel(args.Model);
    }

    void ShowOnPanel(GuiModelUIElement element)
    {
        Panel.Alpha.Value = element.Alpha.Value;
        Panel.ViewScale.Value = element.ViewScale.Value;
        Panel.InteractiveAreaScale.Value = element.InteractiveAreaScale.Value;
    }

    void HandleDragElement(object sender, LayoutElementActionArgs args)
    {
        // Only the selected control moves. The drag is divided by the scale factor that comes with
        // it: 30 at a factor of 1.5 moves the control by 20.
        if (args.Model == ViewModel.SelectedElement.Value)
            args.Model.Position.Value += args.Data.Delta / args.ScaleFactor;
    }

    void DropSelection()
    {
        ViewModel.SelectedElement.Value = null;
        ViewModel.ActionWidgetID.Value = "";
    }

    void SetAlpha(float alpha)
    {
        Panel.Alpha.Value = alpha;
        Selected.Alpha.Value = alpha;
    }

    void SetViewScale(float scale)
    {
        Panel.ViewScale.Value = scale;
        Selected.ViewScale.Value = scale;
        // The touch area must grow when the control outgrows it, and it is compared with the scale
        // written just above. From 1.2 for both, a scale of 1.5 raises the area to 1.5; going back
        // to 1 leaves it there.
        SetInteractiveScale(Panel.InteractiveAreaScale.Value);
    }

    /// <summary>The touch area is never smaller than what is seen.</summary>
    void SetInteractiveScale(float scale)
    {
        // The panel gets the raised value too, so it shows what the control really has.
        Panel.InteractiveAreaScale.Value = MathF.Max(scale, Selected.ViewScale.Value);
        Selected.InteractiveAreaScale.Value = Panel.InteractiveAreaScale.Value;
    }

    /// <summary>Asks the element's view for one of its defaults.</summary>
    T Reset<T>(GameEvent<GameEventArgs> request, NotifierProperty<T> value)
    {
        // The listener must write the default during the dispatch, because the value is read right
        // after it.
        request.Dispatch(this, GameEventArgs.Empty);
        return value.Value;
    }

    void ResetLayout()
    {
        foreach (var element in ViewModel.LayoutModel.Layout.Elements.Values)
        {
            Reset(element.OnDefaultPosition, element.Position);
            Reset(element.OnDefaultViewScale, element.ViewScale);
            Reset(element.OnDefaultInteractiveAreaScale, element.InteractiveAreaScale);
            Reset(element.OnDefaultAlpha, element.Alpha);
        }
        // The elements were changed directly, so the panel's copies are out of date.
        ShowOnPanel(Selected);
    }
}
