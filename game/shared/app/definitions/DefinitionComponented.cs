namespace Game.Definitions;

/// <summary>A definition that consists of named components.</summary>
public class DefinitionComponented : DefinitionAsset, IDefinitionComponented
{
    public List<IDefinitionComponent> components = [];

    public IReadOnlyDictionary<string, IDefinitionComponent> Components =>
        field ??= components.ToDictionary(component => component.ComponentName);
}

/// <summary>A componented definition that can be placed in a scene.</summary>
public class DefinitionComponentedEngineComponent : DefinitionBase, IDefinitionComponented
{
    public List<IDefinitionComponent> components = [];

    public IReadOnlyDictionary<string, IDefinitionComponent> Components =>
        field ??= components.ToDictionary(component => component.ComponentName);
}
