namespace Game.Definitions;

/// <summary>A named part of a definition.</summary>
public interface IDefinitionComponent
{
    /// <summary>Unique within its definition.</summary>
    string ComponentName { get; }
}

/// <summary>A definition made of named parts.</summary>
public interface IDefinitionComponented
{
    /// <summary>By name, in the order of the definition, as they were at the first use.</summary>
    IReadOnlyDictionary<string, IDefinitionComponent> Components { get; }
}
