/*
 * Keeps the reward tiles and a two-button dialog on screen for as long as the state machine stays
 * in this step. Entry shows the tiles, creates the dialog and passes its clicks on through the
 * step's own two events; exit hides the tiles and closes the dialog. What a click leads to is left
 * to whoever listens.
 */
using Game.Client;
using MiniFsm;

namespace Game.Match;

/// <summary>A step that shows the reward tiles between two buttons. The presentation does not use it.</summary>
public class EndBattleStepRewardTiles(IClientManagerRewardTiles rewardTiles, GUIManager guiManager) : FsmBaseState
{
    GuiControllerDoubleButtonDialog? _dialog;

    public GameEvent<GameEventArgs> OnClickLeft { get; } = new();
    public GameEvent<GameEventArgs> OnClickRight { get; } = new();

    protected override void CustomEnter()
    {
        rewardTiles.ShowTiles();
        _dialog = guiManager.CreateDialog<GuiControllerDoubleButtonDialog>(
            GUIMap.ViewDoubleButtonDialog,
            HudStyle.Overlay(UILayers.Dialog)
        );
        _dialog.SetLocalizeLeftButton("key_players");
        _dialog.SetLocalizeRightButton("key_toLobby");
        SubscribeAggregator.Redispatch(_dialog.OnClickLeftButton, OnClickLeft);
        SubscribeAggregator.Redispatch(_dialog.OnClickRightButton, OnClickRight);
    }

    protected override IEnumerator? CustomExecute() => null;

    protected override void CustomExit()
    {
        rewardTiles.HideTiles();
        _dialog?.Close();
        _dialog = null;
    }
}
