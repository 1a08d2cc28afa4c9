/*
 * Adds typed lookups to every definition holder. They go from an id to a definition and on to one
 * of its components, and a wrong type at either step gives false, the same as a missing entry.
 * HardGetAllComponents instead searches all plain componented definitions for one kind of
 * component.
 */
using System.Diagnostics.CodeAnalysis;

namespace Game.Definitions;

/// <summary>A component together with the id of its definition.</summary>
public class ComponentHelper<T>(string id, T component)
{
    public string Id { get; } = id;
    public T Component { get; } = component;
}

public static class DefinitionHolderExtensions
{
    public static bool TryGetTypedDefinition<T>(this IDefinitionHolder holder, string? definitionId, [NotNullWhen(true)] out T? definition)
    {
        definition = holder.TryGetDefinition(definitionId, out var found) && found is T typed ? typed : default;
        return definition is not null;
    }

    public static bool TryGetDataComponent<T>(
        this IDefinitionHolder holder,
        string? definitionId,
        string componentName,
        [NotNullWhen(true)] out T? component
    )
    {
        // Set first because the component lookup is skipped when no componented definition has the
        // id.
        component = default;
        return holder.TryGetTypedDefinition<IDefinitionComponented>(definitionId, out var definition)
            && definition.TryGetComponent(componentName, out component);
    }

    /// <summary>Finds a component only if it is named like its class.</summary>
    public static bool TryGetDataTypedComponent<T>(
        this IDefinitionHolder holder,
        string? definitionId,
        [NotNullWhen(true)] out T? component
    ) => holder.TryGetDataComponent(definitionId, typeof(T).Name, out component);

    /// <summary>
    /// Definitions of type DefinitionComponentedEngineComponent are left out, as that class does
    /// not derive from DefinitionComponented.
    /// </summary>
    public static List<ComponentHelper<T>> HardGetAllComponents<T>(this IDefinitionHolder holder)
        where T : IDefinitionComponent, new()
    {
        // The name is an instance property, so a blank instance is made to ask for it. This also
        // finds a RareItemComponent, which is named "RareItemType" and would be missed under its
        // class name.
        var name = new T().ComponentName;
        List<ComponentHelper<T>> found = [];
        foreach (var definition in holder.GetDefinitions(typeof(DefinitionComponented)).Cast<DefinitionComponented>())
            if (definition.TryGetComponent<T>(name, out var component))
                found.Add(new(definition.DefinitionId, component));
        return found;
    }
}
