/*
 * Builds the error window and keeps its texts and button in step with the view model. Build stores
 * the controls in the view's fields, which the subscriptions in CustomInit need. A click on the
 * button goes back to the model as ViewActionClick, and the view itself closes nothing.
 */
namespace Client;

public class GuiViewErrorDialog : GuiViewShooterBase<GuiModelErrorDialog>
{
    Label _textTitle = null!;
    Label _textDescription = null!;
    Label _textStatus = null!;
    Button _buttonAction = null!;
    Label _buttonActionText = null!;

    public static void Register(Library library) => library.AddScreen<GuiViewErrorDialog>(GUIMap.ViewErrorDialog, Build);

    protected override void CustomInit()
    {
        base.CustomInit();
        SubscribeAggregator.Follow(ViewModel.TitleText, text => _textTitle.Text = text.ToUpperInvariant());
        SubscribeAggregator.Follow(ViewModel.DescriptionText, text => _textDescription.Text = text);
        SubscribeAggregator.Follow(ViewModel.StatusText, ShowStatus);
        SubscribeAggregator.Follow(ViewModel.ActionText, text => _buttonActionText.Text = text.ToUpperInvariant());
        SubscribeAggregator.Follow(ViewModel.EnabledActionButton, isEnabled => _buttonAction.Object.Active = isEnabled);
        SubscribeAggregator.ListenEvent(_buttonAction, () => ViewModel.ViewActionClick.Dispatch(this, GameEventArgs.Empty));
    }

    static void Build(SceneObject screen, GuiViewErrorDialog view)
    {
        screen.AddShade();
        var window = screen.AddWindow("", 720);
        // The window is created with an empty title, and its label is kept so that the text can
        // follow the model.
        view._textTitle = window.TakeOverLabel();
        view._textDescription = window.AddText().Wrapping();
        view._textStatus = window.AddText(TextStyle.Small).Wrapping();
        // The status can contain text from exceptions and from the master, in which tags must not take effect.
        view._textStatus.Markup = Markup.None;
        view._buttonAction = window.AddButton("");
        // Escape triggers the action, as it is the window's only button.
        view._buttonAction.Key = Key.Escape;
        view._buttonActionText = view._buttonAction.Object.TakeOverLabel();
    }

    void ShowStatus(string status)
    {
        _textStatus.Text = status;
        // An empty status hides the label instead of leaving a blank line.
        _textStatus.Object.Active = status.Length > 0;
    }
}
