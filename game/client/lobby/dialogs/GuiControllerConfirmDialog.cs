/*
 * Passes the opener's texts to the model that GuiViewConfirmDialog shows, and returns the answer
 * as IntentSelectYes or IntentSelectNo. CustomInit makes the inner controller of the item widget,
 * so SetItem must wait for it.
 */
namespace Client;

/// <summary>A question with two answers; its cross counts as no. Its opener closes it.</summary>
public class GuiControllerConfirmDialog : GuiControllerShooterBase<GuiModelConfirmDialog>
{
    GuiControllerItemSmall _controllerItemWidget = null!;

    public GameEvent<GameEventArgs> IntentSelectYes { get; } = new();
    public GameEvent<GameEventArgs> IntentSelectNo { get; } = new();

    public void SetHeadLine(string text) => ViewModel.HeadLineText.Value = text;

    public void SetMainText(string text) => ViewModel.MainText.Value = text;

    /// <summary>
    /// An empty text hides the support line.
    /// </summary>
    public void SetSupportText(string text) => ViewModel.SupportText.Value = text;

    public void SetItem(ModelItem item) => _controllerItemWidget.SetItem(item);

    protected override void CustomInit()
    {
        _controllerItemWidget = CreateInnerController<GuiControllerItemSmall, GuiModelItemWidget>(ViewModel.ItemWidget);
        SubscribeAggregator.Redispatch(ViewModel.ViewYesButtonClick, IntentSelectYes);
        SubscribeAggregator.Redispatch(ViewModel.ViewNoButtonClick, IntentSelectNo);
    }
}
