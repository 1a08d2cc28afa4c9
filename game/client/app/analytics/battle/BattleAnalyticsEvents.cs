/*
 * Defines the reports for entering a battle and for its end. On construction the base class writes
 * a default for each listed field, and a tracker then overwrites those it has figures for through
 * Set before sending. A field without a figure thus goes out as 0 or NONE instead of being absent.
 */
using Game.Utilities;
using Keys = Game.Core.Constants.Analytics.EventKeys;

namespace Client;

/// <summary>An event with a fixed set of fields, each of which has a value from the start.</summary>
public abstract class BattleAnalyticsEvent : AnalyticsEvent
{
    protected BattleAnalyticsEvent(IAnalyticsManager analytics, params (string Key, object Value)[] fields)
        : base(analytics)
    {
        foreach (var (key, value) in fields)
            Set(key, value);
    }

    /// <summary>
    /// Adds the key if it is new, so a tracker can also report fields outside the initial list,
    /// such as one for each consumable.
    /// </summary>
    public void Set(string key, object value) => DataContainer[key] = value;

    /// <summary>Rounds the value to a multiple of the step.</summary>
    public void Set(string key, int value, int step) => Set(key, Utils.ClampBySize(value, step));
}

public class EnterBattleAnalyticsEvent(IAnalyticsManager analytics)
    : BattleAnalyticsEvent(
        analytics,
        (Keys.LOAD_TIME, 0),
        (Keys.WEAPON_MAIN, Constants.Analytics.NONE),
        (Keys.WEAPON_SECOND, Constants.Analytics.NONE),
        (Keys.SKIN, Constants.Analytics.NONE)
    )
{
    public override string EventKey => Constants.Analytics.ENTER_GAME;
}

/// <summary>
/// The defaults count for fields that the tracker writes only on a condition, such as AVG_PING,
/// which needs a measured average, and BATTLE_RESULT, which needs a completed match.
/// </summary>
public class EndBattleAnalyticsEvent(IAnalyticsManager analytics)
    : BattleAnalyticsEvent(
        analytics,
        (Keys.BATTLE_ID, "0"),
        (Keys.DAMAGE, 0),
        (Keys.DEATHS, 0),
        (Keys.DURATION, 0),
        (Keys.FINISH_REASON, Constants.Analytics.NONE),
        (Keys.GAME_MODE, Constants.Analytics.NONE),
        (Keys.KILLS, 0),
        (Keys.MAP, Constants.Analytics.NONE),
        (Keys.BATTLE_RESULT, Constants.Analytics.NONE),
        (Keys.SOFT_REWARD, 0),
        (Keys.EXP_REWARD, 0),
        (Keys.JOIN_TIME, 0),
        (Keys.TASK_TIME, 0),
        (Keys.AVG_PING, 0),
        (Keys.OUT_OF_SYNC_COUNT, 0),
        (Keys.OUT_OF_SYNC_PERCENT, 0),
        (Keys.VERY_BIG_SIMULATION_COUNT, 0),
        (Keys.VERY_BIG_OVERTAKING_OFFSET_COUNT, 0)
    )
{
    public override string EventKey => Constants.Analytics.PLAYER_BATTLE_FINISH;
}
