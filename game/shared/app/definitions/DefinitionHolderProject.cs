namespace Game.Definitions;

/// <summary>The definitions that all scenes share.</summary>
public class DefinitionHolderProject(Dictionary<string, IDefinition> definitionPrefabs) : DefinitionHolderBase(definitionPrefabs)
{
    public bool ExistDefinition(string definitionId) => TryGetDefinition(definitionId, out _);
}
