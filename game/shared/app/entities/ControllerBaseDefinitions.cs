/*
 * Adds a typed definition to a modelled controller; Set stores it before it calls the
 * SetDefinition hook, so an override can already read Definition.
 */
namespace Game.Match;

/// <summary>Drives an entity that a definition describes.</summary>
public abstract class ControllerBaseDefinitions<T, TDef> : ControllerBase<T>, IControllerDef
    where T : class, IModel
    where TDef : class
{
    /// <summary>
    /// Needs the model to be set first.
    /// </summary>
    public virtual ID ID => Model.ID;

    IDefinition IControllerDef.Definition => (IDefinition)Definition;

    public virtual TDef Definition { get; private set; } = null!;

    public virtual void Set(IDefinition definition)
    {
        Definition = (TDef)definition;
        SetDefinition(definition);
    }

    protected virtual void SetDefinition(IDefinition definition) { }
}
