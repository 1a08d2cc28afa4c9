/*
 * Puts each list element on a fixed pivot of its own. A pivot is taken while the transform of a
 * current view has it as parent, so removing an element frees its place for a later one, and
 * adding throws when none is free.
 */
using Engine;

namespace EngineCore.GuiSystem;

/// <summary>Elements on fixed places, the first free one first.</summary>
public class GuiViewComponentDictionaryPivotElems : GuiViewComponentElems
{
    public IReadOnlyList<SceneObject> Pivots { get; set; } = [];

    protected override EngineObject FindPlace() =>
        Pivots.FirstOrDefault(pivot => Views.Views.Values.All(view => view.Transform.Parent != pivot.Transform))
        ?? throw new ArgumentException($"Can't add elem in container:{Object.Name}. No free pivots! ");
}
