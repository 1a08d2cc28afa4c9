namespace Game.Match;

/// <summary>Keeps the client's input and prediction far enough ahead of the server that each input arrives before its tick.</summary>
public class ManagerClientTicksServerOvertaking(
    ManagerClientTimeSynchronization clientTimeSynchronization,
    ManagerClientServerTickUpdater clientTicksUpdater,
    ManagerHandlerMoveDirectionPlayerInput managerHandlerMoveDirectionPlayerInput,
    ManagerPrediction managerPrediction,
    IProcessAggregator processAggregator,
    Clock clock
) : ISystem, IInitializable, IDisposable
{
    const int MAX_OVERTAKING_OFFSET = 35;

    /// <summary>The safety margin in ticks for late input.</summary>
    const int OVERTAKING_SERVER_COUNT = 3;

    /// <summary>Seconds between two small adjustments of the lead.</summary>
    const double DelayNextCalcNextOvertaking = 0.5;

    bool _existData;
    int _immediatelyOvertakingValue;
    ICoroutineProcessor? _synchronizeTimeProcess;
    double _timeLastChangeOvertakingValue;

    /// <summary>The client's lead over the server, in ticks.</summary>
    public int OvertakingValue { get; private set; }

    /// <summary>The tick that the player's current input belongs to.</summary>
    public ushort OvertakingWorldID { get; private set; }

    /// <summary>Counts measurements that were rejected because the lead would be too large.</summary>
    public int NotCorrectOffsetCount { get; private set; }

    public void Initialize() => clientTicksUpdater.OnTicksSynchronize.AddSubscription(HandleTicksSynchronize);

    public void Dispose()
    {
        clientTicksUpdater.OnTicksSynchronize.RemoveSubscription(HandleTicksSynchronize);
        processAggregator.Uninit();
    }

    /// <summary>Advances the player's tick by one fixed step.</summary>
    public void Execute()
    {
        if (!_existData)
            return;
        CalcOvertakingWorldID();
        managerHandlerMoveDirectionPlayerInput.Execute(OvertakingWorldID);
        managerPrediction.Execute(OvertakingWorldID);
    }

    void CalcOvertakingWorldID()
    {
        SmoothChangeOvertakingLogic();
        OvertakingWorldID = (ushort)(clientTicksUpdater.GetServerWorldIDAtFixedStep() + OvertakingValue);
    }

    void HandleTicksSynchronize(object sender, GameEventArgs args)
    {
        var lead = clientTimeSynchronization.OvertakingTicksOffset + OVERTAKING_SERVER_COUNT;
        if (lead is < 0 or > MAX_OVERTAKING_OFFSET)
        {
            NotCorrectOffsetCount++;
            _synchronizeTimeProcess ??= processAggregator.RegisterIEnumerateProcessor(SynchronizeProcess());
            return;
        }
        // One tick less is within the accuracy of a measurement, too.
        if (lead != _immediatelyOvertakingValue - 1)
            _immediatelyOvertakingValue = lead;
        _existData = true;
        CalcOvertakingWorldID();
    }

    /// <summary>Applies a large change of the lead at once, and a small one a tick at a time.</summary>
    void SmoothChangeOvertakingLogic()
    {
        var change = _immediatelyOvertakingValue - OvertakingValue;
        if (change == 0)
            return;
        if (Math.Abs(change) < 3)
        {
            if (clock.Now - _timeLastChangeOvertakingValue <= DelayNextCalcNextOvertaking)
                return;
            change = Math.Sign(change);
        }
        OvertakingValue += change;
        _timeLastChangeOvertakingValue = clock.Now;
    }

    IEnumerator SynchronizeProcess()
    {
        TimeSyncProcess process;
        do
        {
            process = clientTimeSynchronization.SynchronizeTime();
            do yield return null;
            while (process.Processing);
        } while (process.Failed);
        _synchronizeTimeProcess = null;
    }
}
