namespace Game.Components;

/// <summary>A piece of behaviour on the view of an entity. It starts and stops with the entity's controller.</summary>
public interface IComponent
{
    /// <summary>Empty for a component that is found by its type only.</summary>
    string ID { get; }

    void Init(UniversalComponentContainer container);

    void Uninit();
}

/// <summary>A controller whose view carries components.</summary>
public interface IComponentContainer
{
    UniversalComponentContainer ComponentContainer { get; }
}

/// <summary>A component that receives the entity's model before it starts.</summary>
public interface INetworkModelInjected
{
    void Inject(ComponentedNetworkModel model);
}

/// <summary>A component that receives the entity's definition before it starts.</summary>
public interface IComponentedDefinitionInjected
{
    void Inject(IDefinitionComponented definition);
}
