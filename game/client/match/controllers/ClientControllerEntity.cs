/*
 * Ties a component container to the view's lifetime: CustomInit injects it and starts it with
 * PrepareComponent, and CustomUninit stops it.
 */
using Game.Components;

namespace Game.Match;

/// <summary>The view of an entity whose behaviour is assembled from universal components.</summary>
public abstract class ClientControllerEntity<TModel, TDefinition> : ClientControllerDef<TModel, TDefinition>, IComponentContainer
    where TModel : class, IModel
    where TDefinition : class, IDefinition
{
    /// <summary>Set by the template.</summary>
    public UniversalComponentContainer ComponentContainer { get; set; } = null!;

    protected override void CustomInit()
    {
        base.CustomInit();
        Inject(ComponentContainer);
        ComponentContainer.Init(PrepareComponent);
    }

    protected override void CustomUninit()
    {
        base.CustomUninit();
        ComponentContainer.Uninit();
    }

    /// <summary>
    /// Each injection needs both sides: a componented model or definition in this view, and a
    /// component that implements the matching interface. Otherwise that part is skipped without an
    /// error, and neither check depends on the other.
    /// </summary>
    void PrepareComponent(IComponent component)
    {
        if (Model is ComponentedNetworkModel model && component is INetworkModelInjected modelReader)
            modelReader.Inject(model);
        if (Definition is IDefinitionComponented definition && component is IComponentedDefinitionInjected definitionReader)
            definitionReader.Inject(definition);
    }
}
