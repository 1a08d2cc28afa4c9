namespace Game.Match;

static class NeededDefinitions
{
    /// <summary>Returns the first definition of a type, or throws an error that names the service that needs it.</summary>
    public static T GetNeeded<T>(this IDefinitionHolder definitions, object service, string what)
        where T : class, IDefinition =>
        definitions.GetDefinitions(typeof(T)) is [T first, ..]
            ? first
            : throw new ExceptionDefinition($"{service.GetType().Name}. Not found {what} definition");
}
