/*
 * Connects the views of the gun and grenade strips to their models. The controller must have put
 * the grenade model into Model.RightItems before this view is initialised.
 */
namespace EngineCore.GuiSystem;

public class GuiViewComponentInventory : GuiViewComponentBase<ModelComponentInventory>
{
    public GUIViewTabsContainer MiddleItems { get; set; } = null!;
    public GuiViewComponentInventoryDropdown RightItems { get; set; } = null!;

    // Both strips become inner views of the parent view, which uninitialises them.
    protected override void CustomInit()
    {
        var view = Object.Get<GuiComponentedView>()!;
        view.AddInnerView(MiddleItems, Model.MiddleItems);
        view.AddInnerView(RightItems.Tabs, Model.RightItems.TabsModels);
        // Comes after the grenade tabs have been attached, because the dropdown goes through them
        // whenever it refreshes.
        RightItems.Init(Model.RightItems, ProcessAggregator);
    }

    protected override void CustomUninit() => RightItems.Uninit();
}
