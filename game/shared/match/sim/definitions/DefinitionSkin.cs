using ApplicationSystems.DataModels;

namespace Game.Match;

/// <summary>A character skin.</summary>
public class DefinitionSkin : DefinitionItem, IRareItem
{
    public ResourceLink<Mesh>? Mesh;

    /// <summary>One material per submesh; empty to use the model's own.</summary>
    public List<ResourceLink<Material>> Materials = [];

    public string skinInfo = "";
    public TypeRarity rare;

    /// <summary>Bots may wear it.</summary>
    public bool useInMmRandom;

    public TypeRarity Rarity => rare;
}
