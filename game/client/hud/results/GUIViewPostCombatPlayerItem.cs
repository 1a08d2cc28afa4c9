/*
 * Copies one player's figures into the labels of a row. The row keeps no reference to the player,
 * so changed figures appear only after another Show.
 */
namespace EngineCore.GuiSystem;

/// <summary>One row of a team list.</summary>
public class GUIViewPostCombatPlayerItem : Component
{
    public Image Background { get; set; } = null!;
    public Label LabelPlayerName { get; set; } = null!;
    public Label LabelFragsCount { get; set; } = null!;
    public Label LabelDeadCount { get; set; } = null!;
    public Label LabelTaskTime { get; set; } = null!;

    public void Show(ModelPlayerEndBattle player, Color teamColor, bool isMine, ManagerLocalization texts)
    {
        Background.Color = isMine ? HouseStyle.Raised : HouseStyle.Panel;
        Background.Outline = new Outline(isMine ? HouseStyle.Accent : HouseStyle.Line, 1.5f);
        // The accent colour marks the player's own row and takes precedence over the team colour,
        // which the names in the other rows use.
        LabelPlayerName.Color = isMine ? HouseStyle.Accent : teamColor;
        LabelPlayerName.Text = player.PlayerName;
        LabelFragsCount.Text = $"{player.FragCount}";
        LabelDeadCount.Text = $"{player.DeadCount}";
        LabelTaskTime.Text = ResultTemplates.GetTaskTime(player, texts);
    }
}
