using Client.Views;

namespace Client;

/// <summary>Says that a connection is being restored. It blocks nothing.</summary>
public class GuiControllerNetworkWidget : GuiControllerElem
{
    public static void Register(Library library) => library.AddScreen(GUIMap.ViewNetworkWidget, Build);

    public static GuiControllerNetworkWidget Open(GUIManager guiManager) =>
        guiManager.CreateDialog<GuiControllerNetworkWidget>(GUIMap.ViewNetworkWidget, ShowDialogOptions.ErrorWidget);

    static void Build(SceneObject screen)
    {
        // Below a battle's kill feed and the lobby's shop button, and left of the crosshair.
        var plate = screen.AddPlate(48, HouseStyle.Window).At(Alignment.UpperLeft, HouseStyle.Edge, 252);
        plate.Get<Image>()!.Outline = new Outline(HouseStyle.Bad, 1.5f);
        plate.AddSpinner(28);
        plate.AddText("key_matchMakerDialog_lostConnect", TextStyle.Small).Colored(HouseStyle.Ink);
        plate.Add<Appearing>();
    }
}
