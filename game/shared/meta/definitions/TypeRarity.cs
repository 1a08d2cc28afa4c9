/*
 * Ranks items by rarity; DefinitionGuiViewSettings expects rows for notRarity too.
 */
namespace ApplicationSystems.DataModels;

public enum TypeRarity
{
    normal = 0,
    rare = 1,
    superRare = 2,
    epic = 3,
    mythical = 4,
    legendary = 5,
    notRarity = 6,
}

public interface IRareItem
{
    TypeRarity Rarity { get; }
}
