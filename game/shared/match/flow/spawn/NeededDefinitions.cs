using Game.Definitions;

namespace Game.Match;

static class NeededDefinitions
{
    /// <summary>The first definition of a class that a service of the battle can't do without.</summary>
    public static T GetNeeded<T>(this IDefinitionHolder definitions, object service, string what)
        where T : class, IDefinition =>
        definitions.GetDefinitions(typeof(T)) is [T first, ..]
            ? first
            : throw new ExceptionDefinition($"{service.GetType().Name}. Not found {what} definition");
}
