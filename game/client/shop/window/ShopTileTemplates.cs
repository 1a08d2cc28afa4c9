/*
 * Registers the tile templates of the shop and builds them with one method that adapts to the
 * size. Build makes a face, which is the button and carries title, picture and price, and then
 * lays the covers for sold and locked items and the badge over it. AddStage fills the middle with
 * one picture or with a row of the item's content. What a tile shows is bound to the keys of
 * GuiControllerShopElem.
 */
using Client.Views;
using Keys = Game.Client.GuiControllerShopElem.Keys;

namespace Game.Client;

/// <summary>The tile of a shop item: tall in a list, small in a grid and wide in a group of no type.</summary>
static class ShopTileTemplates
{
    public const float Height = 440;
    public const float Spacing = 14;
    /// <summary>
    /// Two small tiles and the spacing between them are as high as one tall tile: (440 - 14) / 2 =
    /// 213, and 213 + 14 + 213 = 440.
    /// </summary>
    public static readonly Vector2 SmallSize = new(250, (Height - Spacing) / 2);

    public static string PathFor(TypeGroup group) => $"GUI/Shop/Item{group}";

    /// <summary>
    /// GuiViewShopNew asks PathFor for each value of TypeGroup, so a new type needs a template here
    /// too.
    /// </summary>
    public static void Register(Library library)
    {
        Register(library, TypeGroup.ListGroup, new(250, Height), picture: 200);
        Register(library, TypeGroup.GridGroup, SmallSize, picture: 116);
        Register(library, TypeGroup.None, new(390, Height), picture: 240);
    }

    static void Register(Library library, TypeGroup group, Vector2 size, float picture) =>
        library.AddElement(PathFor(group), size.X, size.Y, tile => Build(tile, size, picture));

    static void Build(SceneObject tile, Vector2 size, float picture)
    {
        // Only the grid's height of 213 is below 440; the other two sizes take the roomier
        // measures.
        var isSmall = size.Y < Height;
        var margin = isSmall ? 8 : 14;
        var face = tile.AddLayer();
        var back = face.Paint(Color.White, isSmall ? HouseStyle.SmallCut + 4 : HouseStyle.Cut - 6).ColoredBy(Keys.BackColor);
        back.LowerColor = HouseStyle.Window;
        back.Outline = new(HouseStyle.Line, 1.5f);
        face.BecomeButton().Raises(Keys.Button);
        GuiViewComponentContextSelections.Offer(face, Keys.ContextSelection);

        var stripe = face.AddShape(size.X, 4, Color.White).At(Alignment.UpperCenter).ColoredBy(Keys.BackGlowColor);
        stripe.Corners = new(2);
        AddStage(face.AddChild("Stage").Sized(size.X, picture).At(Alignment.MiddleCenter, 0, isSmall ? 5 : 8), picture, isSmall);
        var title = face.AddCaption(isSmall ? 22 : 27).Shows(Keys.Title).ColoredBy(Keys.TitleColor).Boxed(size.X - 36, isSmall ? 34 : 70);
        title.At(Alignment.UpperCenter, 0, isSmall ? 8 : 12).Wraps = !isSmall;

        var price = face.AddPriceFace(size.X - 2 * margin, isSmall ? 44 : 64, Keys.PriceText, Keys.PriceIcon)
            .At(Alignment.LowerCenter, 0, margin);
        price.AddOldPrice(Keys.OldPrice, Keys.OldPriceText, isSmall ? 20 : 24).Rectangle.SetFirst();
        price.Get<Image>()!.ColoredBy(Keys.PriceButton);
        price.AddCountdown(Keys.PriceTimeText).SeenIf(Keys.PriceTimer);
        var shine = price.AddShape(size.X - 2 * margin - 4, 2, Color.White).At(Alignment.UpperCenter).ColoredBy(Keys.PriceButtonBack);
        shine.Rectangle.IgnoresLayout = true;
        // The offset puts the countdown just above the price, whose top is at 8 + 44 = 52 in a
        // small tile and at 14 + 64 = 78 in the others, against 56 and 88 here.
        face.AddCountdown(Keys.TimeLeft).At(Alignment.LowerLeft, margin, isSmall ? 56 : 88).SeenIf(Keys.IsTimeLimit);

        // These covers are not children of the button, so they take its clicks.
        var sold = tile.AddLayer().SeenIf(Keys.NotAvailable);
        sold.Paint(HouseStyle.Window.Fade(0.8f)).Corners = back.Corners;
        sold.AddIcon("lobby/check", picture / 2, HouseStyle.Good).At(Alignment.MiddleCenter, 0, 8);
        // Takes the size and place of the price, so that the label lies exactly over it.
        var soldLabel = sold.AddChild("Sold")
            .Sized(price.Rectangle.SizeDelta.X, price.Rectangle.SizeDelta.Y)
            .At(Alignment.LowerCenter, 0, margin);
        soldLabel.Paint(HouseStyle.Raised);
        soldLabel.AddCaption(26).Says("key_shop_sold").Colored(HouseStyle.Quiet).Filling();
        tile.AddBusyLock(Keys.HoverLocker);
        tile.AddBadge(Keys.Notification);
    }

    static void AddStage(SceneObject stage, float picture, bool isSmall)
    {
        // The light is 1.6 times the picture but no wider than the tile: 185.6 in a small tile,
        // 384 in the wide one, and 250 instead of 320 in the tall one.
        var light = MathF.Min(stage.Rectangle.SizeDelta.X, picture * 1.6f);
        stage.AddIcon("lobby/glow", light).At(Alignment.MiddleCenter).ColoredBy(Keys.BackGlowColor);
        stage.AddRays(light, Color.White.Fade(0.16f), degreesPerSecond: 0);
        var single = stage.AddLayer().SeenIf(Keys.SimplePreview);
        // The four pictures share one centre, one for each IconType. Normal icons and skins are
        // square, while weapons and offers take nearly the full width.
        foreach (var key in (string[])[Keys.Icon, Keys.IconSkin])
            single.AddPicture(picture, picture).At(Alignment.MiddleCenter).Shows(key);
        foreach (var key in (string[])[Keys.IconWeapon, Keys.IconOffer])
            single.AddPicture(stage.Rectangle.SizeDelta.X - HouseStyle.Gap, picture * 1.1f).At(Alignment.MiddleCenter).Shows(key);
        var count = single.AddCaption(isSmall ? 28 : 40).Shows(Keys.CountText).SeenIf(Keys.CountView).WithShadow();
        count.At(isSmall ? Alignment.LowerRight : Alignment.LowerCenter, isSmall ? 12 : 0, isSmall ? 4 : -38);

        // Has the opposite condition to the single picture, so one of the two is seen at a time.
        var grid = stage.AddRow(alignment: Alignment.MiddleCenter).SeenUnless(Keys.SimplePreview);
        grid.Rectangle.Stretch();
        grid.Lists(Keys.Content, (LogicControllerPreviewItemList.ElemName, isSmall ? ItemTemplates.TinyList : ItemTemplates.SmallList));
    }
}
