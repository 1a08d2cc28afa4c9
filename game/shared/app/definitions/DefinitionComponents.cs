/*
 * Finds components of a definition by name, by type or by both, through the dictionary that the
 * definition caches. The typed methods return false for a component of another type instead of
 * throwing, and TryGetTypedComponent only forwards to the other lookups.
 */
using System.Diagnostics.CodeAnalysis;

namespace Game.Definitions;

public static class DefinitionComponents
{
    public static bool TryGetComponent(
        this IDefinitionComponented definition,
        string componentName,
        [MaybeNullWhen(false)] out IDefinitionComponent component
    ) => definition.Components.TryGetValue(componentName, out component);

    public static bool TryGetComponent<T>(
        this IDefinitionComponented definition,
        string componentName,
        [NotNullWhen(true)] out T? component
    )
    {
        // A component that has the name but is not a T counts as missing, just like an absent
        // name.
        component = definition.Components.GetValueOrDefault(componentName) is T found ? found : default;
        return component is not null;
    }

    public static bool TryGetTypedComponent<T>(
        this IDefinitionComponented definition,
        string componentName,
        [NotNullWhen(true)] out T? component
    ) => definition.TryGetComponent(componentName, out component);

    public static bool TryGetTypedComponent<T>(this IDefinitionComponented definition, [NotNullWhen(true)] out T? component) =>
        definition.TryGetComponentByType(out component);

    /// <summary>Finds the first component of the type.</summary>
    public static bool TryGetComponentByType<T>(this IDefinitionComponented definition, [NotNullWhen(true)] out T? component)
    {
        // T may be an interface or base class. If several components fit, the one declared first
        // is returned.
        component = definition.Components.Values.OfType<T>().FirstOrDefault();
        return component is not null;
    }
}
