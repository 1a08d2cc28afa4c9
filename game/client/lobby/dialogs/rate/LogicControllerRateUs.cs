/*
 * Decides when to ask for a rating and handles the answer. CustomInit puts this controller into
 * the session's popup queue if IsDue agrees, and the queue's call to Show opens the dialog and
 * waits until an answer closes it. Rating is recorded in the player state through a command, while
 * refusals and their time are kept in the local settings. IsDue reads both.
 */
using Client;
using Game.Core.Shared;

namespace Game.Client;

/// <summary>Asks for a rating after a good match, with a growing pause each time the player puts it off.</summary>
public class LogicControllerRateUs(
    GUIManager guiManager,
    IModelPlayerState player,
    IManagerSharedLogicClient sharedLogic,
    ModelMetaSession session,
    ManagerSettings managerSettings,
    IAnalyticsManager analytics,
    World world
) : LogicControllerBase, IPopupShowIntent
{
    /// <summary>
    /// The reward must be higher than this, so exactly 500 is not enough.
    /// </summary>
    const int GoodMatchExperience = 500;
    const int FirstMatchCount = 5;

    /// <summary>The days to wait after the first, second, third and every further refusal.</summary>
    static readonly int[] _pauses = [1, 2, 7, 14];

    readonly OwnedDialog<GuiControllerRateUs> _dialog = new();

    public TypePopup Type => TypePopup.RateUs;

    PrefsModelRateUs Schedule => managerSettings.Settings.RateUs;

    public IEnumerator Show()
    {
        analytics.Send(
            Constants.Analytics.showRateUs,
            (Constants.Analytics.EventKeys.MatchCount, AnalyticsUtil.GetMatchCount(player)),
            (Constants.Analytics.EventKeys.HARD_CURRENCY, AnalyticsUtil.GetRoundedCurrency(player, DefinitionConst.hard)),
            (Constants.Analytics.EventKeys.SOFT_CURRENCY, AnalyticsUtil.GetRoundedCurrency(player, DefinitionConst.soft))
        );
        var dialog = _dialog.Open(guiManager, GUIMap.ViewRateUsDialog, ShowDialogOptions.DefaultDialogOption);
        _dialog.Subscriptions.ListenEvent(dialog.IntentLater, (_, _) => HandleLater());
        _dialog.Subscriptions.ListenEvent(dialog.IntentRate, (_, _) => HandleRate());
        while (_dialog.Current is not null)
            yield return null;
    }

    protected override void CustomInit()
    {
        if (IsDue())
            session.PopUp.Intents.Add(this);
    }

    protected override void CustomUninit()
    {
        session.PopUp.Intents.Remove(this);
        _dialog.Close();
    }

    /// <summary>
    /// Needs a link to open, no rating so far and a last battle with enough experience; a missing
    /// reward fails the pattern too. After that the number of refusals decides.
    /// </summary>
    bool IsDue()
    {
        var state = player.PlayerState;
        if (
            session.ApplicationHomeLink is null
            || state.rateUs.isRateDone
            || state.lastBattleReward is not { RewardExp: > GoodMatchExperience }
        )
            return false;
        // Without a refusal the match count decides, and a negative counter turns the question
        // off. Otherwise the counter picks the pause: 1 gives index 0 and 1 day, 3 gives index 2
        // and 7 days, and 5 is cut to 4, which gives index 3 and 14 days.
        return Schedule.lateCounter switch
        {
            < 0 => false,
            0 => state.statistic.matchCount >= FirstMatchCount,
            var refusals => (world.Clock.Local - Schedule.lastLaterClick).Days >= _pauses[Math.Min(refusals, _pauses.Length) - 1],
        };
    }

    void HandleRate()
    {
        LoggerApplication.LogDebug("Intent RateUs");
        // Marks the rating as done when the player agrees to rate; whether he then leaves one is
        // not checked.
        sharedLogic.ExecuteCommand<CmdClientRateUs>(new ModelRateUs { isRateDone = true });
        Device.OpenLink(session.ApplicationHomeLink ?? "");
        _dialog.Close();
    }

    void HandleLater()
    {
        LoggerApplication.LogDebug("Intent rate later");
        // The next pause runs from this moment, and the raised counter selects its length.
        Schedule.lastLaterClick = world.Clock.Local;
        Schedule.lateCounter++;
        managerSettings.ApplySettings();
        _dialog.Close();
    }
}
