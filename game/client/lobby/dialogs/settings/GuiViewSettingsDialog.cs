/*
 * Builds the settings window in code and binds it to the model. Build creates the widgets and
 * stores them in the fields. CustomInit needs those fields filled, since it wires the buttons to
 * the model's events, the sliders to the volumes and the account rows to the login state. No
 * decisions are taken here: a click only raises an event for others to handle.
 */
namespace EngineCore.GuiSystem;

public class GuiViewSettingsDialog : GuiViewShooterBase<GuiModelSettingsDialog>
{
    const float CaptionWidth = 150;
    const float IconSize = 40;

    Button _closeButton = null!;
    Button _outsideButton = null!;
    Button _okButton = null!;
    Button _customizeControlButton = null!;
    Button _selectLangButton = null!;
    Button _loginButton = null!;
    Button _loginSuccessButton = null!;
    SceneObject _guestRow = null!;
    SceneObject _loggedInRow = null!;
    Label _displayInfo = null!;
    ScrollBar _soundVolume = null!;
    ScrollBar _effectsVolume = null!;

    public static void Register(Library library) =>
        library.AddScreen<GuiViewSettingsDialog>(GUIMap.ViewSettingsDialog, (screen, view) => view.Build(screen));

    protected override void CustomInit()
    {
        SubscribeAggregator.Raise(_closeButton, ViewModel.ViewCloseClick);
        // A click beside the window raises the same event as the close button, so listeners cannot
        // tell the two apart.
        SubscribeAggregator.Raise(_outsideButton, ViewModel.ViewCloseClick);
        SubscribeAggregator.Raise(_okButton, ViewModel.ViewOkClick);
        SubscribeAggregator.Raise(_customizeControlButton, ViewModel.OnClickCustomizeControl);
        SubscribeAggregator.Raise(_selectLangButton, ViewModel.OnClickSelectLang);
        SubscribeAggregator.Raise(_loginButton, ViewModel.ViewLoginClick);
        SubscribeAggregator.Raise(_loginSuccessButton, ViewModel.ViewLogOutClick);
        // Each slider gets a property to show and an event for changes. The controller answers the
        // event by writing the value back to that property.
        SubscribeAggregator.Connect(_soundVolume, ViewModel.SoundVolume, ViewModel.ViewSoundChange);
        SubscribeAggregator.Connect(_effectsVolume, ViewModel.EffectsVolume, ViewModel.ViewEffectsChange);
        // Read once, as CanSignIn is fixed when the model is created. It hides only the sign-in
        // link; the guest row itself stays.
        _loginButton.Object.Active = ViewModel.CanSignIn;
        // Both rows exist from Build on, and the login state picks the one that is seen.
        SubscribeAggregator.Switch(ViewModel.IsLoggedIn, _loggedInRow, _guestRow);
        SubscribeAggregator.Show(ViewModel.LoginInfo, _displayInfo);
    }

    static SceneObject AddIconRow(SceneObject window, string picture, float height)
    {
        var row = window.AddRow(height);
        row.AddIcon(picture, IconSize, HouseStyle.Quiet);
        return row;
    }

    static ScrollBar AddVolume(SceneObject window, string picture, string caption)
    {
        var row = AddIconRow(window, picture, 60);
        row.Get<RowLayout>()!.Padding = new(0, 0, 20, 0);
        // The fixed caption width makes both sliders start at the same place, however long the
        // translated captions are.
        row.AddText(caption).Sized(CaptionWidth, 40).Fit = FitText.None;
        return row.AddSlider();
    }

    static Button AddLink(SceneObject row, string picture, string caption)
    {
        var button = row.AddButton(caption, ButtonKind.Plain, 328);
        // Starts the caption beyond the icon: IconSize (40) plus the house edge keeps the two from
        // overlapping.
        button.Object.GetBelow<Label>()!.Rectangle.Stretch(IconSize + HouseStyle.Edge, 0, HouseStyle.Gap);
        button.Object.AddIcon(picture, IconSize).At(Alignment.MiddleLeft, HouseStyle.Wide);
        return button;
    }

    void Build(SceneObject screen)
    {
        _outsideButton = screen.AddOutside(Color.Clear);
        var window = screen.AddWindow("key_lobby_settings", 736, out _closeButton);
        window.Get<ColumnLayout>()!.Spacing = 20;
        _soundVolume = AddVolume(window, "lobby/music", "key_battle_music");
        _effectsVolume = AddVolume(window, "lobby/sound", "key_battle_sound");

        var links = window.AddAnswers();
        _customizeControlButton = AddLink(links, "lobby/controls", "key_contol_settings_control");
        _selectLangButton = AddLink(links, "lobby/language", "key_settings_lang");

        _guestRow = AddIconRow(window, "lobby/profile", HouseStyle.Control);
        _guestRow.AddText("key_account_guest").Growing();
        _loginButton = AddLink(_guestRow, "lobby/link", "key_account_signIn");
        // Has the same picture and height as the guest row, whose place it takes after a login.
        _loggedInRow = AddIconRow(window, "lobby/profile", HouseStyle.Control);
        _displayInfo = _loggedInRow.AddNickname(250).Growing();
        _loginSuccessButton = AddLink(_loggedInRow, "lobby/check", "key_account_signedIn");

        _okButton = window.AddAnswers().AddButton("key_ok");
    }
}
