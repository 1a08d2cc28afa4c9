/*
 * Builds the screens for received items in code: the full-page notification and the plain window
 * with a row of slots. Register adds both screens to the library, together with the slot row
 * element that the plain window refers to by name. The templates hold no logic; they tie elements
 * to keys, through which the controllers fill in texts, switch parts on and off and hear about
 * clicks. A key changed here has to change in its controller as well.
 */
using Client.Views;
using Game.Client;
using Keys = ApplicationSystems.GuiControllerWindowBase.Keys;
using WindowKeys = Game.Client.GuiControllerItemWindow.WindowKeys;

namespace ApplicationSystems;

static class NotificationTemplates
{
    /// <summary>
    /// Names the element both where it is registered and where the plain window lists it.
    /// </summary>
    const string SlotItems = "GUI/Lobby/SlotItems";

    public static void Register(Library library)
    {
        library.AddScreen(GUIMap.ViewNotification, BuildNotification);
        library.AddScreen(
            GUIMap.ViewReceiveItems,
            screen =>
                screen
                    .AddWindow("key_chests_reward", 900)
                    .AddRow(ItemTemplates.LargeSize.Y, alignment: Alignment.MiddleCenter)
                    .Lists(GuiControllerReceiveItemsPreview.Key, (LogicControllerItemsPreview.GridView, SlotItems))
        );
        // The height is the same LargeSize.Y that the window above gives to its row, so the two
        // have to change together.
        library.AddElement(
            SlotItems,
            836,
            ItemTemplates.LargeSize.Y,
            row =>
            {
                row.Add<RowLayout>(layout =>
                {
                    layout.Spacing = HouseStyle.Tight;
                    layout.ChildAlignment = Alignment.MiddleCenter;
                });
                row.Lists(GuiControllerSlotItems.Keys.Grid, (GuiControllerSlotItems.SlotView, ItemTemplates.LargeItem));
                // The animation finds its target by component name, so the slot's item template
                // has to carry a component called ScaleShow.
                row.Bind<GuiViewGroupAnimation>(
                    GuiControllerSlotItems.Keys.ShowAnimate,
                    animation => animation.AnimationComponentName = GuiControllerItemElem.Keys.ScaleShow
                );
            }
        );
    }

    static void BuildNotification(SceneObject screen)
    {
        var page = screen.AddLayer();
        // Starting at scale 1 keeps the page at full size while it appears.
        page.Add<Appearing>().FromScale = 1;
        page.AddPageBackground();
        page.AddPicture(0, 0).Shows(WindowKeys.Background).Rectangle.Stretch();

        var stage = page.AddChild("Stage").At(Alignment.MiddleCenter);
        var light = stage.AddChild("Light").At(Alignment.MiddleCenter);
        light.Add<Group>().Alpha = 0.3f;
        // The glow and the rays are white, which leaves their colour to the shade bound to the
        // Border key.
        light.AddIcon("lobby/glow", 1000, Color.White).At(Alignment.MiddleCenter).ShadedBy(WindowKeys.Border);
        light.AddRays(1300, Color.White).ShadedBy(WindowKeys.Border);

        var content = page.AddRow(360, alignment: Alignment.MiddleCenter).At(Alignment.MiddleCenter);
        content.Bind<GuiViewLayoutGroupAnchor>(Keys.ContentAnchor, anchor => anchor.LayoutGroup = content.Get<RowLayout>()!);
        // Both previews are listed under the same content key, so the single item and the full
        // list take turns in the same place.
        content.Lists(
            WindowKeys.Content,
            (LogicControllerPreviewItemList.ElemName, ItemTemplates.LargeList),
            (LogicControllerPreviewItem.ElemName, ItemTemplates.Solo)
        );
        // Needs the stage and the content row, so it has to come after both.
        GuiViewComponentChestOpening.AddTo(stage, content, Keys.ChestModel, Keys.OpenAnim);
        page.AddCaption(48).Shows(WindowKeys.Title).WithShadow().At(Alignment.UpperCenter, 0, HouseStyle.Gap);
        page.SoundsOn(Keys.Fanfare, "reward");

        // Covers the page while tapping is enabled. It is added after the content and before the
        // buttons, so that the buttons lie in front of it.
        var taps = page.AddLayer().SeenIf(Keys.TapAreaEnable);
        // The image is transparent: it gives the tap button a surface over the whole layer without
        // hiding the items.
        taps.Add<Image>().Color = Color.Clear;
        taps.Add<Button>().Raises(Keys.TapArea).Key = Key.Escape;
        // The hint sits at the bottom centre like the take button, so it gives way whenever that
        // button is enabled.
        taps.AddText("key_shop_tap", TextStyle.Small).At(Alignment.LowerCenter, 0, HouseStyle.Edge).SeenUnless(Keys.ButtonEnable);

        var button = page.AddChild("Take").Sized(320, 72).At(Alignment.LowerCenter, 0, 20).SeenIf(Keys.ButtonEnable);
        button.Paint(HouseStyle.Accent).LowerColor = HouseStyle.AccentLower;
        // The negative insets let this transparent shape reach 12 units past the painted button,
        // without changing how it looks.
        button.AddShape(0, 0, Color.Clear).Rectangle.Stretch(0, -12, 0, -12);
        button.AddCaption(30).Shows(Keys.ButtonText).Colored(HouseStyle.OnAccent).Filling();
        // Escape is bound here and on the tap area. While a box opens, the controller disables
        // this button and enables the tap area, and afterwards it does the reverse.
        button.BecomeButton().Raises(WindowKeys.Select).Key = Key.Escape;
        page.AddIconButton('✕')
            .At(Alignment.UpperRight, HouseStyle.Edge, HouseStyle.Wide)
            .Raises(WindowKeys.Close)
            .SeenIf(Keys.CloseEnable);
        page.AddIconButton('?')
            .At(Alignment.UpperLeft, HouseStyle.Edge, HouseStyle.Wide)
            .Raises(WindowKeys.Info)
            .SeenIf(WindowKeys.InfoShow);
        page.AddBusyLock(WindowKeys.WaitLocker);
    }
}
