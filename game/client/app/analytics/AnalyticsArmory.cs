/*
 * Reports what players do in the armory. AnalyticsFiller adds the player's base fields to the
 * opening event, but not to the perk event.
 */
namespace Client;

public class AnalyticsArmory(IAnalyticsManager analytics)
{
    public const string OpenedEvent = "armory_opened";

    /// <summary>
    /// Slots are numbered from 1 in the order of GetWeapons, so the first weapon goes out as
    /// item_slot_1.
    /// </summary>
    public void ArmoryOnOpen(ModelPreset selectedPreset) =>
        analytics.Send(
            OpenedEvent,
            [
                ("skin_selected", selectedPreset.GetSkin()),
                .. selectedPreset.GetWeapons().Select((weapon, slot) => ($"item_slot_{slot + 1}", (object?)weapon)),
            ]
        );

    public void OpenPerk(string definitionId, int perk) =>
        analytics.Send("armory_open_perk", ("item_def", definitionId), ("perk_num", perk));
}
