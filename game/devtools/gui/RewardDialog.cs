/*
 * Lays out the reward window and the tile that it repeats for each strength. Names such as
 * "pictureShow", "tilesShow" and "isShown" tie the parts to GuiControllerReward, which decides
 * when each appears, so they must be changed in both places.
 */
using Engine;
using EngineCore.GuiSystem;

namespace Game.DevTools;

/// <summary>A window whose parts come in one after another, as its controller asks for them.</summary>
static class RewardDialog
{
    public static readonly ViewDescription View = new("GUI/Developer/Reward");
    const string Tile = "GUI/Developer/RewardTile";

    public static void Register(Library library)
    {
        library.AddScreen(
            View,
            screen =>
            {
                var window = screen.AddWindow("New in your armory", 640);
                var stage = window.AddRow(200, alignment: Alignment.MiddleCenter);
                stage.AddPicture(520, 200).Shows("picture").GrowsOn("pictureShow");
                window.AddText(TextStyle.Title).Shows("name").Alignment = Alignment.MiddleCenter;
                var tiles = window.AddRow(110, alignment: Alignment.MiddleCenter);
                tiles.Lists("tiles", ("tile", Tile));
                // The animation sits on the row that holds the tiles, while each tile has its own
                // "scaleShow".
                tiles.Bind<GuiViewGroupAnimation>("tilesShow", _ => { });
                // The window gets no close name, so only this button raises "close" here, and it
                // stays unseen until the presentation ends.
                window.AddAnswers().AddButton("Great").Raises("close").SeenIf("isShown");
            }
        );

        library.AddElement(
            Tile,
            130,
            110,
            tile =>
            {
                // Hiding and growing apply to this inner face, so the tile keeps its 130 by 110
                // place in the row meanwhile.
                var face = tile.AddChild("Face").Sized(130, 110);
                face.Paint(HouseStyle.Raised);
                face.AddText(TextStyle.Heading).At(Alignment.MiddleCenter, 0, 12).Shows("value");
                face.AddText(TextStyle.Small).At(Alignment.LowerCenter, 0, 14).Shows("title");
                face.GrowsOn("scaleShow").SeenUnless("isHide");
            }
        );
    }
}
