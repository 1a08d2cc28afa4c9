/*
 * Runs a coroutine that waits until the battle has loaded, the start screen has been shown and the
 * player's state exists, then reports once. Weapons, skin and consumables come from the player's
 * first preset. Without a preset only a crash report goes out, whereas a consumable missing from
 * the inventory causes a crash report and the event is still sent.
 */
using Game.Utilities;
using Keys = Game.Core.Constants.Analytics.EventKeys;

namespace Client;

/// <summary>Reports, once the player is in the match, how long that took and what the player carries.</summary>
public class EnterBattleAnalyticsTracker(
    IAnalyticsManager analytics,
    ManagerMatchPlayerStateContainer player,
    ManagerNetworkModelGlobalGameData game,
    World world
) : GameAnalyticsTracker
{
    static readonly (int Below, int Step)[] _amountSteps = [(10, 1), (20, 3), (50, 10), (100, 25), (300, 50)];

    protected override void CustomInit() => ProcessAggregator.RegisterIEnumerateProcessor(ReportWhenEntered());

    IEnumerator ReportWhenEntered()
    {
        while (!game.ClientTimeBattleLoad.Happened || !game.OnShowStartBattleScreen.Happened || player.PlayerState is null)
            yield return null;
        if (player.PlayerState.presets is [var preset, ..])
            Report(player.PlayerState, preset);
        else
            analytics.SendCrashReport(Constants.Analytics.Errors.PRESETS_ERROR, $"PlayerID: {player.PlayerID}. Pressets count = 0");
    }

    void Report(ModelPlayerState state, ModelPreset preset)
    {
        var report = new EnterBattleAnalyticsEvent(analytics);
        report.Set(Keys.LOAD_TIME, (int)Math.Round((world.Clock.Local - game.ClientTimeStartTransitionToGame.Value).TotalSeconds));
        // Empty slots are left out. A lookup gives an empty sequence for a type without slots, so
        // the code below needs no check for that.
        var items = preset
            .slots.Where(slot => !string.IsNullOrEmpty(slot.content.Value))
            .ToLookup(slot => slot.type, slot => slot.content.Value!);
        // Zip stops at the shorter side: one weapon sets only WEAPON_MAIN, and a third would be
        // ignored.
        foreach (var (weapon, key) in items[TypeItem.Main].Zip([Keys.WEAPON_MAIN, Keys.WEAPON_SECOND]))
            report.Set(key, weapon);
        if (items[TypeItem.Skin].FirstOrDefault() is { } skin)
            report.Set(Keys.SKIN, skin);
        foreach (var consumable in items[TypeItem.ConsumableWeapon])
        {
            if (state.FindItem(consumable) is { } item)
                report.Set(consumable, Utils.ClampBySize(item.count.Value, _amountSteps));
            else
                analytics.SendCrashReport(Constants.Analytics.Errors.ENTER_BATTLE_PRESETS_ERROR, "Not exit in inventory");
        }
        report.Send();
    }
}
