/*
 * Holds both sides of a question window: Build lays out the parts and binds them by key, and
 * CustomInit registers the components behind the same keys. The opener sets the texts through the
 * properties, which work only after CustomInit has created those components. The answer comes back
 * as OnClickSuccess or OnClickCancel.
 */
namespace Client;

/// <summary>A question whose two answers are yes and no until the opener names them. Its opener closes it.</summary>
public class GuiControllerCommonConfirmDialog : GuiControllerElem
{
    GuiControllerComponentText _buttonSuccessText = null!;
    GuiControllerComponentText _buttonCancelText = null!;
    GuiControllerComponentText _titleText = null!;
    GuiControllerComponentText _messageText = null!;
    /// <summary>
    /// Decides whether the message label is seen.
    /// </summary>
    GuiControllerComponentBool _hasMessage = null!;

    /// <summary>
    /// Build and CustomInit meet only through these names, so a part and its component must use the
    /// same one.
    /// </summary>
    static class Keys
    {
        public const string SuccessText = "nameSuccess";
        public const string CancelText = "nameCancel";
        public const string Title = "title";
        public const string Message = "message";
        public const string HasMessage = "hasMessage";
        public const string Success = "buttonSuccess";
        public const string Cancel = "buttonCancel";
    }

    public GameEvent<GameEventArgs> OnClickSuccess { get; } = new();
    public GameEvent<GameEventArgs> OnClickCancel { get; } = new();

    public string? TextSuccessButton
    {
        get => _buttonSuccessText.Text;
        set => _buttonSuccessText.Text = value;
    }

    public string? TextCancelButton
    {
        get => _buttonCancelText.Text;
        set => _buttonCancelText.Text = value;
    }

    public string? TextTitle
    {
        get => _titleText.Text;
        set => _titleText.Text = value;
    }

    public string? TextMessage
    {
        get => _messageText.Text;
        set
        {
            _messageText.Text = value;
            // The label's visibility hangs on this flag, so it must change with the text: "Sure?"
            // shows the label, null or "" hides it.
            _hasMessage.Value = !string.IsNullOrEmpty(value);
        }
    }

    public static void Register(Library library) => library.AddScreen(GUIMap.ViewCommonConfirmDialog, Build);

    protected override void CustomInit()
    {
        var texts = Container.Resolve<ManagerLocalization>();
        // The translation is looked up here once, so the component holds the finished word and not
        // the key.
        _buttonSuccessText = ComponentContainer.AddText(Keys.SuccessText, texts.GetTranslate("key_yes"));
        _buttonCancelText = ComponentContainer.AddText(Keys.CancelText, texts.GetTranslate("key_no"));
        _titleText = ComponentContainer.AddText(Keys.Title);
        _messageText = ComponentContainer.AddText(Keys.Message);
        _hasMessage = ComponentContainer.AddFlag(Keys.HasMessage);
        ComponentContainer.AddClick(Keys.Success, () => OnClickSuccess.Dispatch(this, GameEventArgs.Empty));
        ComponentContainer.AddClick(Keys.Cancel, () => OnClickCancel.Dispatch(this, GameEventArgs.Empty));
    }

    static void Build(SceneObject screen)
    {
        var window = screen.AddWindow("", 680);
        // The window is made with an empty caption because its label is taken over here and filled
        // from the Title key.
        window.TakeOverLabel().ShowsInCapitals(Keys.Title);
        window.AddText().Wrapping().Shows(Keys.Message).SeenIf(Keys.HasMessage);
        var answers = window.AddAnswers();
        // The button's own label is taken over in the same way, so the caption can change after
        // the window is built. Capitals are a matter of display; the property keeps the text as it
        // was set.
        answers.AddButton("", ButtonKind.Quiet).Raises(Keys.Cancel).Object.TakeOverLabel().ShowsInCapitals(Keys.CancelText);
        answers.AddButton("").Raises(Keys.Success).Object.TakeOverLabel().ShowsInCapitals(Keys.SuccessText);
    }
}
