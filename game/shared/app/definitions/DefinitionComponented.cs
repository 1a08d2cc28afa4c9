namespace Game.Definitions;

/// <summary>A definition that is the sum of its components.</summary>
public class DefinitionComponented : DefinitionAsset, IDefinitionComponented
{
    public List<IDefinitionComponent> components = [];

    public IReadOnlyDictionary<string, IDefinitionComponent> Components =>
        field ??= components.ToDictionary(component => component.ComponentName);
}

/// <summary>The same for a definition that may stand in a scene.</summary>
public class DefinitionComponentedEngineComponent : DefinitionBase, IDefinitionComponented
{
    public List<IDefinitionComponent> components = [];

    public IReadOnlyDictionary<string, IDefinitionComponent> Components =>
        field ??= components.ToDictionary(component => component.ComponentName);
}
