using ApplicationSystems.DataModels;

namespace Game.Match;

/// <summary>A character skin.</summary>
public class DefinitionSkin : DefinitionItem, IRareItem, IListedDefinition
{
    public ResourceLink<Mesh>? Mesh;

    /// <summary>One material per submesh; empty to use the model's own.</summary>
    public List<ResourceLink<Material>> Materials = [];

    public string skinInfo = "";
    public TypeRarity rare;

    /// <summary>Bots may wear it.</summary>
    public bool useInMmRandom;

    public TypeRarity Rarity => rare;

    /// <summary>Whoever has a skin can put it on only in the armory.</summary>
    public IEnumerable<string> FindMissingEntries(IDefinitionHolder definitions)
    {
        if (
            definitions.TryGetTypedDefinition<DefinitionGameMeta>(DefinitionConst.definitionGameMeta, out var meta)
            && meta.FindItem(DefinitionId) is not null
            && definitions.TryGetTypedDefinition<DefinitionArmory>(DefinitionConst.definitionArmory, out var armory)
            && !armory.filters.Exists(filter => filter.itemList.Exists(item => item.definitionId == DefinitionId))
        )
            yield return "needs a row in armory.json, filters. If only bots wear it, take it out of gameMeta.json, gameItems.";
    }
}
