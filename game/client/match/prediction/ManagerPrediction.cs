using Client;

namespace Game.Match;

/// <summary>The locally predicted character.</summary>
public record PredictionContext(CharacterSettings CharSettings, MovableCharacterComponent MovableComponent, ModelCharacter Model);

/// <summary>
/// Client-side prediction and reconciliation of the player's character. It runs the server's movement code up to the input tick; when a
/// snapshot differs by more than a tolerance, it resets to the server's state and replays the buffered input.
/// </summary>
public class ManagerPrediction(
    ClientAggregatorManagersNetworkModels models,
    ManagerPlayerInput managerPlayerInput,
    ManagerSystemEvents managerSystemEvents
) : IInitializable, IDisposable
{
    /// <summary>The squared position error above which reconciliation happens.</summary>
    const float OUT_OF_SYNC_VALUE = 0.02f;

    const int OUT_OF_SYNC_BIG_VALUE = 35;

    /// <summary>A ring buffer of recent input by tick, longer than the longest replay.</summary>
    readonly BufferedInput[] _inputBuffer = new BufferedInput[64];

    readonly List<PredictionWorld> _predictionWorlds = new(OUT_OF_SYNC_BIG_VALUE);
    ushort _lastWorldIDInputBuffer;
    PredictionContext? _target;

    /// <summary>The predicted position.</summary>
    public NotifierProperty<Vector3> CharacterPosition { get; } = new();

    /// <summary>Counts steps without prediction, because the newest snapshot was too old.</summary>
    public int SimulationIterationsVeryBigCount { get; private set; }

    /// <summary>Counts reconciliations.</summary>
    public int OutOfSyncCount { get; private set; }

    /// <summary>The newest tick received from the server.</summary>
    public int MaxWorldID { get; private set; }

    /// <summary>Reconciliations per hundred ticks.</summary>
    public float PercentOutOfSync => MaxWorldID == 0 ? 0 : OutOfSyncCount * 100f / MaxWorldID;

    public void Initialize() => managerSystemEvents.ApplicationPaused.OnValueChanged.AddSubscription(HandleChangeApplicationPause);

    public void Dispose() => managerSystemEvents.ApplicationPaused.OnValueChanged.RemoveSubscription(HandleChangeApplicationPause);

    /// <summary>Starts predicting this character in place of any other.</summary>
    public void RegisterCharacterPrediction(PredictionContext context)
    {
        StopPrediction(_target);
        _target = context;
        context.CharSettings.CharacterCollider.IsEnabled = true;
        CharacterPosition.Value = context.Model.Position.Value;
        MoveToServerState(context);
    }

    /// <summary>Stops predicting, unless another character has been registered since.</summary>
    public void StopPrediction(PredictionContext? context)
    {
        if (_target is null || _target != context)
            return;
        _target.CharSettings.CharacterCollider.IsEnabled = false;
        _target = null;
        _predictionWorlds.Clear();
    }

    /// <summary>Forgets all that was predicted. The next tick may be an earlier one.</summary>
    public void Restart()
    {
        _predictionWorlds.Clear();
        Array.Clear(_inputBuffer);
        _lastWorldIDInputBuffer = 0;
    }

    /// <summary>Predicts up to the given input tick.</summary>
    public void Execute(ushort toWorldID)
    {
        if (managerSystemEvents.ApplicationPaused.Value)
            return;
        // Input is buffered even without a character, so that a new one can replay it.
        FillInputBuffers(toWorldID);
        if (_target is null)
            return;
        ReconciliationLogic(_target);
        PredictionLogic(_target, toWorldID);
        _predictionWorlds.RemoveRange(0, CountOldPredictions());
        MaxWorldID = Math.Max(MaxWorldID, models.Tick);
    }

    /// <summary>Fills ticks skipped by a long frame with the last direction, as the server does.</summary>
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
        // With no history, prediction restarts from the server's state.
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
        if (args.Value)
            Restart();
    }

    static void MoveToServerState(PredictionContext target)
    {
        target.MovableComponent.Move(target.Model.Position.Value);
        target.MovableComponent.Velocity = target.Model.Velocity.Value;
    }

    readonly record struct PredictionWorld(ushort WorldID, Vector3 Position);
}
