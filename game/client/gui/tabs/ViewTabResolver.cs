namespace EngineCore.GuiSystem;

/// <summary>Says which template a tab is made from.</summary>
public abstract class ViewTabResolver : Component
{
    public abstract string GetTabView(GUIModelTab modelTab);
}
