namespace Game.DevTools;

/// <summary>A video service whose videos end when a step says so.</summary>
public sealed class StagedAdverts : IAdvertisementManager, IAdvertisementApplicationLogic
{
    public bool ReadyRewardedVideo { get; set; }
    public bool ReadyInterstitial { get; set; }

    /// <summary>The video that was started last. End it with <see cref="WatchAdProcess.Completed"/>.</summary>
    public WatchAdProcess? Video { get; private set; }

    public AdvertisementConfig Config { get; } = new();
    public DateTime TimeNeedShowVideo { get; set; }

    public T? GetPlacementController<T>()
        where T : class, IAdPlacementController => null;

    public void SendToServerVideoWatched(uint matchId) { }

    public IAdWatchProcess ShowRewardedVideo(string placement) => Video = new(false, true, placement);

    public IAdWatchProcess ShowInterstitial(string placement) => Video = new(true, false, placement);
}
