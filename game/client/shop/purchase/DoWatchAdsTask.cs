using Client;
using EngineCore.TaskSystem;

namespace Game.Client;

public class DoWatchAdsTask(IAdvertisementApplicationLogic advertLogic, IAdvertisementManager adverts) : BaseTask
{
    const string Placement = "battle_reward";

    public WatchAdResultType Result { get; private set; }

    protected override IEnumerator Execute()
    {
        advertLogic.GetPlacementController<VoluntaryVideoController>()?.RestartForcedVideoKarma();
        if (!adverts.ReadyRewardedVideo)
            yield break;
        var video = adverts.ShowRewardedVideo(Placement);
        while (!video.IsCompleted)
            yield return null;
        Result = video.Result;
    }
}
