namespace Game.Definitions;

/// <summary>Requires the referenced definition to have a type and, optionally, a component.</summary>
public class DefinitionLinkAttribute(Type type, Type? componentType = null) : DefinitionIdAttribute
{
    public override string? FindFault(IDefinition definition)
    {
        if (!type.IsInstanceOfType(definition))
            return $"is no {type.Name}";
        if (
            componentType is not null
            && !(definition is IDefinitionComponented componented && componented.Components.Values.Any(componentType.IsInstanceOfType))
        )
            return $"has no {componentType.Name}";
        return null;
    }
}
