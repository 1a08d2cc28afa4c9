/*
 * Connects the parts of the armory screen to the matching inner models of one GuiModelArmory. The
 * part views are settable properties that start out as null, so whatever builds the screen must
 * assign them before CustomInit pairs each with its model through AddInnerView.
 */
using Client;

namespace EngineCore.GuiSystem;

public class GuiViewArmory : GuiViewShooterBase<GuiModelArmory>
{
    public GuiViewTopPanel ViewTopPanel { get; set; } = null!;
    public GUIViewTabsContainer ViewFilters { get; set; } = null!;
    public GuiViewElem ItemInfo { get; set; } = null!;
    public GuiViewElem ItemPower { get; set; } = null!;
    public GuiViewElemsContainer ItemsAttributes { get; set; } = null!;
    public GuiViewElemsContainer PerkList { get; set; } = null!;
    public GuiViewElem ViewInfo { get; set; } = null!;

    protected override void CustomInit()
    {
        AddInnerView(ItemInfo, ViewModel.ItemInfo);
        AddInnerView(ItemPower, ViewModel.ItemPower);
        AddInnerView(ViewTopPanel, ViewModel.ModelTopPanel);
        AddInnerView(ViewFilters, ViewModel.ModelFilters);
        AddInnerView(ItemsAttributes, ViewModel.ModelItemsAttributes);
        AddInnerView(PerkList, ViewModel.ModelPerkList);
        AddInnerView(ViewInfo, ViewModel.ViewInfo);
    }
}
