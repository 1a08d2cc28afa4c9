/*
 * Builds the offer widget in code and connects it to its model. AddTo creates the card, the item
 * carousel and the captions, and keeps the two inner views in fields. CustomInit later gives each
 * of them its part of the same model, so AddTo has to come first.
 */
using Client.Views;
using Keys = Game.Client.GuiControllerPurchaseOffer.Keys;

namespace Game.Client;

public class GuiViewPurchaseOffer : GuiViewShooterBase<GuiModelPurchaseOffer>
{
    const float Height = 150;

    GuiViewPurchaseOfferInventory _itemsContainer = null!;
    GuiViewElem _componentedView = null!;

    /// <summary>Embeds the widget in a screen's template. That screen's view places it and initialises it with <c>AddInnerView</c>.</summary>
    public static GuiViewPurchaseOffer AddTo(SceneObject screen, float width)
    {
        const float Carousel = GuiViewPurchaseOfferInventory.ItemSize;
        var view = screen.AddChild("Offer").Sized(width, Height).Add<GuiViewPurchaseOffer>();
        view._componentedView = view.Object.AddPart("Widget");
        // The flag shows or hides this layer, which holds everything visible, and not the view
        // that binds the components.
        var card = view._componentedView.Object.AddLayer().SeenIf(Keys.Enabled);
        var face = card.Paint(Color.Hex("#5A2FA8"), HouseStyle.Cut - 6);
        face.LowerColor = Color.Hex("#1E1547");
        face.Outline = new(Color.Hex("#B277FF"), 2);
        // The whole card is the button; its key leads to OnClickPurchase in the controller.
        card.BecomeButton().Raises(Keys.Button);

        // The mask clips the row to a window one item wide, so the neighbouring tiles stay hidden
        // until they slide in.
        var window = card.AddChild("Items").Sized(Carousel, Height - 6).At(Alignment.MiddleLeft, 3);
        window.Add<Mask>();
        window.AddRays(Carousel, Color.White.Fade(0.5f));
        view._itemsContainer = GuiViewPurchaseOfferInventory.AddTo(window);
        // The text starts at Carousel + 4. For a width of 400 it is 224 wide and runs from 164 to
        // 388, which leaves 12 at the right.
        var name = card.AddCaption(26).Shows(Keys.Name).Boxed(width - Carousel - 16, 72).At(Alignment.UpperLeft, Carousel + 4, 20);
        name.Alignment = Alignment.MiddleLeft;
        name.Wraps = true;
        card.AddCountdown(Keys.TimeLeft).At(Alignment.LowerLeft, Carousel + 4, HouseStyle.Gap);
        card.AddProfitTag(Keys.Profit, 22).At(Alignment.UpperRight, -8, -16);
        return view;
    }

    protected override void CustomInit()
    {
        AddInnerView(_itemsContainer, ViewModel.Items);
        AddInnerView(_componentedView, ViewModel.ComponentContainer);
    }
}
