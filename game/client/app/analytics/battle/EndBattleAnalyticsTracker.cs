/*
 * Turns the match's completion, a leave, a critical disconnect and application pauses into reports
 * that differ in their finish reason. The three endings go through Finish, which drops the
 * subscriptions before sending, while a pause calls Send directly and keeps listening. Send fills
 * the event from the battle's current state, and SetResult adds the outcome if the match is
 * completed.
 */
using Game.Utilities;
using Keys = Game.Core.Constants.Analytics.EventKeys;

namespace Client;

/// <summary>Reports the first way in which the match ends for the player, and every pause of the application before that.</summary>
public class EndBattleAnalyticsTracker(
    IAnalyticsManager analytics,
    ManagerSystemEvents systemEvents,
    ManagerNetworkModelGlobalGameData game,
    GameInfo gameInfo,
    ManagerClientRoles roles,
    ManagerNetworkModelMatchResult result,
    ManagerNetworkModelsCharacters characters,
    ManagerPrediction prediction,
    ManagerClientTimeSynchronization clockSync,
    ManagerClientTicksServerOvertaking overtaking,
    World world
) : GameAnalyticsTracker
{
    /// <summary>
    /// One object serves the pause reports and the final one, and Send writes the current figures
    /// into it each time.
    /// </summary>
    readonly EndBattleAnalyticsEvent _report = new(analytics);

    protected override void CustomInit()
    {
        SubscribeAggregator.ListenEvent(result.MatchIsCompleted, HandleCompletion);
        SubscribeAggregator.ListenEvent(systemEvents.ApplicationPaused, HandlePause);
        SubscribeAggregator.ListenEvent(game.OnLeaveBattle, (_, _) => Finish(Constants.Analytics.BattleFinishResult.LEAVE));
        SubscribeAggregator.ListenEvent(
            game.OnCriticalDisconnectGameServer,
            (_, _) => Finish(Constants.Analytics.BattleFinishResult.DISCONNECT)
        );
    }

    void HandleCompletion(object sender, GenericEventArg<bool> args)
    {
        // The event carries a bool, and only true means that the match is over.
        if (args.Value)
            Finish(Constants.Analytics.BattleFinishResult.NORMAL);
    }

    void HandlePause(object sender, GenericEventArg<bool> args)
    {
        if (args.Value)
            Send(Constants.Analytics.BattleFinishResult.APPLICATION_PAUSE);
    }

    void Finish(string reason)
    {
        // Must come before sending: a disconnect that follows a leave, for instance, would
        // otherwise send a second final report.
        SubscribeAggregator.Unsubscribe();
        Send(reason);
    }

    void Send(string reason)
    {
        var loaded = game.ClientTimeBattleLoad;
        _report.Set(Keys.BATTLE_ID, $"{gameInfo.MatchID}");
        _report.Set(Keys.DAMAGE, (int)game.DealDamage, 50);
        _report.Set(Keys.DEATHS, (int)game.Deaths);
        // Until the battle has loaded there is no start to measure from, so the duration is 0.
        // After that the cast drops fractions before the rounding in steps of 10, so 127.9 seconds
        // count as 127.
        _report.Set(Keys.DURATION, loaded.Happened ? (int)(world.Clock.Local - loaded.Value).TotalSeconds : 0, 10);
        _report.Set(Keys.FINISH_REASON, reason);
        _report.Set(Keys.GAME_MODE, gameInfo.matchType);
        _report.Set(Keys.KILLS, (int)game.Frags);
        _report.Set(Keys.MAP, gameInfo.mapName);
        _report.Set(Keys.TASK_TIME, game.TaskTime, 3);
        SetResult();
        // The difference needs both moments, so nothing is written if the player leaves before the
        // battle has loaded.
        if (loaded.Happened && game.ClientTimeStartTransitionToGame.Happened)
            _report.Set(Keys.JOIN_TIME, (int)Math.Round((loaded.Value - game.ClientTimeStartTransitionToGame.Value).TotalSeconds));
        if (clockSync.ExistAveragePing)
            _report.Set(Keys.AVG_PING, clockSync.AveragePingMS, 10);
        _report.Set(Keys.OUT_OF_SYNC_COUNT, prediction.OutOfSyncCount, 5);
        // Rounded here because the overload of Set with a step takes whole numbers only.
        _report.Set(Keys.OUT_OF_SYNC_PERCENT, Utils.ClampBySize(prediction.PercentOutOfSync, 0.5f));
        _report.Set(Keys.VERY_BIG_SIMULATION_COUNT, prediction.SimulationIterationsVeryBigCount, 10);
        _report.Set(Keys.VERY_BIG_OVERTAKING_OFFSET_COUNT, overtaking.NotCorrectOffsetCount, 5);
        foreach (var (consumable, count) in game.ConsumableSpent)
            _report.Set($"{Keys.SPENT}_{consumable}", (int)count);
        _report.Send();
    }

    void SetResult()
    {
        // A pause, leave or disconnect usually comes before completion, and then neither result
        // nor reward is written.
        if (!result.MatchIsCompleted.Value || roles.MyRole.Value is not { } role)
            return;
        if (result.IsDraw)
        {
            _report.Set(Keys.BATTLE_RESULT, "Draw");
            return;
        }
        // The player's team is known only through the controlled character, so without its model
        // no result can be given.
        if (!characters.Models.TryGetValue(role.ControlledCharacterID.Value, out var character))
            return;
        _report.Set(Keys.BATTLE_RESULT, character.Team.Value == result.WinnerTeam ? "Win" : "Defeat");
        // The player's row is found by the character's ID, and its reward is rounded in steps of
        // 20.
        if (result.Players.Values.FirstOrDefault(row => row.CharacterID == role.ControlledCharacterID.Value) is { } own)
            _report.Set(Keys.SOFT_REWARD, (int)own.PostCombatReward.RewardTotal, 20);
    }
}
