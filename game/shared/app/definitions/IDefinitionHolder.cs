using System.Diagnostics.CodeAnalysis;

namespace Game.Definitions;

/// <summary>Definitions by their ids.</summary>
public interface IDefinitionHolder : IEnumerable<KeyValuePair<string, IDefinition>>
{
    /// <summary>Fails with an <see cref="ExceptionDefinition"/> if there is none of that id.</summary>
    IDefinition this[string definitionId] { get; }

    /// <summary>False for a missing or empty id too.</summary>
    bool TryGetDefinition(string? definitionId, [MaybeNullWhen(false)] out IDefinition definition);

    /// <summary>Returns all definitions assignable to the type.</summary>
    List<IDefinition> GetDefinitions(Type type);
}

public class ExceptionDefinition(string message) : Exception(message);
