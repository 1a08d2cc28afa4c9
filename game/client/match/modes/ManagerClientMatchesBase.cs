namespace Game.Match;

/// <summary>Follows the state of the match for the local player. Its subscriptions and state machines end with the battle.</summary>
public abstract class ManagerClientMatchesBase : IInitializable, IDisposable
{
    protected SubscribeAggregator SubscribeAggregator { get; } = new();

    [Inject]
    protected IProcessAggregator ProcessAggregator { get; set; } = null!;

    [Inject]
    protected Container Container { get; set; } = null!;

    public abstract void Initialize();

    public virtual void Dispose()
    {
        SubscribeAggregator.Unsubscribe();
        ProcessAggregator.Uninit();
    }
}
