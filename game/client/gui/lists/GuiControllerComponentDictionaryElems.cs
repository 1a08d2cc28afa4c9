using EngineCore.TaskSystem;

namespace EngineCore.GuiSystem;

/// <summary>List elements by key. Each element's text component "ViewName" names its template.</summary>
public class ModelComponentDictionary : ModelComponentBase
{
    /// <summary>The keys in display order. Assign a new list to change it.</summary>
    public NotifierProperty<List<string>> ElemsOrder { get; } = new([]);

    public NotifierDictionary<string, ModelsComponentContainer> Elems { get; } = [];
}

/// <summary>Creates and removes list elements by key.</summary>
public interface IGuiViewCreator
{
    /// <summary>Returns the controller of a key, creating the element from the named template if the key is new.</summary>
    T? AddOrUpdate<T>(string key, string viewType)
        where T : GUIControllerBase<ModelsComponentContainer>, IElemContainerController, new();

    void Remove(string key);
}

/// <summary>A keyed list with one controller per element, created by the screen that owns the list.</summary>
public class GuiControllerComponentDictionaryElems(IFactoryControllers factory)
    : GuiControllerComponentBase<ModelComponentDictionary>,
        IGuiViewCreator
{
    readonly Dictionary<string, IElemContainerController> _elems = [];

    public T? AddOrUpdate<T>(string key, string viewType)
        where T : GUIControllerBase<ModelsComponentContainer>, IElemContainerController, new() =>
        AddOrUpdate<T, ModelsComponentContainer>(key, viewType);

    /// <summary>A known key is left unchanged; the result is null if its controller has another type.</summary>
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

    /// <summary>Returns true for a known key. The controller is null if it has another type.</summary>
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

    /// <summary>Removes every element whose key is not listed.</summary>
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

    /// <summary>The closing screen releases the elements itself, so a later removal does nothing.</summary>
    protected override void CustomUninit() => _elems.Clear();
}
