namespace Game.Definitions;

/// <summary>Marks a member, a text or a list of texts, that holds ids of definitions. Content that names a missing one is refused.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class DefinitionIdAttribute : Attribute
{
    public virtual string? FindFault(IDefinition definition) => null;
}
