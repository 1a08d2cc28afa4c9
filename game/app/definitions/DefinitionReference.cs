namespace Game.Definitions;

/// <summary>Marks a member, a text or a list of texts, that holds ids of definitions. Content that names a missing one is refused.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class DefinitionIdAttribute : Attribute
{
    public virtual string? FindFault(IDefinition definition) => null;
}

/// <summary>Wants definitions of a type that have a component of a type.</summary>
public class DefinitionLinkAttribute(Type type, Type? componentType = null) : DefinitionIdAttribute
{
    public override string? FindFault(IDefinition definition)
    {
        if (!type.IsInstanceOfType(definition))
            return $"is no {type.Name}";
        if (componentType is not null && !(definition is IDefinitionComponented componented && componented.Components.Values.Any(componentType.IsInstanceOfType)))
            return $"has no {componentType.Name}";
        return null;
    }
}

/// <summary>A place in the content that names a definition.</summary>
public record DefinitionReference(string Place, string Id, DefinitionIdAttribute Attribute);
