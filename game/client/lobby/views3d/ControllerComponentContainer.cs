using System.Diagnostics.CodeAnalysis;

namespace EngineCore.View;

/// <summary>The logic side of a 3D view.</summary>
public interface IControllerComponentContainer : ILogicController
{
    /// <summary>Raised at the end of disposal.</summary>
    event EventHandler? OnClose;

    void SetContent(ModelsComponentContainer model);
}

/// <summary>Drives a 3D view through the keyed components of the model that both share.</summary>
public abstract class ControllerComponentContainer : IControllerComponentContainer
{
    readonly Dictionary<string, IGuiControllerComponent> _controllerComponents = [];

    public event EventHandler? OnClose;

    protected ModelsComponentContainer Model { get; private set; } = null!;

    public void SetContent(ModelsComponentContainer model) => Model = model;

    public void Initialize() => CustomInit();

    public void Dispose()
    {
        foreach (var component in _controllerComponents.Values)
            component.Uninit();
        _controllerComponents.Clear();
        CustomUninit();
        OnClose?.Invoke(this, EventArgs.Empty);
    }

    public T RegisterComponent<T>(string id, T component)
        where T : IGuiControllerComponent
    {
        _controllerComponents.Add(id, component);
        component.Init();
        Model.ComponentsModels.Add(id, component.ModelBase);
        return component;
    }

    /// <summary>Returns null if the component has another type. Throws if the id is missing.</summary>
    public T? GetComponent<T>(string id)
        where T : class, IGuiControllerComponent => _controllerComponents[id] as T;

    public bool TryGetComponent<T>(string id, [NotNullWhen(true)] out T? component)
        where T : class, IGuiControllerComponent => (component = _controllerComponents.GetValueOrDefault(id) as T) is not null;

    protected virtual void CustomInit() { }

    protected virtual void CustomUninit() { }
}
