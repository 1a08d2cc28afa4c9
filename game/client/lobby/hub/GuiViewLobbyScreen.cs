/*
 * Builds the hub's widgets in code and binds them to the parts of the screen's model. Build
 * creates the top panel, rating, player id, shop button, battle button and offer; CustomInit then
 * follows the two texts and starts each inner view with its own model. The shop and battle buttons
 * have no fields for their pieces: they are tied to their controllers by the string keys that
 * those controllers declare.
 */
using Game.Client;
using Game.Sound;

namespace Client;

/// <summary>
/// The hub keeps to the edges: the top strip, the shop at the upper left, the offer and the battle button on the right. The character
/// screen has the middle and the lower left.
/// </summary>
public class GuiViewLobbyScreen : GuiViewShooterBase<GuiModelLobbyScreen>
{
    const float BattleWidth = 340;
    const float OfferWidth = 360;
    const float BattleHeight = 112;

    Label _labelPlayerID = null!;
    Label _labelRating = null!;
    GuiViewTopPanel _guiViewTopPanel = null!;
    GuiViewPurchaseOffer _offer = null!;
    GuiViewElem _shopButton = null!;
    GuiViewElem _screenMain = null!;

    public static void Register(Library library) => library.AddScreen<GuiViewLobbyScreen>(GUIMap.ViewLobbyScreen, Build);

    protected override void CustomInit()
    {
        SubscribeAggregator.Follow(ViewModel.Rating, rating => _labelRating.Text = rating);
        SubscribeAggregator.Follow(ViewModel.PlayerID, id => _labelPlayerID.Text = $"ID: {id}");
        // These parts already stand in the screen, so they are only given their models here, not
        // created.
        AddInnerView(_offer, ViewModel.CurrentOffer);
        AddInnerView(_shopButton, ViewModel.ShopWidget);
        AddInnerView(_screenMain, ViewModel.ScreenMain);
        AddInnerView(_guiViewTopPanel, ViewModel.ModelTopPanel);
    }

    static void Build(SceneObject screen, GuiViewLobbyScreen view)
    {
        screen.AddBackdrop();
        view._guiViewTopPanel = GuiViewTopPanel.AddTo(screen);
        // The rating sits in the top panel's left row, after the nickname, and thus counts towards
        // the width that the panel measures when it fits the name.
        var rating = GuiViewTopPanel.MakePlate(view._guiViewTopPanel.LeftRow.AddChild("Rating")).Object;
        rating.AddIcon("lobby/rating", 36, HouseStyle.Accent);
        view._labelRating = rating.AddText(TextStyle.Heading);
        view._labelRating.Size = 28;
        view._labelPlayerID = screen.AddText(TextStyle.Small).At(Alignment.LowerRight, HouseStyle.Edge, 4);
        view._labelPlayerID.Size = 17;
        view._shopButton = AddShopButton(screen);
        view._screenMain = AddBattleButton(screen);

        // Placed below the top panel, whose Height is 60 + 2 * 20 = 100, with the house edge as a
        // gap.
        view._offer = GuiViewPurchaseOffer
            .AddTo(screen, OfferWidth)
            .At(Alignment.UpperRight, HouseStyle.Edge, GuiViewTopPanel.Height + HouseStyle.Edge);
    }

    static GuiViewElem AddShopButton(SceneObject screen)
    {
        var part = screen.AddPart("Shop");
        var button = part
            .Object.AddButton("key_lobby_shop", ButtonKind.Plain, 250)
            .At(Alignment.UpperLeft, HouseStyle.Edge, GuiViewTopPanel.Height + HouseStyle.Tight);
        // Ties the click to the key on which the controller listens. With a different key the shop
        // intent would not be raised.
        button.Raises(GuiControllerLobbyShopWidget.Keys.Button);
        // Keeps 76 free on the left for the icon, which is 48 wide, and its margins.
        button.Object.GetBelow<Label>()!.Rectangle.Stretch(76, 0, HouseStyle.Gap);
        button.Object.AddIcon("lobby/shop", 48).At(Alignment.MiddleLeft, HouseStyle.Wide);
        // The negative offsets push the badge out over the button's corner; positive ones would
        // move it inward.
        var badge = button.Object.AddShape(36, 36, HouseStyle.Bad).At(Alignment.UpperRight, -10, -10);
        // Half of the side of 36, which turns the square into a circle.
        badge.Corners = new Corners(18);
        // Lets a click on the badge reach the shop button beneath it.
        badge.CatchesPointer = false;
        badge.SeenIf(GuiControllerLobbyShopWidget.Keys.HasBadge);
        var count = badge.Object.AddText(TextStyle.Heading).At(Alignment.MiddleCenter).Shows(GuiControllerLobbyShopWidget.Keys.BadgeText);
        count.Size = 22;
        return part;
    }

    static GuiViewElem AddBattleButton(SceneObject screen)
    {
        var part = screen.AddPart("Main");
        var button = part
            .Object.AddButton("key_lobby_battle")
            .Sized(BattleWidth, BattleHeight)
            .At(Alignment.LowerRight, HouseStyle.Edge, HouseStyle.Edge);
        button.Raises(GuiControllerLobbyButtons.Keys.Battle);
        // Relies on AddButton having attached the sound component; without one this line would
        // throw.
        button.Object.Get<SimplePlaySoundButton>()!.SoundName = "start";
        // Gives the tutorial its place to point at, under the key that the controller registers.
        GuiViewComponentContextSelections.Offer(button, GuiControllerLobbyButtons.Keys.BattleSelection);
        var face = button.Object.Get<Image>()!;
        face.Corners = HouseStyle.Corners(HouseStyle.Cut);
        face.Shadow = new Shadow(HouseStyle.AccentLower.Fade(0.4f), Vector2.Zero, 28);
        var title = button.Object.GetBelow<Label>()!;
        title.Size = 54;
        // As on the shop button, the title leaves room on the left, here 92 for an icon of 52.
        title.Rectangle.Stretch(92, 0, HouseStyle.Edge);
        button.Object.AddIcon("lobby/play", 52, HouseStyle.OnAccent).At(Alignment.MiddleLeft, HouseStyle.Edge);
        return part;
    }
}
