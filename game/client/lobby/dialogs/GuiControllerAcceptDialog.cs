/*
 * Lets the opener fill a message and hear its answer. The text setters write to the model that
 * GuiViewAcceptDialog shows, and the button's click comes back as IntentOkClick. SetItem goes
 * through an inner controller made in CustomInit, so it needs an initialised dialog.
 */
namespace Client;

/// <summary>A message with one button. Its opener closes it.</summary>
public class GuiControllerAcceptDialog : GuiControllerShooterBase<GuiModelAcceptDialog>
{
    GuiControllerItemSmall _controllerItemWidget = null!;

    public GameEvent<GameEventArgs> IntentOkClick { get; } = new();

    public void SetHeadText(string title) => ViewModel.HeadLineText.Value = title;

    public void SetMessageText(string message) => ViewModel.MainText.Value = message;

    public void SetButtonText(string buttonText) => ViewModel.ButtonText.Value = buttonText;

    public void SetItem(ModelItem item) => _controllerItemWidget.SetItem(item);

    protected override void CustomInit()
    {
        _controllerItemWidget = CreateInnerController<GuiControllerItemSmall, GuiModelItemWidget>(ViewModel.ItemWidget);
        SubscribeAggregator.Redispatch(ViewModel.ViewButtonClick, IntentOkClick);
    }
}
