namespace EngineCore.View;

/// <summary>The view side of a 3D view, on the root of its template.</summary>
public class ViewControllerComponentContainer : Component
{
    public GuiViewComponentContainer ComponentContainer { get; set; } = null!;
    public ModelsComponentContainer Model { get; private set; } = null!;

    public void SetContent(ModelsComponentContainer model) => Model = model;

    /// <summary>3D view components run no routines, so they get no process aggregator.</summary>
    public void Initialize() => ComponentContainer.Init(Model, null!);

    public void Dispose() => ComponentContainer.Uninit();
}
