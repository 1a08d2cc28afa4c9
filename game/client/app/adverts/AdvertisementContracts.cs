namespace Client;

public enum WatchAdResultType
{
    Failed = 0,
    Finished = 1,
    Skip = 2,
}

/// <summary>One showing of a video.</summary>
public interface IAdWatchProcess
{
    WatchAdResultType Result { get; }
    bool IsCompleted { get; }
    IGameEvent<IAdWatchProcess> OnComplete { get; }
}

/// <summary>The video service. Show a video only while it is ready.</summary>
public interface IAdvertisementManager
{
    bool ReadyRewardedVideo { get; }
    bool ReadyInterstitial { get; }

    IAdWatchProcess ShowRewardedVideo(string placement);
    IAdWatchProcess ShowInterstitial(string placement);
}

/// <summary>Enforces the pause between forced videos, and reports watched rewarded videos to the master.</summary>
public interface IAdvertisementApplicationLogic
{
    AdvertisementConfig Config { get; }

    /// <summary>The earliest UTC time of the next forced video. It survives restarts.</summary>
    DateTime TimeNeedShowVideo { get; set; }

    T? GetPlacementController<T>()
        where T : class, IAdPlacementController;

    void SendToServerVideoWatched(uint matchId);
}

public interface IAdPlacementController
{
    void Init(IAdvertisementApplicationLogic logic);
    void Uninit();
}

public class AdvertisementConfig
{
    public string AdServiceGameID = "";

    /// <summary>No forced video is shown up to this number of matches.</summary>
    public int StartNotShowForcedVideo = 4;

    public int MinutesWithoutForcedVideo = 5;
    public int MinutesWithoutVoluntaryVideo = 10;
}
