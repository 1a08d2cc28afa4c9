namespace Game.Match;

public interface IControllerDef : IControllerModeled
{
    ID ID { get; }
    IDefinition Definition { get; }
    void Set(IDefinition definition);
}

/// <summary>A registry: makes, keeps and ends the controllers of one kind of entity.</summary>
public interface IManagerController<TController>
    where TController : class, IControllerDef
{
    NotifierDictionary<ID, TController> Controllers { get; }

    /// <summary>Creates a controller with a replicated model. The hook runs before it is initialised.</summary>
    TController CreateNetworkController(string definitionId, Action<TController>? hookBeforeInit = null);

    /// <summary>Creates a controller with a server-only model.</summary>
    TController CreateLocalController(string definitionId, Action<TController>? hookBeforeInit = null);

    void RemoveController(ID id);
}
