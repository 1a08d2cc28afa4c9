using EngineCore.NotifierTypes;
using EngineCore.TaskSystem;
using Game.Core;

namespace EngineCore.GuiSystem;

/// <summary>Elements by key. What each looks like is said by its text component "ViewName".</summary>
public class ModelComponentDictionary : ModelComponentBase
{
    /// <summary>The keys as they are shown. Assign another list to change it.</summary>
    public NotifierProperty<List<string>> ElemsOrder { get; } = new([]);

    public NotifierDictionary<string, ModelsComponentContainer> Elems { get; } = [];
}

/// <summary>Whoever makes an element for a key.</summary>
public interface IGuiViewCreator
{
    /// <summary>The controller of a key. A new one is seen as a copy of the template that the list knows by the view type.</summary>
    T? AddOrUpdate<T>(string key, string viewType)
        where T : GUIControllerBase<ModelsComponentContainer>, IElemContainerController, new();

    void Remove(string key);
}

/// <summary>The list of a screen, with a controller for each element. The screen that owns the list makes them.</summary>
public class GuiControllerComponentDictionaryElems(IFactoryControllers factory)
    : GuiControllerComponentBase<ModelComponentDictionary>,
        IGuiViewCreator
{
    readonly Dictionary<string, IElemContainerController> _elems = [];

    public T? AddOrUpdate<T>(string key, string viewType)
        where T : GUIControllerBase<ModelsComponentContainer>, IElemContainerController, new() =>
        AddOrUpdate<T, ModelsComponentContainer>(key, viewType);

    /// <summary>Nothing changes for a known key; none if its controller is of another class.</summary>
    public virtual T? AddOrUpdate<T, TModel>(string key, string viewType)
        where T : GUIControllerBase<TModel>, IElemContainerController, new()
        where TModel : ModelsComponentContainer, new()
    {
        if (_elems.TryGetValue(key, out var known))
            return known as T;
        var controller = factory.CreateInner<T, TModel>();
        controller.ViewModel.SetViewName(viewType);
        _elems.Add(key, controller);
        try
        {
            Model.Elems.Add(key, controller.ViewModel);
        }
        catch
        {
            Remove(key);
            throw;
        }
        return controller;
    }

    /// <summary>True for a known key; the controller is none if it is of another class.</summary>
    public bool TryGet<T>(string key, out T? controller)
        where T : class, IElemContainerController
    {
        var isKnown = _elems.TryGetValue(key, out var known);
        controller = known as T;
        return isKnown;
    }

    public virtual void Remove(string key)
    {
        if (!_elems.Remove(key, out var controller))
            return;
        var release = new Release();
        release.Try(factory.RemoveInner, controller);
        release.Try(key => Model.Elems.Remove(key), key);
        release.RaiseFirstError();
    }

    public void RemoveElem(IElemContainerController controller)
    {
        foreach (var (key, known) in _elems)
            if (known == controller)
            {
                Remove(key);
                return;
            }
    }

    /// <summary>Removes all but these.</summary>
    public void Actualize(IEnumerable<string> keys)
    {
        foreach (var key in _elems.Keys.Except(keys).ToArray())
            Remove(key);
    }

    public void Sort(IComparer<string> comparer) => SetInfoElemsOrder(_elems.Keys.Order(comparer));

    public void SetInfoElemsOrder(IEnumerable<string> order) => Model.ElemsOrder.Value = [.. order];

    public void RemoveAll()
    {
        var release = new Release();
        foreach (var controller in _elems.Values)
            release.Try(factory.RemoveInner, controller);
        _elems.Clear();
        release.Try(static model => model.Elems.Clear(), Model);
        Model.ElemsOrder.Value.Clear();
        release.RaiseFirstError();
    }
}
