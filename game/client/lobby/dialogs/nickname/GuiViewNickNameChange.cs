/*
 * Shows the rename window and reports what the player does in it. Build creates the widgets, and
 * CustomInit connects them to the model, whose name is copied into the text field. Ending an edit
 * sends the text for validation, while the OK button or submitting the field asks to apply it. The
 * view judges no name itself beyond the length limit given to the field.
 */
namespace EngineCore.GuiSystem;

public class GuiViewNickNameChange : GuiViewShooterBase<GuiModelNickNameChange>
{
    const int MaxCharacters = 20;

    Button _buttonClose = null!;
    Button _buttonLater = null!;
    Button _buttonOk = null!;
    TextField _nickNameField = null!;

    public static void Register(Library library) => library.AddScreen<GuiViewNickNameChange>(GUIMap.ViewChangeNickName, Build);

    protected override void CustomInit()
    {
        SubscribeAggregator.Follow(ViewModel.NickName, ShowName);
        // Reads the field at the moment of the click, so the text applied is the one on screen and
        // not the model's name.
        SubscribeAggregator.ListenEvent(_buttonOk, () => Apply(_nickNameField.Text));
        SubscribeAggregator.Raise(_buttonClose, ViewModel.ViewOnCloseClick);
        SubscribeAggregator.Raise(_buttonLater, ViewModel.ViewOnCloseClick);
        _nickNameField.Ended += HandleInputSubmit;
        _nickNameField.Submitted += Apply;
    }

    /// <summary>
    /// Handlers added to the field with += are outside the aggregator, so each one has to be
    /// removed here by hand. A handler added in CustomInit needs its counterpart here.
    /// </summary>
    protected override void CustomUninit()
    {
        _nickNameField.Ended -= HandleInputSubmit;
        _nickNameField.Submitted -= Apply;
    }

    static void Build(SceneObject screen, GuiViewNickNameChange view)
    {
        var window = screen.AddWindow("key_nickName_title", 680, out view._buttonClose);
        // Leaves room for the toast that says why a name is refused.
        window.Rectangle.AnchoredPosition += 64 * Vector2.UnitY;
        window.AddText("key_nickName_message").Colored(HouseStyle.Quiet).Wrapping();
        view._nickNameField = window.AddTextField("key_nickName_hint", MaxCharacters);
        view._nickNameField.Label!.Size = 32;
        view._nickNameField.Object.AddIcon("lobby/edit", 32, HouseStyle.Quiet).At(Alignment.MiddleRight, HouseStyle.Wide);
        var answers = window.AddAnswers();
        view._buttonLater = answers.AddButton("key_later", ButtonKind.Quiet);
        view._buttonOk = answers.AddButton("key_ok");
    }

    void ShowName(string name)
    {
        _nickNameField.SetSilently(name);
        // Returns the focus to the field after a name is written, so the player can go on typing,
        // also when a refused name was cleared.
        _nickNameField.Focus();
    }

    void Apply(string name) => ViewModel.ViewOnNickApply.Dispatch(this, new(name));

    void HandleInputSubmit(string text)
    {
        ViewModel.ViewSetNickName.Dispatch(this, new(text));
        LoggerApplication.LogDebug($"HandleInputSubmit: {text}");
    }
}
