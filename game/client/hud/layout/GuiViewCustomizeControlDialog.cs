/*
 * Drives the screen on which a player rearranges the touch controls and sets sensitivity and
 * automatic fire. CustomInit ties the widgets to the dialog's model and hands the layout, the tabs
 * and one settings panel their parts of that model as inner views. From then on changes in the
 * model steer the display: the selection moves the frames, the panel id swaps the settings panel
 * and the selected tab swaps the page. In the other direction the model gets a Serialize callback,
 * through which its user can collect the layout as displayed.
 */
using Client;
using Client.Views;

namespace EngineCore.GuiSystem;

/// <summary>
/// Apart from ActionWidgets, which may lack an id, the public properties must be assigned before
/// CustomInit, because it and the handlers use them without null checks.
/// </summary>
public class GuiViewCustomizeControlDialog : GuiViewShooterBase<GuiModelCustomizeControlDialog>
{
    /// <summary>
    /// The panel now bound to ViewModel.ActionWidget, or null if none is. ShowPanel needs it to
    /// detach the old panel before it attaches another to the same model.
    /// </summary>
    GuiViewActionWidget? _shownPanel;

    public Button ButtonDefaultSensitivity { get; set; } = null!;
    public Button ButtonClose { get; set; } = null!;
    public Button ButtonDropSelection { get; set; } = null!;
    public GuiViewLayoutAggregator LayoutAggregator { get; set; } = null!;
    public GuiViewSelection ViewFrame { get; set; } = null!;
    public GuiViewSelection InteractiveAreaFrame { get; set; } = null!;

    /// <summary>The settings panels by the ids that elements name.</summary>
    public Dictionary<string, GuiViewActionWidget> ActionWidgets { get; } = [];

    public GUIViewTabsContainer OrientationTabs { get; set; } = null!;
    public GUIViewTabsContainer PageTabs { get; set; } = null!;
    public GUIViewTabsContainer JoystickTabs { get; set; } = null!;
    public Rectangle CenteredJoystickZone { get; set; } = null!;
    public GuiViewCenteredTouchStartJoystick CenteredJoystick { get; set; } = null!;
    public SceneObject ContentLayout { get; set; } = null!;
    public SceneObject ContentControl { get; set; } = null!;
    public Label LabelSensitivity { get; set; } = null!;
    public ScrollBar SensitivitySlider { get; set; } = null!;
    public Toggle AutoAimToggle { get; set; } = null!;
    public Toggle AutoShootingToggle { get; set; } = null!;
    public Toggle AutoShootingSniperToggle { get; set; } = null!;

    protected override void CustomInit()
    {
        var model = ViewModel;
        SubscribeAggregator.Connect(AutoShootingToggle, model.AutoShooting, model.OnInputAutoShooting);
        SubscribeAggregator.Connect(
            AutoShootingSniperToggle,
            model.AutoShootingSingleshotSniper,
            model.OnInputAutoShootingSingleshotSniper
        );
        SubscribeAggregator.Connect(AutoAimToggle, model.AutoAim, model.OnInputAutoAim);
        SubscribeAggregator.Connect(SensitivitySlider, model.NormalizeSensitivity, model.OnInputSensitivity);
        SubscribeAggregator.Raise(ButtonClose, model.OnCloseClick);
        SubscribeAggregator.Raise(ButtonDropSelection, model.OnDropSelectionElement);
        SubscribeAggregator.Raise(ButtonDefaultSensitivity, model.OnClickDefaultSensitivity);
        SubscribeAggregator.Follow(model.SelectedElement, ShowSelection);
        AddInnerView(LayoutAggregator, model.LayoutModel);
        AddInnerView(OrientationTabs, model.LeftRightModeTabsContainer);
        AddInnerView(PageTabs, model.TabsContainer);
        AddInnerView(JoystickTabs, model.JoystickTypeTabContainer);
        SubscribeAggregator.Follow(model.ActionWidgetID, ShowPanel);
        SubscribeAggregator.Follow(model.TabsContainer.SelectedTab, ShowPage);
        SubscribeAggregator.Follow(model.Sensitivity, sensitivity => LabelSensitivity.Text = $"{sensitivity}");
        SubscribeAggregator.Follow(
            model.LayoutModel.Layout.JoystickType,
            type => CenteredJoystickZone.Object.Active = type == JoystickType.Centered
        );
        // Runs every frame because the zone's width depends on the screen's, which may change
        // while the dialog is open.
        ProcessAggregator.RegisterIEnumerateProcessor(Routines.EveryFrame(FitZoneToScreen));
        model.SerializeSettingsHandler = Serialize;
    }

    /// <summary>
    /// Forgets the panel, or the first ShowPanel after another init would try to remove a view left
    /// over from the earlier binding.
    /// </summary>
    protected override void CustomUninit() => _shownPanel = null;

    /// <summary>
    /// Builds a fresh LayoutModel by asking each element's view, through its handler, for the
    /// placement on display. A model that no view was ever bound to has no handler and adds
    /// nothing. Where several views share a model, the one bound last has set the handler, so an id
    /// gives a single entry.
    /// </summary>
    LayoutModel Serialize()
    {
        var layout = new LayoutModel();
        foreach (var element in ViewModel.LayoutModel.Layout.Elements.Values)
            if (element.SerializeElementHandler is { } serialize)
                layout.Elements.Add(serialize());
        return layout;
    }

    // The frames become children of what they outline, so they follow it from then on.
    void ShowSelection(GuiModelUIElement? selected)
    {
        // Null both when nothing is selected and when no control has the id; either way the two
        // frames are hidden.
        var element = selected is null ? null : LayoutAggregator.GetLayoutElement(selected.ID);
        ViewFrame.Object.Active = element is not null;
        InteractiveAreaFrame.Object.Active = element is not null;
        if (element is null)
            return;
        ViewFrame.UpdateRect(element.ViewArea);
        InteractiveAreaFrame.UpdateRect(element.InteractiveArea);
    }

    /// <summary>
    /// An empty or unknown id finds no panel, so the loop hides them all and nothing is bound.
    /// Otherwise the old panel is released first, since the panels take turns on one ActionWidget
    /// model.
    /// </summary>
    void ShowPanel(string id)
    {
        if (_shownPanel is not null)
            RemoveInnerView(_shownPanel);
        _shownPanel = ActionWidgets.GetValueOrDefault(id);
        foreach (var panel in ActionWidgets.Values)
            panel.SetActive(panel == _shownPanel);
        if (_shownPanel is not null)
            AddInnerView(_shownPanel, ViewModel.ActionWidget);
    }

    /// <summary>
    /// With no tab selected the id is null, which equals neither constant, so both pages are
    /// hidden.
    /// </summary>
    void ShowPage(GUIModelTab? tab)
    {
        ContentLayout.Active = tab?.ID.Value == GuiModelCustomizeControlDialog.TAB_LAYOUT;
        ContentControl.Active = tab?.ID.Value == GuiModelCustomizeControlDialog.TAB_CONTROL;
    }

    /// <summary>
    /// Takes the joystick's share of the screen's width: 0.5 of a width of 1920 gives 960.
    /// </summary>
    void FitZoneToScreen() => CenteredJoystickZone.SizeDelta = new Vector2(this.Rectangle.Width * CenteredJoystick.XNormalizeInputZone, 0);
}
