/*
 * Builds one question window for three screens: the plain question, the GDPR consent and the
 * account binding. Each registration calls the instance method Build with its own answer keys and
 * adds what differs. CustomInit then ties the same fields to the model in all three cases, so
 * Build must fill every field, even for a part that a screen hides.
 */
using App.Network.TCP;
using NotEngineApplication.Network.UDP;

namespace Client;

public class GuiViewConfirmDialog : GuiViewShooterBase<GuiModelConfirmDialog>
{
    Label _headLineText = null!;
    Label _mainText = null!;
    Label _supportText = null!;
    GuiViewItemWidget _guiViewItemWidget = null!;
    Button _closeButton = null!;
    Button _noButton = null!;
    Button _yesButton = null!;

    public static void Register(Library library)
    {
        library.AddScreen<GuiViewConfirmDialog>(GUIMap.ViewConfirmDialog, (screen, view) => view.Build(screen, "key_no", "key_yes"));
        library.AddScreen<GuiViewConfirmDialog>(
            GUIMap.ViewGDPRDialog,
            (screen, view) =>
            {
                // Added before Build, so that the window comes on top of the shade.
                screen.AddShade();
                // Has to run before the lines below, which change buttons that it creates.
                view.Build(screen, "key_gdpr_read", "key_gdpr_accept");
                // The consent cannot be dismissed.
                view._closeButton.Object.Active = false;
                // Takes the key away from the button, so that no key press can give this answer.
                view._noButton.Key = Key.None;
            }
        );
        library.AddScreen<GuiViewConfirmDialog>(
            GUIMap.ViewAccountBinding,
            (screen, view) =>
            {
                screen.AddShape(0, 0, HouseStyle.Shade).Rectangle.Stretch();
                view.Build(screen, "key_later", "key_account_signIn");
            }
        );
    }

    protected override void CustomInit()
    {
        AddInnerView(_guiViewItemWidget, ViewModel.ItemWidget);
        SubscribeAggregator.Follow(ViewModel.HeadLineText, text => _headLineText.Text = text.ToUpperInvariant());
        SubscribeAggregator.Follow(ViewModel.MainText, text => _mainText.Text = text);
        SubscribeAggregator.Follow(ViewModel.SupportText, ShowSupportText);
        SubscribeAggregator.Raise(_yesButton, ViewModel.ViewYesButtonClick);
        SubscribeAggregator.Raise(_noButton, ViewModel.ViewNoButtonClick);
        // Shares the event of the no button, so the controller cannot tell the two apart.
        SubscribeAggregator.Raise(_closeButton, ViewModel.ViewNoButtonClick);
    }

    void Build(SceneObject screen, string no, string yes)
    {
        var window = screen.AddWindow("", 760);
        _headLineText = window.TakeOverLabel();
        // The title label's parent is the window's head, which also takes the item and the cross.
        var head = _headLineText.Transform.Parent!.Object;
        _guiViewItemWidget = GuiViewItemWidget.AddTo<GuiViewItemWidget>(head);
        _closeButton = head.AddIconButton('✕', 52);
        _mainText = window.AddText().Wrapping();
        _supportText = window.AddText(TextStyle.Small).Wrapping();
        var answers = window.AddAnswers();
        _noButton = answers.AddButton(no, ButtonKind.Quiet);
        _yesButton = answers.AddButton(yes);
    }

    void ShowSupportText(string text)
    {
        _supportText.Text = text;
        // The model's text starts empty, so the line stays hidden until an opener sets one.
        _supportText.Object.Active = text.Length > 0;
    }
}
