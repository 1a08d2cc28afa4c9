using Engine;

namespace EngineCore.GuiSystem;

/// <summary>Root class of every view; stands on its template's root.</summary>
public abstract class GUIWidget : Component
{
    /// <inheritdoc cref="IGuiView.IsDynamicCreated"/>
    public bool IsDynamicCreated { get; internal set; }

    public void SetActive(bool active) => Object.Active = active;
}
