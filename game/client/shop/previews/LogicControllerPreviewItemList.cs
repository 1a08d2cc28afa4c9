namespace Game.Client;

/// <summary>One tile for each item, coloured by its rarity.</summary>
public class LogicControllerPreviewItemList(IDefinitionHolder definitions, ManagerLocalization localization)
    : LogicControllerPreviewPart<GuiControllerPreviewItems>(ElemName)
{
    public const string ElemName = "viewItems";

    /// <summary>Tiles of earlier calls stay. An id without a definition is skipped.</summary>
    public void PreviewItemsSet(List<InventoryItem> items)
    {
        foreach (var item in items)
            if (ItemLook.Find(item, definitions, localization) is { } look)
                Elem.AddItem(item.itemId).Show(look);
    }

    public void PreviewItemsShowAnimate(AnimateArgs args) => Elem.ShowAnimate(args);
}
