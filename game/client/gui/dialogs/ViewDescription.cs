namespace EngineCore.GuiSystem;

/// <summary>Names the template that a view is made from.</summary>
public class ViewDescription(string pathToTemplate)
{
    public string PathToTemplate { get; } = pathToTemplate;

    public static ViewDescription Create(string pathToTemplate) => new(pathToTemplate);
}
