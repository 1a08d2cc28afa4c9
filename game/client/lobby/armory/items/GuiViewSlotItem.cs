/*
 * Draws one tile of an item list, owned or locked. Register gives the library a builder that adds
 * the view to the tile and calls Build, which creates the widgets; CustomInit later binds them to
 * the model. The name and icon sit on the tile itself and belong to both states, while the open
 * and closed sections take turns with IsOpened.
 */
using Client.Views;

namespace Game.GuiSystem.UI;

public class GuiViewSlotItem : GuiViewShooterBase<GuiModelSlotItem>
{
    public static readonly ViewDescription Template = new("GUI/Lobby/GUIViewSlotItem");

    Label _nameText = null!;
    Label _levelText = null!;
    Label _ratingLevelText = null!;
    Label _openRulesText = null!;
    Image _icon = null!;
    Button _button = null!;
    SceneObject _openWidgets = null!;
    SceneObject _closedWidgets = null!;

    public static void Register(Library library) =>
        library.AddTemplate(Template.PathToTemplate, tile => tile.Add<GuiViewSlotItem>().Build(tile));

    protected override void CustomInit()
    {
        SubscribeAggregator.Show(ViewModel.Name, _nameText);
        SubscribeAggregator.Show(ViewModel.Level, _levelText);
        SubscribeAggregator.Show(ViewModel.OpenRules, _openRulesText);
        SubscribeAggregator.Show(ViewModel.RatingLevel, _ratingLevelText);
        SubscribeAggregator.Switch(ViewModel.IsOpened, _openWidgets, _closedWidgets);
        SubscribeAggregator.Follow(ViewModel.Icon, sprite => _icon.Sprite = sprite);
        // Sends the model along with the click, so that one handler can serve all tiles and read
        // the id from it.
        SubscribeAggregator.ListenEvent(_button, () => ViewModel.ViewOnSelect.Dispatch(this, new(ViewModel)));
    }

    void Build(SceneObject tile)
    {
        var face = tile.Paint(HouseStyle.Raised);
        face.LowerColor = HouseStyle.Window;
        face.Outline = new(HouseStyle.Line, 1.5f);
        _button = tile.BecomeButton();
        _icon = tile.AddPicture(0, 0);
        // Keeps 48 free at the bottom for the name, which starts at 10 and has size 26, so it ends
        // near 36.
        _icon.Rectangle.Stretch(HouseStyle.Gap, 48, HouseStyle.Gap, HouseStyle.Tight);

        _closedWidgets = tile.AddCover(HouseStyle.Sunken).Object;
        _closedWidgets.AddIcon("lobby/lock", 30).At(Alignment.UpperLeft, 12, 12);
        // Starts at 48, clear of the lock, which covers 12 to 42.
        _openRulesText = _closedWidgets.AddText(TextStyle.Small).At(Alignment.UpperLeft, 48, 14);

        _openWidgets = tile.AddSection("Open");
        _levelText = _openWidgets.AddPlate(36, HouseStyle.Sunken, 12).At(Alignment.UpperLeft, 10, 10).AddText(TextStyle.Heading);
        _levelText.Size = 24;
        _ratingLevelText = _openWidgets.AddText(TextStyle.Small).At(Alignment.UpperRight, HouseStyle.Gap, 14);

        _nameText = tile.AddText(TextStyle.Heading).At(Alignment.LowerLeft, HouseStyle.Gap, 10);
        _nameText.Size = 26;
    }
}
