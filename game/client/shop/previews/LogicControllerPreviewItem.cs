namespace Game.Client;

/// <summary>One large item with its name, and its count or rarity.</summary>
public class LogicControllerPreviewItem(IDefinitionHolder definitions, ManagerLocalization localization)
    : LogicControllerPreviewPart<GuiControllerPreviewItemElem>(ElemName)
{
    public const string ElemName = "viewItemPreview";

    public void SetInfo(InventoryItem item)
    {
        if (ItemLook.Find(item, definitions, localization) is not { } look)
            return;
        var value = look.IsUnique
            ? localization.GetTranslate(definitions.GetViewSettings().GetRareKey(look.Style.rarity))
            : $"x{item.itemCount}";
        Elem.SetPreviewInfo(look.Name, $"<color=#{ItemLook.ToHex(look.Style.textColor)}>{value}");
        Elem.Item.Show(look);
    }

    public void PreviewItemsShowAnimate(AnimateArgs args) => Elem.ShowAnimate(args);
}
