/*
 * Registers the look of a reward tile and the screen that lists such tiles. BuildTile binds to the
 * keys under which GuiControllerComponentRewardTiles registers its components, so a key has to
 * stay the same on both sides.
 */
using Client.Views;
using Tiles = Game.Client.GuiControllerComponentRewardTiles;

namespace Game.Client;

static class RewardTileTemplates
{
    const string Tile = "GUI/RewardTile/Tile";
    /// <summary>
    /// Also drives the window's width, where three tiles take 390 before gaps and edges.
    /// </summary>
    const float TileSize = 130;

    public static void Register(Library library)
    {
        library.AddElement(Tile, TileSize, TileSize, BuildTile);

        // The battle's dialog and the event's window share this template, and each fills its own list.
        library.AddScreen(
            GUIMap.ViewRewardTileDialog,
            screen =>
                screen
                    .AddWindow("key_shop_tiles", 3 * TileSize + 2 * (HouseStyle.Gap + HouseStyle.Edge))
                    .AddGrid(TileSize, TileSize)
                    .Lists(GuiControllerRewardTileDialog.TilesKey, (Tiles.TileView, Tile))
                    .Lists(GuiControllerEventRewardTile.ContentKey, (Tiles.TileView, Tile))
        );
    }

    static void BuildTile(SceneObject tile)
    {
        tile.Paint(HouseStyle.Raised).Outline = new(HouseStyle.Line, 1.5f);
        tile.BecomeButton().Raises(Tiles.ButtonKey);
        // Gift and check share the centre and read the same flag in opposite ways, so one replaces
        // the other when the tile opens.
        tile.AddIcon("lobby/gift", 72, HouseStyle.Accent).At(Alignment.MiddleCenter).SeenUnless(Tiles.StateKey);
        tile.AddIcon("lobby/check", 72, HouseStyle.Good)
            .At(Alignment.MiddleCenter)
            .SeenIf(Tiles.StateKey)
            .Object.Add<Appearing>()
            .FromScale = 0.5f;
    }
}
