/*
 * Feeds the model of an item page and reports the player's wishes upward. The setters only write
 * to the model, which the view follows, and CustomInit forwards the back click of the inner top
 * panel and the select click of the view as intents that the owner listens to.
 */
using Client;

namespace Game.GuiSystem.UI;

/// <summary>A page about one item. Its owner fills it and decides what its buttons do.</summary>
public class GuiControllerItemInfo : GuiControllerShooterBase<GuiModelItemInfo>
{
    public GameEvent<GameEventArgs> IntentGoToBack { get; } = new();
    public GameEvent<GameEventArgs> IntentSelect { get; } = new();

    public void SetUpgradeAvailable(bool isAvailable) => ViewModel.UpgradeAvailable.Value = isAvailable;

    public void SetOpenRules(string text) => ViewModel.OpenRulesText.Value = text;

    public void SetTmpSprite(Sprite? sprite) => ViewModel.TmpSprite.Value = sprite;

    public void SetIsOpened(bool isOpened) => ViewModel.IsOpened.Value = isOpened;

    public void SetTitle(string text) => ViewModel.Title.Value = text;

    public void SetLevel(string text) => ViewModel.Level.Value = text;

    public void SetInfo(List<GuiModelInfoField> fields)
    {
        // Cleared first, because AddRange appends; both calls raise events that the view uses to
        // drop and rebuild its rows.
        ViewModel.InfoFields.Clear();
        ViewModel.InfoFields.AddRange(fields);
    }

    protected override void CustomInit()
    {
        var topPanel = CreateInnerController<GuiControllerTopPanel, GuiModelTopPanel>(ViewModel.ModelTopPanel);
        topPanel.BackButtonShow(true);
        SubscribeAggregator.Redispatch(topPanel.IntentGoToBack, IntentGoToBack);
        SubscribeAggregator.Redispatch(ViewModel.ViewOnSelect, IntentSelect);
    }
}
