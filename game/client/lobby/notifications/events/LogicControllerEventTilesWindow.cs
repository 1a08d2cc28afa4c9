/*
 * Opens and closes the tile reward dialog, and closes it with the controller so that it can't stay
 * behind.
 */
namespace ApplicationSystems;

public class LogicControllerEventTilesWindow(GUIManager guiManager) : LogicControllerBase
{
    readonly OwnedDialog<GuiControllerEventRewardTile> _board = new();

    public void Open() => _board.Open(guiManager, GUIMap.ViewRewardTileDialog, ShowDialogOptions.DefaultDialogOption);

    public void Close() => _board.Close();

    protected override void CustomUninit() => Close();
}
