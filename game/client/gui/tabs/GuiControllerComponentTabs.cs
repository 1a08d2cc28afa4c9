namespace EngineCore.GuiSystem;

public class ModelComponentTabs : ModelComponentBase
{
    public GUIModelTabsContainer? Tabs { get; set; }
}

/// <summary>A strip of tabs on a screen that is made of named components. The screen makes its controller.</summary>
public class GuiControllerComponentTabs(IFactoryControllers factory) : GuiControllerComponentBase<ModelComponentTabs>
{
    public GUIControllerTabsContainer Tabs { get; private set; } = null!;

    protected override void CustomInit()
    {
        Tabs = factory.CreateInner<GUIControllerTabsContainer, GUIModelTabsContainer>();
        Model.Tabs = Tabs.ViewModel;
    }
}
