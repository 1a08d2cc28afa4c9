namespace Game.Client;

/// <summary>A picture with a caption and a count.</summary>
public class LogicControllerPreviewMicro(ManagerLocalization localization, IDefinitionHolder definitions)
    : LogicControllerPreviewPart<GuiControllerPreviewMicro>(ElemName)
{
    public const string ElemName = "viewMicro";

    public void SetInfo(string definitionId, ShopPreviewScreen.ItemSpriteAndText info)
    {
        if (info.type == TypeStyle.Self)
        {
            Elem.Set(Translate(info.textKey), info.sprite?.Value);
            var count = info.showItemsCount ? definitions.GetContent(definitionId).FirstOrDefault()?.itemCount ?? -1 : -1;
            Elem.SetWidgetCount(count > 0, $"x{count}");
        }
        else if (definitions.TryGetDataTypedComponent<ItemShowcase>(info.showCaseLink, out var showcase))
        {
            Elem.Set(Translate(showcase.nameKey), showcase.uiSprite?.Value);
        }
    }

    string Translate(string key) => key.Length == 0 ? "" : localization.GetTranslate(key);
}
