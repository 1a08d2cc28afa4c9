using ApplicationSystems;
using Engine;
using EngineCore.NotifierTypes;
using Game.Definitions;

namespace Game.Match;

/// <summary>Drives one entity of a match. A registry makes it, gives it what it works on, and ends it.</summary>
public interface IController
{
    void Init();
    void Uninit();
}

public interface IControllerModeled : IController
{
    void Set(IModel model);
}

public interface IControllerDef : IControllerModeled
{
    ID ID { get; }
    IDefinition Definition { get; }
    void Set(IDefinition definition);
}

/// <summary>A controller whose entity stands in the scene.</summary>
public interface IControllerMapObject
{
    Transform Root { get; }
    void SetTransform(Transform transform);
}

/// <summary>A registry: makes, keeps and ends the controllers of one kind of entity.</summary>
public interface IManagerController
{
    NotifierDictionary<ID, IControllerDef> Controllers { get; }

    /// <summary>For an entity that the players see. The hook may set the controller up before it is initialised.</summary>
    IControllerDef CreateNetworkController(string definitionId, Action<IControllerDef>? hookBeforeInit = null);

    /// <summary>For an entity that only the server knows.</summary>
    IControllerDef CreateLocalController(string definitionId, Action<IControllerDef>? hookBeforeInit = null);

    void RemoveController(ID id);
}
