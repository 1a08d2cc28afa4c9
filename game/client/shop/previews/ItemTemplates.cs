using Client.Views;
using ItemKeys = Game.Client.GuiControllerItemElem.Keys;
using ListKeys = Game.Client.GuiControllerPreviewItems.Keys;
using MicroKeys = Game.Client.GuiControllerPreviewMicro.Keys;
using SoloKeys = Game.Client.GuiControllerPreviewItemElem.Keys;

namespace Game.Client;

/// <summary>The templates of the preview parts, which show what a shop item or a reward holds.</summary>
static class ItemTemplates
{
    public const string TinyList = "GUI/Shop/ItemsTiny";
    public const string SmallList = "GUI/Shop/ItemsSmall";
    public const string LargeList = "GUI/Shop/ItemsLarge";
    public const string LargeItem = LargeList + ItemSuffix;
    public const string Solo = "GUI/Shop/ItemSolo";
    public const string Micro = "GUI/Shop/ItemMicro";
    public const string Character = "GUI/Shop/ItemCharacter";
    public static readonly Vector2 LargeSize = new(150, 172);

    const string ItemSuffix = "Item";

    public static void Register(Library library)
    {
        RegisterList(library, TinyList, new(96, 100), maxColumns: 2);
        RegisterList(library, SmallList, new(110, 132), maxColumns: 3);
        RegisterList(library, LargeList, LargeSize, maxColumns: 7);
        library.AddElement(Solo, 520, 340, BuildSolo);
        library.AddElement(Solo + ItemSuffix, 480, 240, tile => AddPicture(AddFace(tile), 440, 220).At(Alignment.MiddleCenter));
        library.AddElement(Micro, 320, 340, BuildMicro);
        library.AddElement(Character, 320, 360, part => part.AddPreview(GuiControllerPreviewCharacter.Key, 400).At(Alignment.MiddleCenter));
    }

    static void RegisterList(Library library, string path, Vector2 size, int maxColumns)
    {
        library.AddElement(path + ItemSuffix, size.X, size.Y, tile => BuildItem(tile, size));
        library.AddElement(
            path,
            0,
            0,
            list =>
            {
                var rows = list.BecomeBalancedGrid(ListKeys.LayOut, size, size.X / 14);
                rows.MaxColumns = maxColumns;
                rows.FitsParent = path == LargeList;
                list.Lists(ListKeys.Content, (GuiControllerPreviewItems.ItemView, path + ItemSuffix));
                list.Bind<GuiViewGroupAnimation>(ListKeys.ShowAnimate, animation => animation.AnimationComponentName = ItemKeys.ScaleShow);
            }
        );
    }

    static void BuildItem(SceneObject tile, Vector2 size)
    {
        var hasName = size == LargeSize;
        var face = AddFace(tile).GrowsOn(ItemKeys.ScaleShow).SeenUnless(ItemKeys.IsHidden);
        var foot = hasName ? 44 : 0;
        face.AddIcon("lobby/glow", size.X - 8, Color.White.Fade(0.6f)).At(Alignment.MiddleCenter, 0, foot / 2).SeenIf(ItemKeys.Light);
        AddPicture(face, size.X - 12, size.X * 0.72f).At(Alignment.MiddleCenter, 0, hasName ? foot / 2 + 2 : 10);
        face.AddCaption(hasName ? 30 : 26)
            .Shows(ItemKeys.Value)
            .WithShadow()
            .At(hasName ? Alignment.LowerRight : Alignment.LowerCenter, hasName ? 10 : 0, foot + 4);
        if (!hasName)
            return;
        var plate = face.AddChild("Name").Sized(size.X - 4, foot).At(Alignment.LowerCenter, 0, 2);
        plate.Paint(HouseStyle.Sunken, HouseStyle.SmallCut - 1).CatchesPointer = false;
        plate.AddCaption(18).Shows(ItemKeys.Name).Boxed(size.X - 18, foot - 2).At(Alignment.MiddleCenter).Wraps = true;
    }

    static SceneObject AddFace(SceneObject tile)
    {
        var face = tile.AddLayer();
        face.Paint(Color.White).ColoredBy(ItemKeys.Border).CatchesPointer = false;
        var fill = face.AddLayer();
        fill.Rectangle.Stretch(2, 2, 2, 2);
        fill.Paint(Color.White, HouseStyle.SmallCut - 1).ShadedBy(ItemKeys.Gradient).CatchesPointer = false;
        return face;
    }

    static Image AddPicture(SceneObject face, float width, float height) => face.AddPicture(width, height).Shows(ItemKeys.Image);

    static void BuildSolo(SceneObject part)
    {
        var body = part.AddLayer().GrowsOn(SoloKeys.ShowAnimate);
        body.AddRow(240, alignment: Alignment.MiddleCenter)
            .Sized(520, 240)
            .At(Alignment.UpperCenter)
            .Lists(SoloKeys.Content, (GuiControllerPreviewItems.ItemView, Solo + ItemSuffix));
        body.AddCaption(48).Shows(SoloKeys.Title).At(Alignment.LowerCenter, 0, 36);
        body.AddCaption(28).Shows(SoloKeys.Value).At(Alignment.LowerCenter);
    }

    static void BuildMicro(SceneObject part)
    {
        part.Rectangle.Grows = true;
        var picture = part.AddPicture(250, 250).At(Alignment.UpperCenter, 0, 4).Shows(MicroKeys.Image);
        picture.Object.AddCaption(52).Shows(MicroKeys.CountText).SeenIf(MicroKeys.CountView).WithShadow().At(Alignment.LowerRight, -56, 12);
        var text = part.AddText().Shows(MicroKeys.Text).Filling();
        text.Rectangle.Stretch(HouseStyle.Edge, 0, HouseStyle.Edge, 262);
        text.Alignment = Alignment.MiddleCenter;
        text.Wraps = true;
    }
}
