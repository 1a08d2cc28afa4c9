/*
 * Keeps the controllers of one kind of entity by id, each paired with a model under the same id.
 * Creation takes an id, makes the model, then builds, fills and initialises the controller before
 * it enters Controllers; removal undoes this and ends with the model. Models live either in the
 * subclass's ManagerModel or in ManagerLocalModels, while both sorts of controller share
 * Controllers. Initialize must run before anything is created. Subclasses add their own steps
 * through the Custom methods.
 */
using System.Diagnostics.CodeAnalysis;
using EngineCore.TaskSystem;
using static Game.Core.Constants;

namespace Game.Match;

/// <summary>The registry of one kind of entity. It creates controller and model together, and rolls both back on a failure.</summary>
public abstract class ManagerControllerEntitiesBase<T, TController> : IManagerController<TController>, IInitializable, IDisposable
    where T : ModelNetworkBase
    where TController : class, IControllerDef
{
    [Inject]
    readonly Container _container = null!;

    /// <summary>
    /// Numbers network and local entities alike, so an id does not tell which of the two it is.
    /// </summary>
    IDGenerator _idGenerator = null!;

    public NotifierDictionary<ID, TController> Controllers { get; } = [];

    protected IDefinitionHolder DefinitionHolder { get; private set; } = null!;

    protected ManagerLocalModels ManagerLocalModels { get; private set; } = null!;

    protected abstract AbstractManagerNetworkModels<T> ManagerModel { get; }

    public void Initialize()
    {
        DefinitionHolder = _container.Resolve<IDefinitionHolder>();
        ManagerLocalModels = _container.Resolve<ManagerLocalModels>();
        _idGenerator = _container.Resolve<IDGenerator>();
        // Comes last because an override may already create controllers, which needs the three
        // fields above.
        CustomInitialize();
    }

    /// <summary>Releases all controllers even if some throw, then rethrows the first exception. The models stay.</summary>
    public void Dispose()
    {
        var release = new Release();
        // CustomUninitController is not called on this path, so a subclass must release in
        // CustomDispose whatever it holds for each controller.
        release.Try(manager => manager.CustomDispose(), this);
        // A controller may remove others of its kind.
        foreach (var id in Controllers.Keys.ToArray())
            if (Controllers.TryGetValue(id, out var controller))
                release.Try(ended => ended.Uninit(), controller);
        release.Try(controllers => controllers.Clear(), Controllers);
        release.RaiseFirstError();
    }

    public TController CreateNetworkController(string definitionId, Action<TController>? hookBeforeInit = null) =>
        CreateNetworkController(DefinitionHolder[definitionId], hookBeforeInit);

    /// <summary>
    /// The id is used up even if the creation fails. A failure in CreateModel happens before
    /// CreateController and is not rolled back here.
    /// </summary>
    public TController CreateNetworkController(IDefinition definition, Action<TController>? hookBeforeInit = null)
    {
        var id = _idGenerator.GetID();
        return CreateController(definition, id, ManagerModel.CreateModel(definition.DefinitionId, id), hookBeforeInit);
    }

    /// <summary>
    /// The model comes from the definition's model type and goes to ManagerLocalModels instead of
    /// ManagerModel.
    /// </summary>
    public TController CreateLocalController(string definitionId, Action<TController>? hookBeforeInit = null)
    {
        var id = _idGenerator.GetID();
        var definition = DefinitionHolder[definitionId];
        return CreateController(definition, id, ManagerLocalModels.CreateModel(definition.GetModelType(), id), hookBeforeInit);
    }

    /// <summary>
    /// Does nothing for an id without a controller, so a second removal is harmless.
    /// </summary>
    public void RemoveController(ID id)
    {
        if (Controllers.TryGetValue(id, out var controller))
            Remove(id, controller);
    }

    public TController GetController(ID id) =>
        TryGetController(id, out var controller)
            ? controller
            : throw new KeyNotFoundException($"{GetType().FullName}. Not found controller with id: {id}");

    public bool TryGetController(ID id, [MaybeNullWhen(false)] out TController controller) => Controllers.TryGetValue(id, out controller);

    protected virtual void CustomInitialize() { }

    protected virtual void CustomDispose() { }

    /// <summary>Called before a controller is initialised, once it has its definition and model.</summary>
    protected virtual void CustomInitController(TController controller) { }

    /// <summary>Called after a controller has been released.</summary>
    protected virtual void CustomUninitController(TController controller) { }

    TController CreateController(IDefinition definition, ID id, IModel model, Action<TController>? hookBeforeInit)
    {
        TController? controller = null;
        // Tells the rollback whether Init was entered, and so whether Uninit has to run.
        var hasBegun = false;
        try
        {
            controller = MakeController(definition);
            controller.Set(definition);
            controller.Set(model);
            // The hook can read the definition and the model, but CustomInitController and Init
            // have not run yet.
            hookBeforeInit?.Invoke(controller);
            CustomInitController(controller);
            // Set before Init, not after it, so that an Init that throws halfway is still followed
            // by Uninit.
            hasBegun = true;
            controller.Init();
            // Until Init has returned, a lookup by this id does not find the controller.
            Controllers.Add(id, controller);
            return controller;
        }
        catch
        {
            // The original exception is more useful than any that the rollback throws.
            try
            {
                Remove(id, controller, hasBegun);
            }
            catch (Exception exception)
            {
                LoggerMatch.LogException(
                    $"{GetType().FullName}. Can't roll back the failed creation of {definition.DefinitionId}: {exception}"
                );
            }
            throw;
        }
    }

    /// <summary>
    /// A componented definition supplies its controller through its creator component; for others
    /// the container makes the type that the definition names. A result that is not a TController
    /// fails the cast, and the caller rolls back.
    /// </summary>
    TController MakeController(IDefinition definition)
    {
        if (definition is not IDefinitionComponented componented)
            return (TController)_container.Make(definition.GetControllerType());
        if (!componented.TryGetComponent<IDefinitionGameControllerCreator>(Components.GAME_CONTROLLER_CREATOR, out var creator))
            throw new InvalidOperationException(
                $"Definition: {definition}, not found '{nameof(IDefinitionGameControllerCreator)}' component"
            );
        var controller = (TController)creator.Create();
        // The creator makes the object with a plain constructor call, so its injected fields are
        // filled here, before Set and Init use it.
        _container.Inject(controller);
        return controller;
    }

    /// <summary>
    /// Each step runs even if an earlier one throws. The controller is null when MakeController
    /// failed; then just the registry entry and the model are removed. The model goes last, so
    /// Uninit and CustomUninitController can still use it.
    /// </summary>
    void Remove(ID id, TController? controller, bool hasBegun = true)
    {
        var release = new Release();
        if (controller is not null && hasBegun)
            release.Try(ended => ended.Uninit(), controller);
        // Runs even without Init, because CustomInitController may already have made something,
        // such as a scene object.
        if (controller is not null)
            release.Try(CustomUninitController, controller);
        release.Try(removed => Controllers.Remove(removed), id);
        release.Try(
            removed =>
            {
                // The id does not say where its model lives, so the network models are tried first
                // and the local ones if that returns false.
                if (!ManagerModel.RemoveModel(removed))
                    ManagerLocalModels.RemoveModel(removed);
            },
            id
        );
        release.RaiseFirstError();
    }
}
