/*
 * Holds the state of one video showing, whose Result reads Failed by default until Completed is
 * called, so check IsCompleted first.
 */
namespace Client;

public class WatchAdProcess(bool isInterstitial, bool isRewardedVideo, string placement) : IAdWatchProcess
{
    public bool IsInterstitial => isInterstitial;
    public bool IsRewardedVideo => isRewardedVideo;
    public string Placement => placement;
    public WatchAdResultType Result { get; private set; }
    public bool IsCompleted { get; private set; }
    public IGameEvent<IAdWatchProcess> OnComplete { get; } = new GameEvent<IAdWatchProcess>();

    /// <summary>
    /// Stores the outcome before dispatching, so that listeners already read the final Result.
    /// </summary>
    public void Completed(WatchAdResultType result)
    {
        IsCompleted = true;
        Result = result;
        OnComplete.Dispatch(this, this);
    }
}
