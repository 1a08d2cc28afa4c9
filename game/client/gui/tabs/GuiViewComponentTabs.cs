namespace EngineCore.GuiSystem;

/// <summary>Initialises a tab strip embedded in the template as an inner view.</summary>
public class GuiViewComponentTabs : GuiViewComponentBase<ModelComponentTabs>
{
    public GUIViewTabsContainer Tabs { get; set; } = null!;

    GuiComponentedView View => Object.Get<GuiComponentedView>()!;

    protected override void CustomInit() => View.AddInnerView(Tabs, Model.Tabs!);

    protected override void CustomUninit()
    {
        if (Tabs.IsInited)
            View.RemoveInnerView(Tabs);
    }
}
