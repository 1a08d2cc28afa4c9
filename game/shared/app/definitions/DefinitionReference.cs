namespace Game.Definitions;

/// <summary>A reference to a definition id, and where in the content it appears.</summary>
public record DefinitionReference(string Place, string Id, DefinitionIdAttribute Attribute);
