/*
 * Opens the perks window, fills it with the icons of a weapon's perks and passes each choice to
 * SelectPerk. Open makes the first choice itself and clicks on an icon make the later ones, so
 * both take the same path.
 */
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
    readonly OwnedDialog<GuiControllerPerksWindow> _window = new();

    /// <summary>Replaces the window that is open.</summary>
    public void Open(string itemId, int perkIndex)
    {
        // Reported once per opening; perks picked later in the window are not reported here.
        analytics.OpenPerk(itemId, perkIndex);
        var window = _window.Open(guiManager, GUIMap.ViewPerksInfo, ShowDialogOptions.DefaultScreenOption);
        _window.Subscriptions.ListenEvent(window.OnCloseClick, (_, _) => Close());
        _window.Subscriptions.ListenEvent(window.Perks.IntentShowInfo, (_, args) => SelectPerk(args.Key, args.value));
        foreach (var (index, perk) in _armoryDefinition.GetPerks(itemId).Index())
            window.Perks.PerkAddOrUpdate(itemId, index, perk.icon?.Value);
        // Needs the icons added above, since it frames one of them.
        SelectPerk(itemId, perkIndex);
    }

    public void Close() => _window.Close();

    protected override void CustomUninit() => Close();

    void SelectPerk(string itemId, int index)
    {
        var definition = definitionHolder[itemId];
        // The index must lie within the weapon's perks, otherwise this throws.
        var perk = _armoryDefinition.GetPerks(itemId)[index];
        var window = _window.Current!;
        window.Perks.PerkSetSelect(GuiControllerPerkList.GetKey(itemId, index));
        window.SetPerkName(localization.GetTranslate(perk.localizeTitle));
        // The perk's values are computed from the weapon's definition and passed to the text in
        // their order.
        window.SetPerkDescription(
            localization.GetTranslate(perk.localizeKey, [.. perk.perkValues.Select(value => value.GetValue(definition))])
        );
    }
}
