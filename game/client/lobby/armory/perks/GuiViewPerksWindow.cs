/*
 * Splits the window's model between two inner views: the perk list gets ModelPerkList, and Content
 * gets the model itself, as a component container.
 */
namespace EngineCore.GuiSystem;

public class GuiViewPerksWindow : GuiViewShooterBase<GuiModelPerksWindow>
{
    public GuiViewElem Content { get; set; } = null!;
    public GuiViewElemsContainer PerkList { get; set; } = null!;

    protected override void CustomInit()
    {
        AddInnerView(PerkList, ViewModel.ModelPerkList);
        AddInnerView<GuiViewElem, ModelsComponentContainer>(Content, ViewModel);
    }
}
