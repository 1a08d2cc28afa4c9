/*
 * Registers and builds the tile that shows one armory item. Register hands Build to the library
 * under Path, and Build lays out the tile once and binds its parts to the keys of
 * GuiControllerArmoryItem, which then decide what is shown. The two Add helpers make the parts
 * that share a look.
 */
using Keys = EngineCore.GuiSystem.GuiControllerArmoryItem.Keys;

namespace EngineCore.GuiSystem;

/// <summary>The tile of an item. The list that holds it sets its size.</summary>
static class ItemTileTemplate
{
    public const string Path = "GUI/Armory/ItemTile";

    public static void Register(Library library) => library.AddElement(Path, 0, 0, Build);

    static void Build(SceneObject tile)
    {
        tile.Paint(HouseStyle.Raised);
        tile.BecomeButton().Raises(Keys.Button);
        tile.AddCover(Color.White).ShadedBy(Keys.Gradient);
        var border = tile.AddShape(0, 0, Color.White).ColoredBy(Keys.Border);
        border.Rectangle.Stretch(HouseStyle.Round, 0, HouseStyle.Round);
        // Turns the stretched shape into a strip along the tile's upper edge, hanging down from
        // its pivot. These lines must follow Stretch, because they replace part of what it sets.
        border.Rectangle.AnchorMin = Vector2.UnitY;
        border.Rectangle.Pivot = new(0.5f, 1);
        // The strip stops short of the corners by Round at each end: with a Round of 10, a tile
        // 200 wide gets a strip 180 wide and 3 high.
        border.Rectangle.SizeDelta = new(-2 * HouseStyle.Round, 3);
        tile.AddPicture(0, 0).Shows(Keys.Icon).Rectangle.Stretch(6, 8, 6, 8);

        var locked = tile.AddCover(HouseStyle.Sunken.Fade(0.45f)).SeenUnless(Keys.IsAvailable);
        locked.Object.AddIcon("lobby/lock", 26).At(Alignment.UpperLeft, 8, 10);

        // Only what can be upgraded has stars, and only that needs a level.
        var level = tile.AddSection("Level");
        // The level shares the upper left corner with the lock, and IsAvailable decides which of
        // the two is seen.
        level.AddLevel(Keys.Level, 19).At(Alignment.UpperLeft, 9, 6).SeenIf(Keys.IsAvailable);
        // Switches the section and not the label, whose own visibility already hangs on
        // IsAvailable. The level therefore needs both conditions.
        tile.Bind<GuiViewComponentObjectsEnable>(Keys.Stars, shown => shown.TargetObjects = [level]);
        tile.AddStars(Keys.Stars, 17).At(Alignment.LowerLeft, 8, 7);
        AddNumber(tile, Keys.Count).At(Alignment.LowerRight, 12, 3);

        AddMark(tile, "lobby/check", HouseStyle.Ink).At(Alignment.UpperRight, 6, 9).SeenIf(Keys.IsUsed);
        // The check covers 9 to 37 from the top, so 43 leaves a gap of 6 and both marks can show
        // together.
        AddMark(tile, "lobby/upgrade", HouseStyle.Good).At(Alignment.UpperRight, 6, 43).SeenIf(Keys.CanUpgrade);
        tile.AddChosen().SeenIf(Keys.IsSelected).Outline = new(HouseStyle.Accent, 4);
    }

    static Label AddNumber(SceneObject under, string key)
    {
        var number = under.AddText(TextStyle.Heading).Shows(key);
        number.Size = 24;
        number.Outline = new(HouseStyle.Shade, 2);
        return number;
    }

    static Image AddMark(SceneObject tile, string picture, Color color)
    {
        var disc = tile.AddShape(28, 28, color);
        // Half of 28, which makes the square a circle.
        disc.Corners = new(14);
        disc.Object.AddIcon(picture, 20, HouseStyle.Window).At(Alignment.MiddleCenter);
        return disc;
    }
}
