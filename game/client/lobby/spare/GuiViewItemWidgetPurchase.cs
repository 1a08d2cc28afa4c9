/*
 * Extends the item widget with a 44 by 44 picture that is also the purchase button: AddPieces must
 * create it before CustomInit ties its clicks and its sprite to the view model.
 */
using App.Network.TCP;
using NotEngineApplication.Network.UDP;

namespace Client;

/// <summary>An item widget with a button to get more of the item.</summary>
public class GuiViewItemWidgetPurchase : GuiViewItemWidget
{
    Button _buttonPurchase = null!;
    Image _imagePurchaseIcon = null!;

    protected override void AddPieces()
    {
        _imagePurchaseIcon = Object.AddPicture(44, 44);
        _imagePurchaseIcon.CatchesPointer = true;
        _buttonPurchase = _imagePurchaseIcon.Object.BecomeButton();
    }

    protected override void CustomInit()
    {
        base.CustomInit();
        SubscribeAggregator.Raise(_buttonPurchase, ViewModel.ViewOnPurchaseClick);
        SubscribeAggregator.Follow(ViewModel.PurchaseSprite, sprite => _imagePurchaseIcon.Sprite = sprite);
    }
}
