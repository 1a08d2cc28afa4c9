/*
 * Turns a failed lookup of a named component into an ExceptionDefinition, so callers need not
 * handle its absence themselves.
 */
namespace Game.Match;

static class DefinitionComponentsNeeded
{
    /// <summary>Returns a required component, or throws.</summary>
    public static T GetComponent<T>(this IDefinitionComponented definition, string name) =>
        definition.TryGetComponent<T>(name, out var component)
            ? component
            : throw new ExceptionDefinition($"Definition: {definition}, not found '{name}' component");
}
