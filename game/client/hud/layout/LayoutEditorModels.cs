/*
 * Holds the state and events of the layout editor, without logic of its own. The views follow the
 * NotifierProperty values and raise the GameEvents when the player acts. Nothing in these classes
 * turns an event into a new value, so that step falls to whoever subscribes to them.
 */
using Client;

namespace EngineCore.GuiSystem;

/// <summary>The limits of the layout editor's sliders.</summary>
public class CustomizeDialogConfig
{
    /// <summary>
    /// Both kinds of scale are set as a rectangle's local scale, with 1 as natural size: a view
    /// area 100 wide can shrink to 30 or grow to 300.
    /// </summary>
    public float MinViewScale { get; init; } = 0.3f;
    public float MaxViewScale { get; init; } = 3;
    /// <summary>
    /// Stays above zero, so that the slider alone cannot make a control vanish from the editor.
    /// </summary>
    public float MinAlpha { get; init; } = 0.05f;
    public float MaxAlpha { get; init; } = 1;
    public float MinInteractiveScale { get; init; } = 0.4f;
    public float MaxInteractiveScale { get; init; } = 4;
}

/// <summary>The settings panel of the selected control.</summary>
public class GuiModelActionWidget : GuiModelShooterBase
{
    public CustomizeDialogConfig Config { get; } = new();
    /// <summary>
    /// These three values place the sliders only. The selected control follows its own
    /// GuiModelUIElement, so a change has to reach both models.
    /// </summary>
    public NotifierProperty<float> ViewScale { get; } = new();
    public NotifierProperty<float> Alpha { get; } = new();
    public NotifierProperty<float> InteractiveAreaScale { get; } = new();
    public GameEvent<GameEventSimpleArg<float>> OnInputChangeAlpha { get; } = new();
    public GameEvent<GameEventSimpleArg<float>> OnInputChangeScale { get; } = new();
    public GameEvent<GameEventSimpleArg<float>> OnInputChangeInteractiveScale { get; } = new();
    public GameEvent<GameEventArgs> OnClickDefaultAlpha { get; } = new();
    public GameEvent<GameEventArgs> OnClickDefaultScale { get; } = new();
    public GameEvent<GameEventArgs> OnClickDefaultInteractiveAreaScale { get; } = new();
    public GameEvent<GameEventArgs> OnClickDefaultPosition { get; } = new();
    public GameEvent<GameEventArgs> OnClickDefaultSettings { get; } = new();
}

/// <summary>
/// The state shared by the dialog's view and the code that handles its events.
/// SerializeSettingsHandler is null until the view's CustomInit has run, so check it before
/// calling.
/// </summary>
public class GuiModelCustomizeControlDialog : GuiModelShooterBase
{
    /// <summary>
    /// The view compares the selected tab's id with these two strings exactly; a tab with another
    /// id shows neither page.
    /// </summary>
    public const string TAB_CONTROL = "key_contol_settings_control";
    public const string TAB_LAYOUT = "key_control_settings_layout";

    /// <summary>Set by the view: gives the layout as it is shown.</summary>
    public Func<LayoutModel>? SerializeSettingsHandler { get; set; }

    /// <summary>
    /// Choosing a tab here or in JoystickTypeTabContainer moves nothing by itself: the controls
    /// follow LayoutModel.Orientation and LayoutModel.Layout.JoystickType.
    /// </summary>
    public GUIModelTabsContainer LeftRightModeTabsContainer { get; } = new();
    public GUIModelTabsContainer TabsContainer { get; } = new();
    public GUIModelTabsContainer JoystickTypeTabContainer { get; } = new();
    public GuiModelLayoutAggregator LayoutModel { get; } = new();
    /// <summary>
    /// Null while nothing is selected, which hides both frames.
    /// </summary>
    public NotifierProperty<GuiModelUIElement?> SelectedElement { get; } = new();
    public GameEvent<GameEventArgs> OnCloseClick { get; } = new();
    public GameEvent<GameEventArgs> OnDropSelectionElement { get; } = new();
    public GameEvent<GameEventArgs> OnClickDefaultSensitivity { get; } = new();
    /// <summary>
    /// One model serves all the settings panels, as the view binds only the shown one to it.
    /// </summary>
    public GuiModelActionWidget ActionWidget { get; } = new();

    /// <summary>The id of the settings panel to show; empty for none.</summary>
    public NotifierProperty<string> ActionWidgetID { get; } = new("");

    /// <summary>The slider's position, 0 to 1.</summary>
    public NotifierProperty<float> NormalizeSensitivity { get; } = new();

    /// <summary>As it is shown, 10 to 100.</summary>
    public NotifierProperty<int> Sensitivity { get; } = new();

    /// <summary>
    /// Carries the slider's new value. NormalizeSensitivity places the slider and Sensitivity fills
    /// the label; neither is derived from the other here, so a subscriber has to keep the two in
    /// step.
    /// </summary>
    public GameEvent<GameEventSimpleArg<float>> OnInputSensitivity { get; } = new();
    public NotifierProperty<bool> AutoShooting { get; } = new();
    public NotifierProperty<bool> AutoAim { get; } = new();
    public NotifierProperty<bool> AutoShootingSingleshotSniper { get; } = new();
    public GameEvent<GameEventSimpleArg<bool>> OnInputAutoShooting { get; } = new();
    public GameEvent<GameEventSimpleArg<bool>> OnInputAutoAim { get; } = new();
    public GameEvent<GameEventSimpleArg<bool>> OnInputAutoShootingSingleshotSniper { get; } = new();
}
