/*
 * Passes screen creation from the IGuiManager interface on to the GUIManager given at
 * construction, so that callers can depend on the interface alone. It keeps no other state and
 * hands over no initial parameters for the controller.
 */
namespace EngineCore.GuiSystem;

/// <summary>Opens screens that are made of named components.</summary>
public interface IGuiManager
{
    TController CreateDialog<TController>(ViewDescription viewDescription, ShowDialogOptions options)
        where TController : GUIControllerBase<ModelsComponentContainer>, new();
}

public class GuiManagerComponents(GUIManager guiManager) : IGuiManager
{
    public TController CreateDialog<TController>(ViewDescription viewDescription, ShowDialogOptions options)
        where TController : GUIControllerBase<ModelsComponentContainer>, new() =>
        guiManager.CreateDialog<TController>(viewDescription, options);
}
