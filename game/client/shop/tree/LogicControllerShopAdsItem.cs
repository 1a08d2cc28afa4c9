namespace Game.Client;

/// <summary>The tile of an item that a video pays for. It is always shown as unavailable and ignores clicks.</summary>
public class LogicControllerShopAdsItem(ManagerLocalization localization, IDefinitionHolder definitions) : LogicControllerShopLeaf
{
    protected override void CustomInit()
    {
        CreateView(definitions.RequireComponent<SimpleStyle>(DefinitionConst.btnYellow));
        View.SetButtonStyle(definitions.RequireComponent<SimpleStyle>(DefinitionConst.btnGrey));
        View.SetPrice(localization.GetTranslate("key_open"), null);
    }
}
