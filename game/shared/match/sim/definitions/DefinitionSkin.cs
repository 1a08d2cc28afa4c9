using App;
using ApplicationSystems.DataModels;
using Engine;

namespace Game.Match;

/// <summary>What a character looks like.</summary>
public class DefinitionSkin : DefinitionItem, IRareItem
{
    public ResourceLink<Mesh>? Mesh;

    /// <summary>One for each part of the mesh; none for those of its model.</summary>
    public List<ResourceLink<Material>> Materials = [];

    public string skinInfo = "";
    public TypeRarity rare;

    /// <summary>Bots may wear it.</summary>
    public bool useInMmRandom;

    public TypeRarity Rarity => rare;
}
