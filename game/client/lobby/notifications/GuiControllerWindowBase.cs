/*
 * Controls the window for received items through named components. CustomInit adds one component
 * for each part of the window, and the setters write into them, so they can be used once it has
 * run. A view binds to the same names in Keys. Taps on the foreground area come out as
 * IntentForegroundTap, while OpenAnim gives the caller a routine to wait on.
 */
using Game.Client;

namespace ApplicationSystems;

/// <summary>The window that shows received items: a title, a content area, one button and an area that takes taps anywhere.</summary>
public class GuiControllerWindowBase : GuiControllerItemWindow
{
    GuiControllerComponentText _buttonText = null!;
    GuiControllerComponentBool _showsButton = null!;
    GuiControllerComponentBool _showsClose = null!;
    GuiControllerComponentBool _takesTaps = null!;
    /// <summary>
    /// Carries the path of a model resource, not a text to be read.
    /// </summary>
    GuiControllerComponentText _chestModel = null!;
    GuiControllerComponentAnimation _anim = null!;
    GuiControllerComponentCustomEvent _fanfare = null!;

    public static class Keys
    {
        public const string TapArea = "foregroundTapArea";
        public const string ButtonText = "buttonText";
        public const string ButtonEnable = "buttonEnable";
        public const string CloseEnable = "buttonCloseEnable";
        public const string TapAreaEnable = "foregroundTapAreaEnable";
        public const string ContentAnchor = "contentAnchor";
        public const string OpenAnim = "windowOpenAnim";
        public const string ChestModel = "chestModel";
        public const string Fanfare = "fanfare";
    }

    public GameEvent<GameEventArgs> IntentForegroundTap { get; } = new();

    /// <summary>
    /// Tells the base class which name this window uses for the anchor of its content.
    /// </summary>
    protected override string AnchorKey => Keys.ContentAnchor;

    public void SetButton(bool enable, string text)
    {
        SetButtonEnable(enable);
        _buttonText.Text = text.ToUpperInvariant();
    }

    public void SetButtonEnable(bool enable) => _showsButton.Value = enable;

    public void SetButtonClose(bool enable) => _showsClose.Value = enable;

    public void SetTapAreaEnable(bool enable) => _takesTaps.Value = enable;

    /// <summary>Shows this model, which the opening animation then opens.</summary>
    public void SetChest(string modelPath) => _chestModel.Text = modelPath;

    public void PlayFanfare() => _fanfare.DoEvent();

    /// <summary>A routine that ends with the window's opening animation.</summary>
    public IEnumerator OpenAnim(ISpeedProvider speedProvider)
    {
        // The chest has to be set before this runs, since the chest's animation ends at once if it
        // starts without one.
        yield return _anim.Animate(speedProvider);
    }

    protected override void CustomInit()
    {
        base.CustomInit();
        // The tap is sent on as an event, and what it means is left to the listener.
        ComponentContainer.AddClick(Keys.TapArea, () => IntentForegroundTap.Dispatch(this, GameEventArgs.Empty));
        _buttonText = ComponentContainer.AddText(Keys.ButtonText);
        _showsButton = ComponentContainer.AddFlag(Keys.ButtonEnable);
        _showsClose = ComponentContainer.AddFlag(Keys.CloseEnable);
        _takesTaps = ComponentContainer.AddFlag(Keys.TapAreaEnable);
        _chestModel = ComponentContainer.AddText(Keys.ChestModel);
        _anim = ComponentContainer.AddAnimation(Keys.OpenAnim);
        _fanfare = ComponentContainer.AddEvent(Keys.Fanfare);
    }
}
