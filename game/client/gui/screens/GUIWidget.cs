namespace EngineCore.GuiSystem;

/// <summary>The base class of every view, attached to the root of its template.</summary>
public abstract class GUIWidget : Component
{
    /// <inheritdoc cref="IGuiView.IsDynamicCreated"/>
    public bool IsDynamicCreated { get; internal set; }

    public void SetActive(bool active) => Object.Active = active;
}
