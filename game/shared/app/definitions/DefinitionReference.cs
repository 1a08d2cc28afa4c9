namespace Game.Definitions;

/// <summary>A place in the content that names a definition.</summary>
public record DefinitionReference(string Place, string Id, DefinitionIdAttribute Attribute);
