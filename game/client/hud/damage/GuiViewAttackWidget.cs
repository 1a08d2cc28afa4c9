/*
 * Keeps one arrow's state, which GuiViewAttackVisualizer sets on a hit and reads each frame.
 */
namespace EngineCore.GuiSystem;

/// <summary>The arrow towards one attacker.</summary>
public class GuiViewAttackWidget : GUIWidget
{
    public Group Group { get; set; } = null!;
    public Transform? Attacker { get; set; }
    public float TimeLeft { get; set; }
    public Tween? Punch { get; set; }
}
