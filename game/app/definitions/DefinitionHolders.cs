/*
 * Finds definitions by id or by type for code, project and scene. The manual and project holders
 * wrap a dictionary handed to them, while the scene holder owns one and fills it from the scene's
 * file when woken. All of them pass their lookups to DefinitionLookup, so a missing id is treated
 * alike everywhere: the indexer throws and TryGetDefinition returns false.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;
using Engine;
using EngineCore.NotifierTypes;

namespace Game.Definitions;

/// <summary>
/// Holds the given dictionary itself, not a copy, so later changes to it show in every lookup.
/// </summary>
public abstract class DefinitionHolderBase(Dictionary<string, IDefinition> definitions) : IDefinitionHolder
{
    public IDefinition this[string definitionId] => definitions.Get(definitionId, this);

    public bool TryGetDefinition(string? definitionId, [MaybeNullWhen(false)] out IDefinition definition) => definitions.TryGet(definitionId, out definition);

    public List<IDefinition> GetDefinitions(Type type) => definitions.Values.OfKind(type);

    public IEnumerator<KeyValuePair<string, IDefinition>> GetEnumerator() => definitions.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

/// <summary>Definitions that code adds at run time.</summary>
public class DefinitionHolderManual(Dictionary<string, IDefinition> definitions) : DefinitionHolderBase(definitions)
{
    /// <summary>
    /// The same dictionary that the base class reads, so whatever is written here is found there at
    /// once.
    /// </summary>
    readonly Dictionary<string, IDefinition> _definitions = definitions;

    /// <summary>Those that it brings with it as well.</summary>
    public void AddOrReplaceDefinition(IDefinition definition)
    {
        // The definition goes in first, so one that it brings along under the same id replaces it.
        // Those brought along are not asked for further ones.
        AddOrReplaceDefElem(definition);
        if (definition is IDefinitionExtender extender)
            extender.ExtendDefinition.ForEach(AddOrReplaceDefElem);
    }

    /// <summary>
    /// The id is read once, at this moment; a later change of it does not move the entry.
    /// </summary>
    public void AddOrReplaceDefElem(IDefinition definition) => _definitions[definition.DefinitionId] = definition;
}

/// <summary>The definitions that all scenes share.</summary>
public class DefinitionHolderProject(Dictionary<string, IDefinition> definitionPrefabs) : DefinitionHolderBase(definitionPrefabs)
{
    public bool ExistDefinition(string definitionId) => TryGetDefinition(definitionId, out _);
}

/// <summary>The definitions of one scene, known to an application for as long as it attaches them. Those in the scene's file are there from the start.</summary>
public class DefinitionHolderScene : Component, IDefinitionHolder
{
    public readonly NotifierDictionary<string, IDefinition> definitionPrefabs = [];

    public IDefinition this[string definitionId] => definitionPrefabs.Get(definitionId, this);

    public bool TryGetDefinition(string? definitionId, [MaybeNullWhen(false)] out IDefinition definition) => definitionPrefabs.TryGet(definitionId, out definition);

    public List<IDefinition> GetDefinitions(Type type) => definitionPrefabs.Values.OfKind(type);

    public IEnumerator<KeyValuePair<string, IDefinition>> GetEnumerator() => definitionPrefabs.GetEnumerator();

    /// <summary>
    /// Until this has run, the definitions of the scene's file are not found.
    /// </summary>
    protected override void Woken()
    {
        foreach (var (id, definition) in DefinitionFiles.LoadScene(World.Resources, Object.Scene.Name))
            definitionPrefabs.Add(id, definition);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

static class DefinitionLookup
{
    /// <summary>
    /// The holder serves only to name its type in the error.
    /// </summary>
    public static IDefinition Get(this IDictionary<string, IDefinition> definitions, string definitionId, IDefinitionHolder holder) =>
        definitions.TryGet(definitionId, out var definition)
            ? definition
            : throw new ExceptionDefinition($"Defintion holder:{holder.GetType().Name} not contains definitionId:{definitionId}");

    public static bool TryGet(this IDictionary<string, IDefinition> definitions, string? definitionId, [MaybeNullWhen(false)] out IDefinition definition)
    {
        // Set beforehand because a null or empty id skips the dictionary, which would throw on a
        // null key.
        definition = null;
        return !string.IsNullOrEmpty(definitionId) && definitions.TryGetValue(definitionId, out definition);
    }

    /// <summary>
    /// Subclasses and implementers of an interface match too. The list is new, so changing it
    /// leaves the holder untouched.
    /// </summary>
    public static List<IDefinition> OfKind(this IEnumerable<IDefinition> definitions, Type type) => [.. definitions.Where(type.IsInstanceOfType)];
}
