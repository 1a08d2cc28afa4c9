/*
 * Builds the one-button message window and feeds it from its model. Register gives Build to the
 * library; Build creates the parts and stores them in the view's fields, which CustomInit then
 * ties to the model, so Build must run first.
 */
using App.Network.TCP;
using NotEngineApplication.Network.UDP;

namespace Client;

public class GuiViewAcceptDialog : GuiViewShooterBase<GuiModelAcceptDialog>
{
    Label _headLineText = null!;
    Label _mainText = null!;
    Button _okButton = null!;
    GuiViewItemWidget _guiViewItemWidget = null!;

    public static void Register(Library library) => library.AddScreen<GuiViewAcceptDialog>(GUIMap.ViewAcceptDialog, Build);

    protected override void CustomInit()
    {
        AddInnerView(_guiViewItemWidget, ViewModel.ItemWidget);
        SubscribeAggregator.Follow(ViewModel.HeadLineText, text => _headLineText.Text = text.ToUpperInvariant());
        SubscribeAggregator.Follow(ViewModel.MainText, ShowMainText);
        // Listens for changes only, so the caption from Build stays until the opener sets another.
        // The model's text starts empty and must not replace it.
        SubscribeAggregator.ListenEvent(
            ViewModel.ButtonText,
            (_, args) => _okButton.Object.GetBelow<Label>()!.Text = args.Value.ToUpperInvariant()
        );
        SubscribeAggregator.Raise(_okButton, ViewModel.ViewButtonClick);
    }

    static void Build(SceneObject screen, GuiViewAcceptDialog view)
    {
        // It also opens on the error layer, where nothing else darkens the screens behind it.
        screen.AddShape(0, 0, HouseStyle.Shade).Rectangle.Stretch();
        var window = screen.AddWindow("", 640);
        view._headLineText = window.TakeOverLabel();
        // The parent of the title label is the window's head, so the item sits beside the title.
        view._guiViewItemWidget = GuiViewItemWidget.AddTo<GuiViewItemWidget>(view._headLineText.Transform.Parent!.Object);
        view._mainText = window.AddText().Wrapping();
        view._okButton = window.AddButton("key_ok");
    }

    void ShowMainText(string text)
    {
        _mainText.Text = text;
        // Without a text the label is switched off.
        _mainText.Object.Active = text.Length > 0;
    }
}
