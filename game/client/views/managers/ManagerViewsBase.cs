/*
 * Follows a collection of models and builds for each what its definition asks for: a map object, a
 * view, both or neither. Initialize subscribes and adds the models already there; after that, the
 * add and remove events drive HandleAddModel and HandleRemoveModel, which keep two dictionaries by
 * ID. Subclasses extend InitView, and listeners hear of views through OnCreateView and
 * OnRemoveView. Dispose unsubscribes and removes what is left.
 */
using System.Diagnostics.CodeAnalysis;
using EngineCore.TaskSystem;

namespace Game.Views;

/// <summary>Gives each replicated model of one kind its map object and its view, for as long as the model exists.</summary>
public abstract class ManagerViewsBase<TModel, TView>(AbstractManagerNetworkModels<TModel> managerModel) : IInitializable, IDisposable
    where TModel : ModelNetworkBase
    where TView : class, IView
{
    [Inject]
    readonly Container _container = null!;

    [Inject]
    readonly IDefinitionHolder _defHolder = null!;

    [Inject]
    readonly World _world = null!;

    readonly Dictionary<ID, TView> _viewControllers = [];
    readonly Dictionary<ID, SceneObject> _mapObjects = [];
    /// <summary>
    /// One instance serves all events, so a listener must read the values during the call and not
    /// keep the object.
    /// </summary>
    readonly GenericPairEventArgs<ID, TView> _createArgs = new();
    readonly GenericEventArg<ID> _removeArgs = new();
    readonly SubscribeAggregator _subscribeAggregator = new();

    public GameEvent<GenericPairEventArgs<ID, TView>> OnCreateView { get; } = new();

    public GameEvent<GenericEventArg<ID>> OnRemoveView { get; } = new();

    public Dictionary<ID, TView>.ValueCollection ViewControllers => _viewControllers.Values;

    public void Initialize()
    {
        _subscribeAggregator.ListenEvent(managerModel.Models.OnAddItem, (_, args) => HandleAddModel(args.Key, args.Value));
        _subscribeAggregator.ListenEvent(managerModel.Models.OnRemoveItem, (_, args) => HandleRemoveModel(args.Key));
        foreach (var (id, model) in managerModel.Models)
            HandleAddModel(id, model);
    }

    public void Dispose()
    {
        _subscribeAggregator.Unsubscribe();
        var release = new Release();
        // A model may have only one of the two objects, hence the union. The list is a copy,
        // because HandleRemoveModel changes both dictionaries.
        foreach (var id in _viewControllers.Keys.Union(_mapObjects.Keys).ToList())
            release.Try(HandleRemoveModel, id);
        release.RaiseFirstError();
    }

    public TView GetViewController(ID id) =>
        _viewControllers.GetValueOrDefault(id) ?? throw new KeyNotFoundException($"{this}. Not found view with id: {id}");

    public bool TryGetViewController(ID id, [NotNullWhen(true)] out TView? view) => _viewControllers.TryGetValue(id, out view);

    protected virtual void InitView(TView view, Transform owner, TModel model, IDefinition definition) =>
        view.Init(owner, model, definition);

    void HandleAddModel(ID id, TModel model)
    {
        var definition = _defHolder[model.DefinitionID];
        SceneObject? mapObject = null;
        TView? view = null;
        try
        {
            if (FindPart<IDefinitionComponentMapObject>(definition) is { } body)
                mapObject = CreateMapObject(Load(body.ClientTemplate, definition), id);
            if (FindPart<IViewDefinition>(definition) is { } looks)
                view = CreateView(Load(looks.ViewTemplate, definition), mapObject?.Transform, model, definition);
        }
        catch
        {
            // Nothing is in the dictionaries yet, so no later removal would find this object.
            mapObject?.Destroy();
            throw;
        }
        if (mapObject is not null)
            _mapObjects.Add(id, mapObject);
        if (view is null)
            return;
        // Stored before the event, so that a listener can already look the view up by ID.
        _viewControllers.Add(id, view);
        _createArgs.SetContent(id, view);
        OnCreateView.Dispatch(this, _createArgs);
    }

    SceneObject CreateMapObject(SceneObject template, ID id)
    {
        var made = _world.Copy(template);
        made.Name = $"**CNT**_{id}_{template.Name}";
        made.Tag = MapObject.TAG;
        var mapObject = made.Get<MapObject>() ?? made.Add<MapObject>();
        _container.Inject(mapObject);
        mapObject.Init((NetworkManagersID)managerModel.ManagerID, id);
        return made;
    }

    /// <summary>A view without a map object is its own owner.</summary>
    TView CreateView(SceneObject template, Transform? owner, TModel model, IDefinition definition)
    {
        var root = _world.Copy(template);
        TView? started = null;
        try
        {
            var view =
                root.Get<TView>()
                ?? throw new InvalidOperationException(
                    $"Definition: {definition.GetType()}. ID: {definition.DefinitionId}. View prefab missing component: {typeof(TView)}. Please add: {typeof(TView)} component to view"
                );
            owner ??= root.Transform;
            // The view stands at its owner's place before Init runs; without an owner this keeps
            // the root's own pose.
            root.Transform.Set(owner.Position, owner.Rotation);
            _container.Inject(view);
            // From here on a failure also calls Uninit; a missing component or a failed injection
            // only destroys the root.
            started = view;
            InitView(view, owner, model, definition);
            return view;
        }
        catch
        {
            // A view that failed halfway may run routines already. The first error is the one to raise.
            if (started is not null)
                new Release().Try(view => view.Uninit(), started);
            root.Destroy();
            throw;
        }
    }

    void HandleRemoveModel(ID id)
    {
        // Both entries go first, so the ID is forgotten even if the teardown throws, and a second
        // call for it does nothing.
        _mapObjects.Remove(id, out var mapObject);
        _viewControllers.Remove(id, out var view);
        var release = new Release();
        if (view is not null)
        {
            // An error in Uninit is held until the objects are destroyed and the listeners told,
            // and is raised at the end.
            release.Try(ending => ending.Uninit(), view);
            view.ViewRoot.Destroy();
        }
        mapObject?.Destroy();
        if (view is not null)
        {
            _removeArgs.Value = id;
            OnRemoveView.Dispatch(this, _removeArgs);
        }
        release.RaiseFirstError();
    }

    /// <summary>
    /// Tries the definition itself, then its components. Null means that the model gets no such
    /// object.
    /// </summary>
    static T? FindPart<T>(IDefinition definition)
        where T : class =>
        definition as T
        ?? (definition is IDefinitionComponented componented && componented.TryGetComponentByType<T>(out var part) ? part : null);

    /// <summary>
    /// A missing link or template stops the creation here, with the definition's ID in the message.
    /// </summary>
    static SceneObject Load(ResourceLink<SceneObject>? link, IDefinition definition) =>
        link?.Value ?? throw new InvalidOperationException($"Definition: {definition.DefinitionId}. There is no template \"{link}\".");
}
