using System.Numerics;
using App;
using Engine;
using Game.Core;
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

public class DefinitionMapObjectComponent : IDefinitionComponentMapObject
{
    public ResourceLink<SceneObject>? ServerTemplate { get; set; }

    public ResourceLink<SceneObject>? ClientTemplate { get; set; }

    public string ComponentName => "DefinitionMapObject";
}

public class DefinitionComponentMapObjectStaticMarker : IDefinitionComponentMapObjectStatic
{
    public string ComponentName => Constants.Components.MAP_OBJECT_STATIC;
}

/// <summary>A component that its definition names.</summary>
public abstract class DefinitionNamedComponent : IDefinitionComponent
{
    public string ComponentName { get; set; } = "";
}

public class DefinitionComponentView : DefinitionNamedComponent, IViewDefinition
{
    public ResourceLink<SceneObject>? ViewTemplate { get; set; }
}

public class DefinitionComponentFloat : DefinitionNamedComponent
{
    public float Value;
}

public class DefinitionComponentString : DefinitionNamedComponent
{
    public string Value = "";
}

public class DefinitionComponentVector3 : DefinitionNamedComponent
{
    public Vector3 Value;
}

public class DefinitionComponentCharacterRaycastSelector : DefinitionNamedComponent
{
    public SelectorCharactersRaycast Selector = new();
}

public class DefinitionComponentCharacterSpherecastSelector : DefinitionNamedComponent
{
    public SelectorCharactersSphereCast Selector = new();
}

/// <summary>The power of a blast by distance. At least one step; they go up in their radius.</summary>
public class DefinitionAOEPowerSteps : DefinitionNamedComponent
{
    public List<PowerStep> PowerSteps = [];

    public class PowerStep
    {
        /// <summary>What the damage is multiplied with.</summary>
        public float Modifier;

        /// <summary>Metres up to which it holds.</summary>
        public float Radius;
    }
}
