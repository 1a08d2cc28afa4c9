/*
 * Carries one character's panel state from the HUD managers to its view. The setters write
 * notifier properties of the shared model, and GuiViewCharacterInfoPanel subscribes to them or
 * reads them as it moves; nothing is drawn here.
 */
namespace EngineCore.GuiSystem;

/// <summary>The nickname, health bar and arrow above one character.</summary>
public class GuiControllerCharacterInfoPanel : GuiControllerShooterBase<GuiModelCharacterInfoPanel>
{
    [Inject]
    readonly IDefinitionHolder _definitions = null!;

    public void SetGameCamera(Camera camera) => ViewModel.GameCamera.Value = camera;

    public void SetUnion(UnionType union) => ViewModel.Union.Value = union;

    public void SetVisibleNick(bool isVisible) => ViewModel.IsVisibleNick.Value = isVisible;

    public void SetVisibleHpBar(bool isVisible) => ViewModel.IsVisibleHpBar.Value = isVisible;

    public void SetVisibleArrow(bool isVisible) => ViewModel.IsVisibleArrow.Value = isVisible;

    public void SetNick(string? nick) => ViewModel.Nick.Value = nick;

    public void SetProgress(float health) => ViewModel.Progress.Value = health;

    public void SetPivot(Transform pivot) => ViewModel.Pivot.Value = pivot;

    /// <summary>
    /// Definition is a plain property that raises no event, so it has to be set before the view
    /// first paints or fades.
    /// </summary>
    protected override void CustomInit() => ViewModel.Definition = (DefinitionVisualizeHpBar)_definitions[DefinitionVisualizeHpBar.Id];
}
