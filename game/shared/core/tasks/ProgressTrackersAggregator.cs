/*
 * Watches a list of trackers through its change events, attaching to trackers that are added and
 * detaching from those removed. A change to the list or to a tracker's progress leads to Announce,
 * which computes the mean again and raises OnProgress.
 */
namespace EngineCore.TaskSystem;

/// <summary>The mean of several progresses.</summary>
public class ProgressTrackersAggregator : IProgressTracker
{
    /// <summary>
    /// One instance serves all events, so listeners should read the value at once.
    /// </summary>
    readonly TaskProgressEventArgs _args = new(0);

    public ProgressTrackersAggregator()
    {
        Trackers.OnAddItem.AddSubscription((_, args) => Follow([args.Value]));
        Trackers.OnAddRange.AddSubscription((_, args) => Follow(args.Value));
        Trackers.OnRemoveItem.AddSubscription((_, args) => Forget([args.Value]));
        // The event's value supplies the cleared trackers, which are needed to detach from each.
        Trackers.OnClear.AddSubscription((_, args) => Forget(args.Value));
    }

    public event EventHandler<TaskProgressEventArgs>? OnProgress;

    public NotifierList<IProgressTracker> Trackers { get; } = [];

    /// <summary>
    /// Trackers at 1, 0.5 and 0 give 0.5; an empty list gives 0 and avoids a division by zero.
    /// </summary>
    public float Progress => Trackers.Count > 0 ? Trackers.Sum(tracker => tracker.Progress) / Trackers.Count : 0;

    public void ResetProgress() => Trackers.ForEach(tracker => tracker.ResetProgress());

    void Follow(IEnumerable<IProgressTracker> trackers)
    {
        Announce();
        foreach (var tracker in trackers)
            tracker.OnProgress += HandleProgress;
    }

    void Forget(IEnumerable<IProgressTracker> trackers)
    {
        Announce();
        foreach (var tracker in trackers)
            tracker.OnProgress -= HandleProgress;
    }

    void HandleProgress(object? sender, TaskProgressEventArgs args) => Announce();

    void Announce()
    {
        _args.Progress = Progress;
        OnProgress?.Invoke(this, _args);
    }
}
