/*
 * Shows the post-combat screen and runs the optional rewarded video. CustomEnter reads the
 * player's own reward, opens the screen and, if a video can be offered, a dialog above it. The
 * button on the screen and the one in the dialog both lead to LaunchVideoWatchProcess, which runs
 * WatchVideo as a routine. Leaving is signalled through OnClickLeft and OnClickRight, and
 * CustomExit closes what was opened. The object can be entered again, and it remembers a watched
 * video between visits.
 */
using Client;
using MiniFsm;

namespace Game.Match;

/// <summary>The last step: both teams' results, the player's rewards, and the offer of one more reward for watching a video.</summary>
public class EndBattleStepScreenPostCombatOLD(
    EndBattleClientContextSimple context,
    GUIManager guiManager,
    IAdvertisementManager advertisementManager,
    IAdvertisementApplicationLogic advertisementLogic,
    IProcessAggregator processAggregator,
    ManagerRenderTextures renderTextures,
    IErrorHandler errorHandler
) : FsmBaseState
{
    const string Placement = "battle_reward";

    readonly OwnedDialog<GuiControllerVideoOfferRewardDialog> _offer = new();
    GUIControllerPostCombatScreenOLD? _screen;
    ICoroutineProcessor? _watching;
    /// <summary>
    /// Taken once on entry, so the offer doesn't appear or vanish while the screen is open.
    /// WatchVideo checks the live state again.
    /// </summary>
    bool _canShowVideo;
    /// <summary>
    /// Not reset on exit, so a player who goes back a step and returns isn't offered a second
    /// video.
    /// </summary>
    bool _videoWatched;

    public GameEvent<GameEventArgs> OnClickLeft { get; } = new();
    public GameEvent<GameEventArgs> OnClickRight { get; } = new();

    public uint RewardForVideoWatch { get; private set; }

    public bool NeedShowVideoOffer() => !_videoWatched && _canShowVideo && RewardForVideoWatch != 0;

    protected override void CustomEnter()
    {
        _canShowVideo = advertisementManager.ReadyRewardedVideo;
        try
        {
            var mine =
                context.ManagerMatchResult.Players.GetSafe(context.MyPlayerID)
                ?? throw new KeyNotFoundException(
                    $"{GetType()}. Not found my {nameof(ModelPostCombatReward)}. PlayerID: {context.MyPlayerID}"
                );
            // Must be set before OpenScreen, since NeedShowVideoOffer reads it there. A reward of
            // 0 means no offer.
            RewardForVideoWatch = mine.PostCombatReward.RewardTotal;
            OpenScreen(mine.PostCombatReward);
            if (NeedShowVideoOffer())
                OpenOfferDialog();
        }
        catch (Exception exception)
        {
            // A missing row throws before the screen is created. _screen then stays null, and that
            // is what CustomExecute tests.
            errorHandler.Process(exception);
        }
    }

    // If the screen failed to open, there is no button to leave it, so the step goes on by itself.
    protected override IEnumerator CustomExecute()
    {
        if (_screen is null)
            OnClickRight.Dispatch(this, GameEventArgs.Empty);
        yield break;
    }

    protected override void CustomExit()
    {
        // The routines go first, because WatchVideo uses _screen after its wait and the field
        // becomes null below. Clearing _watching lets the next visit start a new video.
        processAggregator.Uninit();
        _watching = null;
        _screen?.Close();
        _screen = null;
        _offer.Close();
    }

    void OpenScreen(ModelPostCombatReward reward)
    {
        _screen = guiManager.CreateDialog<GUIControllerPostCombatScreenOLD>(
            GUIMap.ViewPostCombatScreenOLD,
            ShowDialogOptions.DefaultDialogOption,
            new GuiControllerSimpleParams(renderTextures)
        );
        _screen.SetRewardModel(reward);
        _screen.ChangeActiveVideoOffer(NeedShowVideoOffer());
        // On a return visit after a finished video, this shows the reward as already claimed,
        // while the line above hides the offer.
        _screen.SetWatchVideoCompleted(_videoWatched);
        _screen.VisualizeTaskTime(context.MatchType == Constants.Matches.CAPTURE_POINT);
        _screen.Show(context.ManagerMatchResult.Players.Values, context.MyCharacterID, context.MyResult);
        SubscribeAggregator.Redispatch(_screen.OnClickToLobby, OnClickRight);
        SubscribeAggregator.Redispatch(_screen.OnClickBack, OnClickLeft);
        SubscribeAggregator.ListenEvent(_screen.OnClickWatchVideoAd, (_, _) => LaunchVideoWatchProcess());
    }

    void OpenOfferDialog()
    {
        var offer = _offer.Open(
            guiManager,
            GUIMap.ViewVideoOfferRewardDialog,
            ShowDialogOptions.DefaultDialogOption,
            new GuiControllerSimpleParams(renderTextures)
        );
        _offer.Subscriptions.ListenEvent(offer.OnCloseClick, (_, _) => _offer.Close());
        _offer.Subscriptions.ListenEvent(
            offer.OnClickWatchVideo,
            (_, _) =>
            {
                _offer.Close();
                LaunchVideoWatchProcess();
            }
        );
    }

    void LaunchVideoWatchProcess()
    {
        // Ignores clicks while a video routine is still running. A routine that ended without a
        // finished video leaves _videoWatched false, so the player may try again.
        if (!_videoWatched && _watching is null or { IsCompleted: true })
            _watching = processAggregator.RegisterIEnumerateProcessor(WatchVideo());
    }

    IEnumerator WatchVideo()
    {
        advertisementLogic.GetPlacementController<VoluntaryVideoController>()?.RestartForcedVideoKarma();
        // The video that was ready on entry may be gone by the time of the click. The routine then
        // ends without any change, and the button stays.
        if (!advertisementManager.ReadyRewardedVideo)
            yield break;
        var video = advertisementManager.ShowRewardedVideo(Placement);
        while (!video.IsCompleted)
            yield return null;
        // Only a video watched to its end counts. Any other result sends nothing to the server and
        // keeps the offer on the screen.
        if (video.Result != WatchAdResultType.Finished)
            yield break;
        _videoWatched = true;
        _screen!.SetWatchVideoCompleted(true);
        advertisementLogic.SendToServerVideoWatched(context.MatchID);
        _screen.ChangeActiveVideoOffer(false);
    }
}
