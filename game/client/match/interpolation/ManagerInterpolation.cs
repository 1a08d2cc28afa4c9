/*
 * Keeps a render clock that trails the newest snapshot and drives the registered entities with it.
 * A deserialized snapshot sets LastReceivedWorldTime and makes the entities buffer their state
 * under that time. The process started in Initialize advances WorldTimeVisible at each step, then
 * interpolates and trims the entities to it. An entity is driven from its registration until
 * StopInterpolateEntity gets the ID that the registration returned.
 */
namespace Game.Match;

/// <summary>Interpolates remote entities between snapshots, a short delay behind the server.</summary>
public class ManagerInterpolation(
    ClientAggregatorManagersNetworkModels aggregatorManagerModels,
    GameNetworkConfig networkConfig,
    IProcessAggregator processAggregator,
    IErrorHandler errorHandler
) : IInitializable, IDisposable
{
    readonly IDGenerator _idGenerator = new();
    readonly Dictionary<ID, IInterpolationEntity> _interpolationEntities = [];
    bool _resetVisibleWorldTime;

    /// <summary>The battle time of the newest snapshot, in seconds.</summary>
    public float LastReceivedWorldTime { get; private set; }

    /// <summary>The battle time that is being rendered, in seconds.</summary>
    public float WorldTimeVisible { get; private set; }

    public void Initialize()
    {
        aggregatorManagerModels.OnDeserialize.AddSubscription(HandleDeserializeModels);
        processAggregator.RegisterIEnumerateProcessor(InterpolationProcess());
    }

    public void Dispose()
    {
        aggregatorManagerModels.OnDeserialize.RemoveSubscription(HandleDeserializeModels);
        processAggregator.Uninit();
    }

    public ID RegisterInterpolationEntity(IInterpolationEntity entity)
    {
        var id = _idGenerator.GetID();
        _interpolationEntities.Add(id, entity);
        return id;
    }

    public void StopInterpolateEntity(ID id) => _interpolationEntities.Remove(id);

    /// <summary>Resets the render time at the next snapshot, so that the gap of a reconnection is skipped.</summary>
    public void ReceiveReconnect() => _resetVisibleWorldTime = true;

    void HandleDeserializeModels(object sender, GameEventSimpleArg<ushort> tick)
    {
        LastReceivedWorldTime = networkConfig.FixedDeltaTime * tick.value;
        // The longest lag that is tolerated when a snapshot arrives; anything beyond it is
        // skipped. After a reconnection the normal buffer is the limit.
        var delay = _resetVisibleWorldTime
            ? networkConfig.ClientTimeInterpolationBufferGameStates
            : networkConfig.ClientMaxTimeInterpolationBuffer;
        _resetVisibleWorldTime = false;
        // Max keeps a snapshot from turning the clock back: with 10 received and a delay of 0.2, a
        // visible time of 9 jumps to 9.8, but 9.9 stays.
        WorldTimeVisible = Math.Max(WorldTimeVisible, LastReceivedWorldTime - delay);
        foreach (var (_, entity) in _interpolationEntities)
            entity.FillContainer(LastReceivedWorldTime);
    }

    IEnumerator InterpolationProcess()
    {
        while (true)
        {
            MoveVisibleWorldTime();
            foreach (var (_, entity) in _interpolationEntities)
                Show(entity);
            yield return null;
        }
    }

    /// <summary>Interpolates one entity; a failure does not stop the others.</summary>
    void Show(IInterpolationEntity entity)
    {
        try
        {
            entity.Interpolate(WorldTimeVisible);
            // Trimming follows showing and leaves the last entry before the visible time, because
            // the next step may still interpolate from it.
            entity.ClearOldBuffer(WorldTimeVisible);
        }
        catch (Exception exception)
        {
            errorHandler.Process(exception);
        }
    }

    void MoveVisibleWorldTime()
    {
        var lag = LastReceivedWorldTime - WorldTimeVisible;
        // The speed is looked up by the lag in units of the normal buffer: a lag of 0.3 with a
        // buffer of 0.1 reads it at 3.
        var speed = networkConfig.ClientBehaviourInterpolationSpeed.At(lag / networkConfig.ClientTimeInterpolationBufferGameStates);
        // Capped at the newest snapshot, since there is nothing later to interpolate towards.
        WorldTimeVisible = Math.Min(WorldTimeVisible + speed * processAggregator.DeltaTime, LastReceivedWorldTime);
    }
}
