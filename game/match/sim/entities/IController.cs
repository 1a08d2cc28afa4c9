using ApplicationSystems;
using Engine;
using EngineCore.NotifierTypes;
using Game.Definitions;

namespace Game.Match;

/// <summary>Drives one model of a battle on the server.</summary>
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

/// <summary>Has an object in the scene.</summary>
public interface IControllerMapObject
{
    Transform Root { get; }
    void SetTransform(Transform transform);
}

/// <summary>Makes controllers of one kind together with their models, and keeps them until they are removed.</summary>
public interface IManagerController
{
    /// <summary>Whoever hears of a new one finds it ready to use.</summary>
    NotifierDictionary<ID, IControllerDef> Controllers { get; }

    /// <summary>One that the clients hear of.</summary>
    IControllerDef CreateNetworkController(string definitionId, Action<IControllerDef>? hookBeforeInit = null);

    /// <summary>One that only the server knows.</summary>
    IControllerDef CreateLocalController(string definitionId, Action<IControllerDef>? hookBeforeInit = null);

    /// <summary>Does nothing if there is none.</summary>
    void RemoveController(ID id);
}
