/*
 * Ties two buttons and their captions to a template through shared string keys, and reports the
 * clicks as events with this controller as the sender. The captions can be set only after
 * CustomInit, which creates the text components.
 */
namespace EngineCore.GuiSystem;

/// <summary>A button in each lower corner of the screen.</summary>
public class GuiControllerDoubleButtonDialog : GuiControllerElem
{
    [Inject]
    readonly ManagerLocalization _localizationManager = null!;

    GuiControllerComponentText _leftText = null!;
    GuiControllerComponentText _rightText = null!;

    /// <summary>
    /// MenuTemplates builds the screen with these same constants, so a new key has to be used on
    /// both sides.
    /// </summary>
    public static class Keys
    {
        public const string LeftButton = "leftButton";
        public const string RightButton = "rightButton";
        public const string LeftText = "leftText";
        public const string RightText = "rightText";
    }

    public GameEvent<GameEventArgs> OnClickLeftButton { get; } = new();
    public GameEvent<GameEventArgs> OnClickRightButton { get; } = new();

    /// <summary>
    /// The translation is looked up once, at the call, so a later change of language needs another
    /// call.
    /// </summary>
    public void SetLocalizeLeftButton(string key) => _leftText.Text = _localizationManager.GetTranslate(key).ToUpperInvariant();

    public void SetLocalizeRightButton(string key) => _rightText.Text = _localizationManager.GetTranslate(key).ToUpperInvariant();

    protected override void CustomInit()
    {
        ComponentContainer.AddClick(Keys.LeftButton, () => OnClickLeftButton.Dispatch(this, GameEventArgs.Empty));
        ComponentContainer.AddClick(Keys.RightButton, () => OnClickRightButton.Dispatch(this, GameEventArgs.Empty));
        _leftText = ComponentContainer.AddText(Keys.LeftText);
        _rightText = ComponentContainer.AddText(Keys.RightText);
    }
}
