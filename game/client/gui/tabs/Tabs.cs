using Core.EventSystem;
using EngineCore.NotifierTypes;
using Game.Core;

namespace EngineCore.GuiSystem;

public class GUIModelTab : GuiModelShooterBase
{
    public NotifierProperty<string> ID { get; } = new("");

    public NotifierProperty<bool> IsSelected { get; } = new();

    /// <summary>What the tab shows besides: an icon, a title.</summary>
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

    /// <summary>None when nothing is selected.</summary>
    public NotifierProperty<GUIModelTab?> SelectedTab { get; } = new();
}

public class GuiControllerDefaultTab : GuiControllerTab<GUIModelTab>;
