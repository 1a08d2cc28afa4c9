using Engine;

namespace EngineCore.GuiSystem;

/// <summary>The layers on the canvas, and the two images that stand behind the dialog that asks for them.</summary>
public class EngineGuiSceneObjectReferences : BaseGUISceneObjectReference
{
    public Image InputBlocker { get; set; } = null!;

    public Image FadeBackground { get; set; } = null!;
}
