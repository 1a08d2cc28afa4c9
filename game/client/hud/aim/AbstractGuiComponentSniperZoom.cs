namespace EngineCore.GuiSystem;

/// <summary>A part of the scope that follows the zoom progress along a curve.</summary>
public abstract class AbstractGuiComponentSniperZoom : Component
{
    public Curve Curve { get; set; } = new();

    public abstract void Show(GuiModelSniperAim model);
}
