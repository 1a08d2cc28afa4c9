namespace Client.Views;

/// <summary>The root of a weapon's crosshair widget.</summary>
public class ViewCrosshairContainer : Component
{
    /// <summary>Each stands in a frame whose X axis points away from the middle.</summary>
    public Transform[] Arms { get; set; } = [];

    /// <summary>What is hidden while the weapon is zoomed. The marks are not below it.</summary>
    public SceneObject CrosshairViewRoot { get; set; } = null!;

    public CrosshairMark HitMark { get; set; } = null!;

    public CrosshairMark KillMark { get; set; } = null!;
}
