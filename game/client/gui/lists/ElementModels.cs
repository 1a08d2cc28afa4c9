/*
 * Stores the name of an element's template inside the element's own model, as a text component
 * under one fixed key. The controller side writes it and the view side reads it, so neither needs
 * a reference to the other.
 */
namespace EngineCore.GuiSystem;

static class ElementModels
{
    const string ViewName = "ViewName";

    /// <summary>
    /// Call this before the model is added to a followed list, because the list reads the name as
    /// soon as the element appears.
    /// </summary>
    public static void SetViewName(this ModelsComponentContainer element, string viewType) =>
        element.RegisterComponent(ViewName, new ModelComponentText()).Text.Value = viewType;

    /// <summary>The name of the template that this element is shown with.</summary>
    public static string GetViewName(this ModelsComponentContainer element) =>
        (element.ComponentsModels.GetSafe(ViewName) as ModelComponentText)?.Text.Value
        ?? throw new ArgumentException($"The element has no text component \"{ViewName}\", which names its template");
}
