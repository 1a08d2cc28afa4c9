/*
 * Gives all tabs the same template, whatever their model holds.
 */
namespace EngineCore.GuiSystem;

public class SimpleViewTabResolver : ViewTabResolver
{
    public string TabViewName { get; set; } = "";

    public override string GetTabView(GUIModelTab modelTab) => TabViewName;
}
