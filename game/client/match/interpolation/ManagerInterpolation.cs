using System.Collections;
using ApplicationSystems;
using Core.ErrorHandling;
using Core.EventSystem;
using Engine;
using EngineCore.Aggregators;

namespace Game.Match;

/// <summary>
/// Shows everything that others move as it was a moment ago, so that it glides from state to state instead of jumping with each.
/// </summary>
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

    /// <summary>The battle's seconds at the newest state.</summary>
    public float LastReceivedWorldTime { get; private set; }

    /// <summary>The battle's seconds at the moment that the player sees.</summary>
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

    /// <summary>The next state may come after a long silence: what lies between is not worth seeing.</summary>
    public void ReceiveReconnect() => _resetVisibleWorldTime = true;

    void HandleDeserializeModels(object sender, GameEventSimpleArg<ushort> tick)
    {
        LastReceivedWorldTime = networkConfig.FixedDeltaTime * tick.value;
        var delay = _resetVisibleWorldTime
            ? networkConfig.ClientTimeInterpolationBufferGameStates
            : networkConfig.ClientMaxTimeInterpolationBuffer;
        _resetVisibleWorldTime = false;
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

    /// <summary>What fails stops nobody else.</summary>
    void Show(IInterpolationEntity entity)
    {
        try
        {
            entity.Interpolate(WorldTimeVisible);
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
        var speed = networkConfig.ClientBehaviourInterpolationSpeed.At(lag / networkConfig.ClientTimeInterpolationBufferGameStates);
        WorldTimeVisible = Math.Min(WorldTimeVisible + speed * processAggregator.DeltaTime, LastReceivedWorldTime);
    }
}
