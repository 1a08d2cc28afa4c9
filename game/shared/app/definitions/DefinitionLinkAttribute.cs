/*
 * Checks a referenced definition for its type first and then for each needed component, and
 * reports only the first fault. Derived types are accepted for both.
 */
namespace Game.Definitions;

/// <summary>Requires the referenced definition to have a type and, optionally, components.</summary>
public class DefinitionLinkAttribute(Type type, params Type[] componentTypes) : DefinitionIdAttribute
{
    public override string? FindFault(IDefinition definition)
    {
        if (!type.IsInstanceOfType(definition))
            return $"is no {type.Name}";
        // A definition without components counts as having none, so any needed one is reported
        // missing.
        var components = (definition as IDefinitionComponented)?.Components.Values ?? [];
        return componentTypes.FirstOrDefault(needed => !components.Any(needed.IsInstanceOfType)) is { } missing
            ? $"has no {missing.Name}"
            : null;
    }
}
