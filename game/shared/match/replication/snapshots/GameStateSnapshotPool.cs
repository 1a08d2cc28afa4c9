/*
 * Lends out snapshots that have the same manager classes as the live aggregator. GetItem takes a
 * wrapper from the pool and has CopyManagers fill it on first use only. The borrower then
 * overwrites the content, as ManagerNetworkServerSync does with Deserialize.
 */
using EngineCore.Pool;

namespace Game.Match;

/// <summary>A pool of stored snapshots. A reused one still holds its old content.</summary>
public class GameStateSnapshotPool<T>
    where T : AggregatorManagersNetworkModels, new()
{
    readonly AggregatorManagersNetworkModels _aggregatorManagersNetworkModels;
    readonly Container _container;
    readonly GenericPool<AggregatorModelsPoolableWrapper<T>> _pool = new();

    public GameStateSnapshotPool(Container container, AggregatorManagersNetworkModels aggregator)
    {
        _container = container;
        _aggregatorManagersNetworkModels = aggregator;
        _pool.Init(new PoolSettings());
    }

    public AggregatorModelsPoolableWrapper<T> GetItem()
    {
        var item = _pool.GetItem();
        // Registering a manager ID twice throws, so a reused wrapper must not be filled again.
        // Managers added to the live aggregator later would be missing here, and Deserialize would
        // throw on their IDs.
        if (!item.Inited)
        {
            _aggregatorManagersNetworkModels.CopyManagers(item.Value, _container);
            item.Inited = true;
        }
        return item;
    }

    public void DisposeItem(AggregatorModelsPoolableWrapper<T> item) => item.Dispose();
}

public class PoolableWrapper<T> : GenericPoolable
    where T : new()
{
    public T Value { get; } = new();
}

public class AggregatorModelsPoolableWrapper<T> : PoolableWrapper<T>
    where T : new()
{
    /// <summary>Whether the snapshot has its managers.</summary>
    public bool Inited;
}
