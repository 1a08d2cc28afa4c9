using Client.Views;
using CompactKeys = Game.Client.GuiControllerShopPurchasePreview.Keys;
using InfoKeys = Game.Client.GuiControllerBoxInfo.Keys;
using Keys = Game.Client.GuiControllerShopItemPreview.Keys;
using WindowKeys = Game.Client.GuiControllerItemWindow.WindowKeys;

namespace Game.Client;

static class PreviewWindowTemplates
{
    const float Width = 900;
    const float Height = 600;
    const float Border = 3;
    const float ButtonSize = 52;

    public static void Register(Library library)
    {
        library.AddScreen(GUIMap.ViewShopPreview, BuildPreview);
        library.AddScreen(GUIMap.ViewBoxInfo, BuildBoxInfo);
        library.AddScreen(GuiControllerShopPurchasePreview.View, BuildCompact);
    }

    static void BuildPreview(SceneObject screen)
    {
        var window = screen.AddChild("Window").Sized(Width, Height).At(Alignment.MiddleCenter);
        window.Add<Appearing>();
        window.Paint(Color.White, HouseStyle.Cut).ShadedBy(WindowKeys.Border);
        var body = window.AddLayer();
        body.Rectangle.Stretch(Border, Border, Border, Border);
        body.Paint(HouseStyle.Window.Fade(0.72f), HouseStyle.Cut - 1).LowerColor = HouseStyle.Window.Fade(0.94f);
        body.Add<Mask>();
        var background = body.AddPicture(760, 760).At(Alignment.MiddleCenter, 0, 40).Shows(WindowKeys.Background);
        background.Color = Color.White.Fade(0.16f);
        background.Object.Add<Rotator>(rotator => rotator.EulerAngles = new(0, 0, -6));

        var head = window.AddRow(ButtonSize).Sized(Width - 2 * HouseStyle.Edge, ButtonSize).At(Alignment.UpperCenter, 0, HouseStyle.Wide);
        head.AddText(TextStyle.Title).Shows(WindowKeys.Title).Growing();
        head.AddCountdown(Keys.TimeLeft).SeenIf(Keys.TimeShow);
        head.AddIconButton('✕', ButtonSize).Raises(WindowKeys.Close);

        window
            .AddRow(alignment: Alignment.MiddleCenter)
            .Sized(Width - 2 * HouseStyle.Edge, 370)
            .At(Alignment.UpperCenter, 0, 96)
            .Lists(
                WindowKeys.Content,
                (LogicControllerPreviewCharacter.ElemName, ItemTemplates.Character),
                (LogicControllerPreviewMicro.ElemName, ItemTemplates.Micro),
                (LogicControllerPreviewItemList.ElemName, ItemTemplates.LargeList)
            );

        var foot = window
            .AddRow(alignment: Alignment.MiddleCenter)
            .Sized(Width - 2 * HouseStyle.Edge, HouseStyle.Control)
            .At(Alignment.LowerCenter, 0, HouseStyle.Edge);
        foot.Bind<GuiViewLayoutGroupAnchor>(Keys.PriceAnchor, anchor => anchor.LayoutGroup = foot.Get<RowLayout>()!);
        var buy = AddBuyButton(foot, Keys.PriceText, Keys.PriceIcon).Raises(WindowKeys.Select).Object;
        buy.AddOldPrice(Keys.OldPrice, Keys.OldPriceText, 28).Colored(HouseStyle.OnAccent.Fade(0.65f)).Rectangle.SetFirst();
        buy.AddProfitTag(Keys.ProfitText, 26).At(Alignment.UpperRight, -36, -22).SeenIf(Keys.Profit).Rectangle.IgnoresLayout = true;
        var info = window.AddButton("key_shop_chances", ButtonKind.Plain, 220).At(Alignment.LowerLeft, HouseStyle.Edge, HouseStyle.Edge);
        info.Raises(WindowKeys.Info).SeenIf(WindowKeys.InfoShow).Object.GetBelow<Label>()!.Size = 22;
        screen.AddBusyLock(WindowKeys.WaitLocker);
    }

    static void BuildBoxInfo(SceneObject screen)
    {
        var window = screen.AddWindow("key_shop_chances", 950, InfoKeys.Button);
        var body = window.AddRow(420);
        var box = body.AddChild("Box").Sized(210, 290);
        box.AddRays(260, HouseStyle.Accent.Fade(0.3f));
        box.AddPicture(200, 200).At(Alignment.MiddleCenter).Shows(InfoKeys.Icon);
        box.AddCaption(30).Shows(InfoKeys.Title).Boxed(180, 40).At(Alignment.LowerCenter);
        var description = body.AddText().Shows(InfoKeys.Description).Boxed(660, 420);
        description.Size = 23;
        description.Wraps = true;
        description.LineSpacing = 1.15f;
    }

    static void BuildCompact(SceneObject screen)
    {
        var window = screen.AddWindow("key_shop_buy", 520, CompactKeys.Close);
        window.AddRow(180, alignment: Alignment.MiddleCenter).AddPicture(360, 180).Shows(CompactKeys.Icon);
        window.AddCaption(32).Shows(CompactKeys.Title).Wrapping();
        var answers = window.AddRow(alignment: Alignment.MiddleCenter);
        answers.AddIconButton('?').Raises(CompactKeys.Info).SeenIf(CompactKeys.InfoActive);
        AddBuyButton(answers, CompactKeys.PriceText, CompactKeys.PriceIcon).Raises(CompactKeys.Select);
        screen.AddBusyLock(CompactKeys.Lock);
    }

    static Button AddBuyButton(SceneObject row, string textKey, string iconKey)
    {
        var face = row.AddPriceFace(320, HouseStyle.Control, textKey, iconKey);
        face.Name = "Buy";
        face.Get<Image>()!.LowerColor = HouseStyle.AccentLower;
        face.GetBelow<Label>()!.Color = HouseStyle.OnAccent;
        return face.BecomeButton();
    }
}
