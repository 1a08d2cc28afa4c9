namespace Client;

/// <summary>The game has no video service, so no video is ever ready.</summary>
public class EmptyAdvertisementManager : IAdvertisementManager
{
    public bool ReadyRewardedVideo => false;
    public bool ReadyInterstitial => false;

    public IAdWatchProcess ShowRewardedVideo(string placement) => throw new NotImplementedException();

    public IAdWatchProcess ShowInterstitial(string placement) => throw new NotImplementedException();
}
