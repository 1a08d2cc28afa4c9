/*
 * Builds the toast's plate near the lower edge and binds its text and flash to the keys that
 * GuiControllerToast registers.
 */
namespace EngineCore.GuiSystem;

static class ToastTemplate
{
    public static void Register(Library library) => library.AddScreen(GUIMap.ViewToastHandler, Build);

    static void Build(SceneObject screen)
    {
        var toast = screen.AddPlate(56, HouseStyle.Window, HouseStyle.Wide).At(Alignment.LowerCenter, 0, 168);
        toast.Get<Image>()!.Outline = new Outline(HouseStyle.Line, 1.5f);
        var text = toast.AddText().Shows(GuiControllerToast.Keys.Text);
        // Together with the maximum width, this makes a long message smaller.
        text.Shrinks = true;
        text.MaxWidth = 860;
        toast.Bind<GuiViewComponentFlash>(GuiControllerToast.Keys.Animation, flash => flash.Group = toast.Add<Group>());
    }
}
