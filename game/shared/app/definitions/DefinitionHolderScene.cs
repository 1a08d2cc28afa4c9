/*
 * Holds the definitions of a scene and fills itself from the scene's file when the component
 * wakes. Lookups follow the same rules as in the other holders, through DefinitionLookup.
 * DefinitionAggregator searches it only after SetSceneDefinitionHolder was called with it.
 */
using System.Diagnostics.CodeAnalysis;

namespace Game.Definitions;

/// <summary>The definitions of one scene, including those from its file. They are visible to the application while attached.</summary>
public class DefinitionHolderScene : Component, IDefinitionHolder
{
    public readonly NotifierDictionary<string, IDefinition> definitionPrefabs = [];

    public IDefinition this[string definitionId] => definitionPrefabs.Get(definitionId, this);

    public bool TryGetDefinition(string? definitionId, [MaybeNullWhen(false)] out IDefinition definition) =>
        definitionPrefabs.TryGet(definitionId, out definition);

    public List<IDefinition> GetDefinitions(Type type) => definitionPrefabs.Values.OfKind(type);

    public IEnumerator<KeyValuePair<string, IDefinition>> GetEnumerator() => definitionPrefabs.GetEnumerator();

    protected override void Woken()
    {
        // The scene's name selects the file. A mistake in it throws before anything is added.
        foreach (var (id, definition) in DefinitionFiles.LoadScene(World.Resources, Object.Scene.Name))
            definitionPrefabs.Add(id, definition);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
