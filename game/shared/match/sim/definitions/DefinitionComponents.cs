namespace Game.Match;

/// <summary>Names an entity's scene templates: one for the server's simulation and one for the client.</summary>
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

/// <summary>A component whose name is given in the definition.</summary>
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

/// <summary>The damage falloff of an explosion: at least one step, in ascending order of radius.</summary>
public class DefinitionAOEPowerSteps : DefinitionNamedComponent
{
    public List<PowerStep> PowerSteps = [];

    public class PowerStep
    {
        /// <summary>The damage factor.</summary>
        public float Modifier;

        /// <summary>The distance in metres up to which the step applies.</summary>
        public float Radius;
    }
}
