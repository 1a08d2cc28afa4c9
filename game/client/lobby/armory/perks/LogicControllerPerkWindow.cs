using Client;

namespace Game.Client;

/// <summary>Shows the perks of one weapon and describes the chosen one.</summary>
public class LogicControllerPerkWindow(
    GUIManager guiManager,
    IDefinitionHolder definitionHolder,
    ManagerLocalization localization,
    AnalyticsArmory analytics
) : LogicControllerBase
{
    readonly DefinitionArmory _armoryDefinition = (DefinitionArmory)definitionHolder[DefinitionConst.definitionArmory];
    GuiControllerPerksWindow? _controller;

    /// <summary>Replaces the window that is open.</summary>
    public void Open(string itemId, int perkIndex)
    {
        analytics.OpenPerk(itemId, perkIndex);
        Close();
        _controller = guiManager.CreateDialog<GuiControllerPerksWindow, GuiViewPerksWindow, GuiModelPerksWindow>(
            GUIMap.ViewPerksInfo,
            ShowDialogOptions.DefaultScreenOption
        );
        SubscribeAggregator.ListenEvent(_controller.OnCloseClick, (_, _) => Close());
        SubscribeAggregator.ListenEvent(_controller.Perks.IntentShowInfo, (_, args) => SelectPerk(args.Key, args.value));
        foreach (var (index, perk) in _armoryDefinition.GetPerks(itemId).Index())
            _controller.Perks.PerkAddOrUpdate(itemId, index, perk.icon?.Value);
        SelectPerk(itemId, perkIndex);
    }

    public void Close()
    {
        SubscribeAggregator.Unsubscribe();
        _controller?.Close();
        _controller = null;
    }

    protected override void CustomUninit() => Close();

    void SelectPerk(string itemId, int index)
    {
        var definition = definitionHolder[itemId];
        var perk = _armoryDefinition.GetPerks(itemId)[index];
        _controller!.Perks.PerkSetSelect(GuiControllerPerkList.GetKey(itemId, index));
        _controller.SetPerkName(localization.GetTranslate(perk.localizeTitle));
        _controller.SetPerkDescription(
            localization.GetTranslate(perk.localizeKey, [.. perk.perkValues.Select(value => value.GetValue(definition))])
        );
    }
}
