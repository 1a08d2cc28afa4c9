/*
 * Shares the lookup rules of the definition holders, so that both plain and notifying dictionaries
 * treat ids alike.
 */
using System.Diagnostics.CodeAnalysis;

namespace Game.Definitions;

static class DefinitionLookup
{
    /// <summary>
    /// The holder is used only to name its class in the error.
    /// </summary>
    public static IDefinition Get(this IDictionary<string, IDefinition> definitions, string definitionId, IDefinitionHolder holder) =>
        definitions.TryGet(definitionId, out var definition)
            ? definition
            : throw new ExceptionDefinition($"Defintion holder:{holder.GetType().Name} not contains definitionId:{definitionId}");

    public static bool TryGet(
        this IDictionary<string, IDefinition> definitions,
        string? definitionId,
        [MaybeNullWhen(false)] out IDefinition definition
    )
    {
        // An empty or null id ends the test before TryGetValue, which would throw for null, so the
        // result must be set beforehand.
        definition = null;
        return !string.IsNullOrEmpty(definitionId) && definitions.TryGetValue(definitionId, out definition);
    }

    /// <summary>
    /// Matches derived classes and implemented interfaces too, and returns a new list that callers
    /// may change.
    /// </summary>
    public static List<IDefinition> OfKind(this IEnumerable<IDefinition> definitions, Type type) =>
        [.. definitions.Where(type.IsInstanceOfType)];
}
