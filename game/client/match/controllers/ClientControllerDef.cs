/*
 * Adds an entity's definition and map object to the model view; Init stores both before the base
 * Init takes the model and runs CustomInit.
 */
namespace Game.Match;

/// <summary>The view of a replicated entity that a definition describes.</summary>
public abstract class ClientControllerDef<TModel, TDefinition> : ClientControllerSimple<TModel>, IView
    where TModel : class, IModel
    where TDefinition : class, IDefinition
{
    public ID ID => Model.ID;
    public TDefinition Definition { get; private set; } = null!;

    /// <summary>The entity's map object.</summary>
    public Transform Owner { get; private set; } = null!;

    public SceneObject ViewRoot => Object;

    IModel IView.Model => Model;
    IDefinition IView.Definition => Definition;

    public virtual void Init(Transform owner, IModel? model, IDefinition? definition)
    {
        Owner = owner;
        // A definition of another type raises an ArgumentException before the model is set; null
        // passes the cast and is stored.
        Definition = Cast<TDefinition>(definition, "Set uncorrect definition in view:");
        Init(model);
    }
}
