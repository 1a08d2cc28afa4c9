using System.Numerics;
using Client;
using Core.EventSystem;
using Engine;
using EngineCore.NotifierTypes;

namespace Game.Match;

/// <summary>The character that moves at once, without waiting for the server.</summary>
public record PredictionContext(CharacterSettings CharSettings, MovableCharacterComponent MovableComponent, ModelCharacter Model);

/// <summary>
/// Moves the player's own character as the server will, up to the tick that the player has reached. When the server tells where it
/// really was, a small difference is let be; a greater one is corrected, and the ticks since then are played again.
/// </summary>
public class ManagerPrediction(
    ClientAggregatorManagersNetworkModels models,
    ManagerPlayerInput managerPlayerInput,
    ManagerSystemEvents managerSystemEvents
) : IInitializable, IDisposable
{
    /// <summary>The square of a distance.</summary>
    const float OUT_OF_SYNC_VALUE = 0.02f;

    const int OUT_OF_SYNC_BIG_VALUE = 35;

    /// <summary>What the player did lately, each tick in its place. More than can be played again.</summary>
    readonly BufferedInput[] _inputBuffer = new BufferedInput[64];

    readonly List<PredictionWorld> _predictionWorlds = new(OUT_OF_SYNC_BIG_VALUE);
    ushort _lastWorldIDInputBuffer;
    PredictionContext? _target;

    /// <summary>Where the player believes to be.</summary>
    public NotifierProperty<Vector3> CharacterPosition { get; } = new();

    /// <summary>Steps without prediction, because the server was too far behind.</summary>
    public int SimulationIterationsVeryBigCount { get; private set; }

    /// <summary>Corrections.</summary>
    public int OutOfSyncCount { get; private set; }

    /// <summary>The newest tick that the server has told of.</summary>
    public int MaxWorldID { get; private set; }

    /// <summary>Corrections in a hundred ticks.</summary>
    public float PercentOutOfSync => MaxWorldID == 0 ? 0 : OutOfSyncCount * 100f / MaxWorldID;

    public void Initialize() => managerSystemEvents.ApplicationPaused.OnValueChanged.AddSubscription(HandleChangeApplicationPause);

    public void Dispose() => managerSystemEvents.ApplicationPaused.OnValueChanged.RemoveSubscription(HandleChangeApplicationPause);

    /// <summary>From now on this character is predicted, and no other.</summary>
    public void RegisterCharacterPrediction(PredictionContext context)
    {
        StopPrediction(_target);
        _target = context;
        context.CharSettings.CharacterCollider.IsEnabled = true;
        CharacterPosition.Value = context.Model.Position.Value;
        MoveToServerState(context);
    }

    /// <summary>Does nothing if it is another one that is predicted.</summary>
    public void StopPrediction(PredictionContext? context)
    {
        if (_target is null || _target != context)
            return;
        _target.CharSettings.CharacterCollider.IsEnabled = false;
        _target = null;
        _predictionWorlds.Clear();
    }

    /// <summary>One fixed step: the player has reached a tick.</summary>
    public void Execute(ushort toWorldID)
    {
        if (managerSystemEvents.ApplicationPaused.Value)
            return;
        // A character that comes into the game has done already what the player does.
        FillInputBuffers(toWorldID);
        if (_target is null)
            return;
        ReconciliationLogic(_target);
        PredictionLogic(_target, toWorldID);
        _predictionWorlds.RemoveRange(0, CountOldPredictions());
        MaxWorldID = Math.Max(MaxWorldID, models.Tick);
    }

    /// <summary>After a long frame ticks are missing. The server goes on with the last direction there, too.</summary>
    void FillInputBuffers(ushort toWorldID)
    {
        var window = managerPlayerInput.InputClient;
        for (var tick = Math.Max(_lastWorldIDInputBuffer + 1, toWorldID - _inputBuffer.Length + 1); tick <= toWorldID; tick++)
            GetInput(tick) = window.ExistInputForWorldID((ushort)tick)
                ? window.GetInputForWorldID((ushort)tick)
                : new(GetInput(tick - 1).MoveDirection);
        _lastWorldIDInputBuffer = Math.Max(_lastWorldIDInputBuffer, toWorldID);
    }

    void ReconciliationLogic(PredictionContext target)
    {
        var index = CountOldPredictions();
        if (
            index == _predictionWorlds.Count
            || _predictionWorlds[index].WorldID != models.Tick
            || Vector3.DistanceSquared(_predictionWorlds[index].Position, target.Model.Position.Value) <= OUT_OF_SYNC_VALUE
        )
            return;
        OutOfSyncCount++;
        // Without any the prediction begins anew from the server's state.
        _predictionWorlds.Clear();
    }

    void PredictionLogic(PredictionContext target, ushort toWorldID)
    {
        if (_predictionWorlds.Count == 0)
            MoveToServerState(target);
        var from = _predictionWorlds.Count > 0 ? _predictionWorlds[^1].WorldID : models.Tick;
        if (toWorldID - from > OUT_OF_SYNC_BIG_VALUE)
        {
            SimulationIterationsVeryBigCount++;
            return;
        }
        for (var tick = from + 1; tick <= toWorldID; tick++)
        {
            var input = GetInput(tick);
            target.MovableComponent.MoveByDirection(input.MoveDirection, input.IsJump);
            CharacterPosition.Value = target.MovableComponent.Position;
            _predictionWorlds.Add(new((ushort)tick, CharacterPosition.Value));
        }
    }

    ref BufferedInput GetInput(int tick) => ref _inputBuffer[tick % _inputBuffer.Length];

    int CountOldPredictions()
    {
        var count = 0;
        while (count < _predictionWorlds.Count && _predictionWorlds[count].WorldID < models.Tick)
            count++;
        return count;
    }

    void HandleChangeApplicationPause(object sender, GenericEventArg<bool> args)
    {
        if (!args.Value)
            return;
        _predictionWorlds.Clear();
        Array.Clear(_inputBuffer);
    }

    static void MoveToServerState(PredictionContext target)
    {
        target.MovableComponent.Move(target.Model.Position.Value);
        target.MovableComponent.Velocity = target.Model.Velocity.Value;
    }

    readonly record struct PredictionWorld(ushort WorldID, Vector3 Position);
}
