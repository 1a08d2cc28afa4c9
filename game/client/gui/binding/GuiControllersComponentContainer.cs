/*
 * Keeps controller components by key and adds their models to ComponentsModels, whose events let
 * GuiViewComponentContainer bind the view components of the same key. Components are registered
 * one by one and released together in CustomUninit.
 */
using System.Diagnostics.CodeAnalysis;
using EngineCore.TaskSystem;

namespace EngineCore.GuiSystem;

/// <summary>Publishes the models of named controller components, where the view finds them.</summary>
public class GuiControllersComponentContainer : GuiControllerShooterBase<ModelsComponentContainer>
{
    readonly Dictionary<string, IGuiControllerComponent> _controllerComponents = [];

    public T RegisterComponent<T>(string id, T component)
        where T : IGuiControllerComponent
    {
        // Add throws on a duplicate key before the new component is initialised, so the first one
        // stays in place.
        _controllerComponents.Add(id, component);
        // Init must come before the model is published, because a listening view binds at once:
        // GuiControllerComponentNotificator, for one, fills its model in CustomInit.
        component.Init();
        ViewModel.ComponentsModels.Add(id, component.ModelBase);
        return component;
    }

    /// <summary>Returns null if the component has another type. Throws if the key is missing.</summary>
    public T? GetComponent<T>(string id)
        where T : class, IGuiControllerComponent => _controllerComponents[id] as T;

    public bool TryGetComponent<T>(string id, [NotNullWhen(true)] out T? component)
        where T : class, IGuiControllerComponent
    {
        // A missing key and a component of another type both give false, whereas GetComponent
        // throws for a missing key.
        component = _controllerComponents.GetValueOrDefault(id) as T;
        return component is not null;
    }

    protected override void CustomUninit()
    {
        // An error in one component must not keep the others from being released, so it is raised
        // after the loop and the clearing.
        var release = new Release();
        foreach (var component in _controllerComponents.Values)
            release.Try(static component => component.Uninit(), component);
        _controllerComponents.Clear();
        release.RaiseFirstError();
    }
}
