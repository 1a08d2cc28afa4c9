namespace Game.Client;

/// <summary>What a tile shows of an item. A weapon or skin is unique and shows no count.</summary>
public record ItemLook(string Name, Sprite? Sprite, int Count, bool IsUnique, bool HasLight, DefinitionGuiViewSettings.RareStyle Style)
{
    /// <summary>Null for an id that names neither an item nor a componented definition.</summary>
    public static ItemLook? Find(InventoryItem item, IDefinitionHolder definitions, ManagerLocalization localization)
    {
        if (!definitions.TryGetDefinition(item.itemId, out var definition) || definition is not (DefinitionItem or DefinitionComponented))
            return null;
        var look = definitions.FindLook(item.itemId) ?? throw new ExceptionDefinition($"Not find previewComponent for:{item.itemId}!");
        var type = (definition as DefinitionItem)?.itemType;
        var rarity = type switch
        {
            null or TypeItem.Money or TypeItem.Shard => TypeRarity.notRarity,
            TypeItem.Skin or TypeItem.Main or TypeItem.ConsumableWeapon or TypeItem.ConsumableSupport => (definition as IRareItem)?.Rarity
                ?? TypeRarity.notRarity,
            _ => throw new ExceptionDefinition($"TypeItem viewType:{type} in boxItem:{item.itemId} not supported!"),
        };
        return new(
            localization.GetTranslate(look.nameKey),
            look.uiSprite?.Value,
            item.itemCount,
            IsUniqueType(type),
            type == TypeItem.Shard,
            definitions.GetViewSettings().GetRareStyle(rarity)
        );
    }

    public static bool IsUniqueType(TypeItem? type) => type is TypeItem.Skin or TypeItem.Main;

    /// <summary>Six upper-case digits, as a colour tag takes them.</summary>
    public static string ToHex(Color color) => $"{ToByte(color.R):X2}{ToByte(color.G):X2}{ToByte(color.B):X2}";

    static int ToByte(float channel) => (int)MathF.Round(Math.Clamp(channel, 0, 1) * 255);
}
