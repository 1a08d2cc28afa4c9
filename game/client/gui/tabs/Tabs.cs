namespace EngineCore.GuiSystem;

public class GUIModelTab : GuiModelShooterBase
{
    public NotifierProperty<string> ID { get; } = new("");

    public NotifierProperty<bool> IsSelected { get; } = new();

    /// <summary>The tab's extra components, such as an icon or a title.</summary>
    public ModelsComponentContainer ComponentContainer { get; } = new();
}

public class TabEventArgs(GUIModelTab model) : GameEventArgs
{
    public GUIModelTab Model { get; set; } = model;
}

public class GUIModelTabsContainer : GuiModelShooterBase
{
    public NotifierDictionary<string, GUIModelTab> Tabs { get; } = [];

    /// <summary>In the order in which they were added.</summary>
    public List<GUIModelTab> TabsList { get; } = [];

    /// <summary>The selected tab, or null.</summary>
    public NotifierProperty<GUIModelTab?> SelectedTab { get; } = new();
}

public class GuiControllerDefaultTab : GuiControllerTab<GUIModelTab>;
