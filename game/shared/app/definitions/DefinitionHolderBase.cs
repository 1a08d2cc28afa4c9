/*
 * Answers lookups from the dictionary given to the constructor, leaving the rules for ids to
 * DefinitionLookup. The dictionary is not copied, so entries that DefinitionHolderManual adds to
 * it later are found here at once.
 */
using System.Diagnostics.CodeAnalysis;

namespace Game.Definitions;

public abstract class DefinitionHolderBase(Dictionary<string, IDefinition> definitions) : IDefinitionHolder
{
    public IDefinition this[string definitionId] => definitions.Get(definitionId, this);

    public bool TryGetDefinition(string? definitionId, [MaybeNullWhen(false)] out IDefinition definition) =>
        definitions.TryGet(definitionId, out definition);

    public List<IDefinition> GetDefinitions(Type type) => definitions.Values.OfKind(type);

    public IEnumerator<KeyValuePair<string, IDefinition>> GetEnumerator() => definitions.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
