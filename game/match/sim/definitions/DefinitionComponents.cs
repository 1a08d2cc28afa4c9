using App;
using Engine;
using Game.Definitions;

namespace Game.Match;

/// <summary>Gives an entity its object in the scene: one for the server's simulation, one for the client's eyes.</summary>
public interface IDefinitionComponentMapObject : IDefinitionComponent
{
    ResourceLink<SceneObject>? ServerTemplate { get; }
    ResourceLink<SceneObject>? ClientTemplate { get; }
}

/// <summary>Marks a map object that stands there from the beginning of the battle.</summary>
public interface IDefinitionComponentMapObjectStatic : IDefinitionComponent;

/// <summary>The component of a definition that makes its controller.</summary>
public interface IDefinitionGameControllerCreator : IDefinitionComponent
{
    IControllerDef Create();
}

public interface IViewDefinition
{
    ResourceLink<SceneObject>? ViewTemplate { get; }
}
