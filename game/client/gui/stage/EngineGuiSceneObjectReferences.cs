namespace EngineCore.GuiSystem;

/// <summary>The canvas layers, and the input blocker and fade images that are placed behind dialogs.</summary>
public class EngineGuiSceneObjectReferences : BaseGUISceneObjectReference
{
    public Image InputBlocker { get; set; } = null!;

    public Image FadeBackground { get; set; } = null!;
}
