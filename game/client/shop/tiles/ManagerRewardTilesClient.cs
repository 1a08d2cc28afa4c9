using Game.Core.Shared;

namespace Game.Client;

/// <summary>The reward tiles, as far as the end of a battle needs them.</summary>
public interface IClientManagerRewardTiles
{
    void ShowTiles();

    void HideTiles();
}

/// <summary>Shows the board of reward tiles and sends the player's choice. No tile grants anything.</summary>
public class ManagerRewardTilesClient(GUIManager guiManager, IManagerSharedLogicClient sharedLogic) : IClientManagerRewardTiles, IDisposable
{
    /// <summary>Null while the board is not shown.</summary>
    public GuiControllerRewardTileDialog? Dialog { get; private set; }

    public void ShowTiles()
    {
        if (Dialog is not null)
            return;
        Dialog = guiManager.CreateDialog<GuiControllerRewardTileDialog>(GUIMap.ViewRewardTileDialog, ShowDialogOptions.DefaultDialogOption);
        Dialog.Start(OpenTile);
    }

    public void HideTiles()
    {
        Dialog?.Close();
        Dialog = null;
    }

    public bool OpenTile(int index)
    {
        var args = new SharedArgsSimpleInt(index);
        if (!sharedLogic.CanExecuteCommand<CmdOpenRewardTileIntent>(args).IsDone)
            return false;
        sharedLogic.ExecuteCommand<CmdOpenRewardTileIntent>(args);
        return true;
    }

    public void Dispose() => HideTiles();
}
