/*
 * Keeps view components bound to the models of one ModelsComponentContainer. Init groups the
 * components by ID, subscribes to the model collection and binds what it already holds; later
 * additions, changes and removals pass through Bind and Unbind. _boundKeys records which keys
 * Unbind has to release. Uninit drops the subscriptions and bindings but keeps the found
 * components, so Init can follow with another model, as in GuiComponentedView.Rebind.
 */
using EngineCore.TaskSystem;

namespace EngineCore.GuiSystem;

/// <summary>Binds the view components on its object to the model components with the same keys as they are added and removed.</summary>
public class GuiViewComponentContainer : Component
{
    readonly SubscribeAggregator _subscriber = new();
    /// <summary>
    /// Keys that have view components and were given a model. A component under such a key can
    /// still report IsBound as false if the model has another type.
    /// </summary>
    readonly HashSet<string> _boundKeys = [];
    Dictionary<string, List<IGuiViewComponent>>? _foundComponents;
    IProcessAggregator _processAggregator = null!;
    bool _isInited;

    /// <summary>The template's keys that the model does not provide. Empty while the view is not in use.</summary>
    public IEnumerable<string> UnboundKeys =>
        _isInited
            ? _foundComponents!.Where(static key => key.Value.Exists(static view => !view.IsBound)).Select(static key => key.Key)
            : [];

    public void Init(ModelsComponentContainer modelsComponentContainer, IProcessAggregator processAggregator)
    {
        _processAggregator = processAggregator;
        // The search runs on the first Init and its result is reused, so a component added or
        // given another ID afterwards is not found.
        _foundComponents ??= FindComponents();
        _isInited = true;
        var models = modelsComponentContainer.ComponentsModels;
        _subscriber.ListenEvent(models.OnAddItem, (_, args) => Bind(args.Key, args.Value));
        _subscriber.ListenEvent(models.OnAddRange, (_, args) => BindAll(args.Value));
        _subscriber.ListenEvent(models.OnElementChange, (_, args) => Bind(args.Key, args.Value));
        _subscriber.ListenEvent(models.OnRemoveItem, (_, args) => Unbind(args.Key));
        _subscriber.ListenEvent(models.OnClear, (_, _) => UnbindAll());
        BindAll(models);
    }

    public void Uninit()
    {
        _isInited = false;
        // Unsubscribing comes first, so a change to the model during the release cannot bind a
        // component again.
        _subscriber.Unsubscribe();
        UnbindAll();
    }

    void BindAll(IEnumerable<KeyValuePair<string, ModelComponentBase>> models)
    {
        foreach (var (key, model) in models)
            Bind(key, model);
    }

    void Bind(string key, ModelComponentBase model)
    {
        // Releases the components from the old model when a value is replaced under the same key;
        // for a new key it does nothing.
        Unbind(key);
        if (!_foundComponents!.TryGetValue(key, out var components))
            return;
        // The key is recorded before the components are initialised, so that Unbind still reaches
        // them if one throws in Init.
        _boundKeys.Add(key);
        foreach (var component in components)
            component.Init(model, _processAggregator);
    }

    void Unbind(string key)
    {
        // Removing the key before the release also lets the loop in UnbindAll end: a key whose
        // component throws is already gone and is not tried again.
        if (!_boundKeys.Remove(key))
            return;
        var release = new Release();
        foreach (var component in _foundComponents![key])
            release.Try(static component => component.Uninit(), component);
        release.RaiseFirstError();
    }

    /// <summary>Unbinds every component even if one throws, so that a pooled view never keeps an old model.</summary>
    void UnbindAll()
    {
        var release = new Release();
        while (_boundKeys.Count > 0)
            release.Try(Unbind, _boundKeys.First());
        release.RaiseFirstError();
    }

    Dictionary<string, List<IGuiViewComponent>> FindComponents()
    {
        var all = new List<IGuiViewComponent>();
        Object.GetAll(all);
        // Components with the same ID share one list and so one model: the IDs a, a and b give two
        // entries.
        return all.GroupBy(component => component.ID).ToDictionary(group => group.Key, group => group.ToList());
    }
}
