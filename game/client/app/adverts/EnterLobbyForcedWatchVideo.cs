namespace Client;

/// <summary>Shows a forced video on the way back into the lobby, unless the player is new, has paid, or saw one lately.</summary>
public class EnterLobbyForcedWatchVideo(IAdvertisementManager adverts, IModelPlayerState player, Global global, World world)
    : IAdPlacementController
{
    readonly SubscribeAggregator _subscriber = new();

    public void Init(IAdvertisementApplicationLogic logic) => _subscriber.ListenEvent(global.EnterLobbyNotFirst, (_, _) => TryShow(logic));

    public void Uninit() => _subscriber.Unsubscribe();

    void TryShow(IAdvertisementApplicationLogic logic)
    {
        var statistic = player.PlayerState.statistic;
        if (statistic.isAnyDonate || statistic.matchCount <= logic.Config.StartNotShowForcedVideo)
            return;
        if (logic.TimeNeedShowVideo > world.Clock.Utc || !adverts.ReadyInterstitial)
            return;
        logic.TimeNeedShowVideo = world.Clock.Utc.AddMinutes(logic.Config.MinutesWithoutForcedVideo);
        adverts.ShowInterstitial(Constants.Analytics.Placement.ENTER_LOBBY);
    }
}
