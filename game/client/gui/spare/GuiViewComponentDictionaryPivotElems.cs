namespace EngineCore.GuiSystem;

/// <summary>Places list elements on fixed slots, using the first free one.</summary>
public class GuiViewComponentDictionaryPivotElems : GuiViewComponentElems
{
    public IReadOnlyList<SceneObject> Pivots { get; set; } = [];

    protected override EngineObject FindPlace() =>
        Pivots.FirstOrDefault(pivot => Views.Views.Values.All(view => view.Transform.Parent != pivot.Transform))
        ?? throw new ArgumentException($"Can't add elem in container:{Object.Name}. No free pivots! ");
}
