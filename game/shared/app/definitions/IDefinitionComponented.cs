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
    /// <summary>The components by name in declaration order, cached at first use.</summary>
    IReadOnlyDictionary<string, IDefinitionComponent> Components { get; }
}
