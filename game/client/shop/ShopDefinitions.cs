namespace Game.Client;

/// <summary>The questions that the shop's screens ask of the definitions.</summary>
public static class ShopDefinitions
{
    extension(IDefinitionHolder definitions)
    {
        /// <summary>What a shop item gives; empty if it has no list.</summary>
        public List<InventoryItem> GetContent(string? id) =>
            definitions.TryGetDataTypedComponent<ItemList>(id, out var list) ? list.content : [];

        public bool IsUsedImmediately(string id) => definitions.TryGetDataTypedComponent<ItemUseImmediately>(id, out var use) && use.enable;

        /// <summary>The name and picture of an item or a box; null for anything else.</summary>
        public ItemPreview? FindLook(string id) =>
            definitions.TryGetTypedDefinition<DefinitionItem>(id, out var item)
                ? new() { nameKey = item.nameKey, uiSprite = item.uiSmallSprite }
            : definitions.TryGetDataTypedComponent<ItemPreview>(id, out var preview) ? preview
            : null;

        public DefinitionGuiViewSettings GetViewSettings() => (DefinitionGuiViewSettings)definitions[DefinitionConst.guiViewSettings];

        public IShopNode GetShopRoot() => definitions.RequireComponent<ShopTreeView>(DefinitionConst.definitionShopNew).rootNode;

        public T RequireComponent<T>(string id) =>
            definitions.TryGetDataTypedComponent<T>(id, out var component)
                ? component
                : throw new ExceptionDefinition($"The definition \"{id}\" needs a {typeof(T).Name} component.");
    }
}
