using System.Text;
using Client;
using Game.Battle.Net;
using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>Measures the round-trip time and the server's current tick. A result is accepted only if consecutive samples agree.</summary>
public class ManagerClientTimeSynchronization(
    IUDPClient client,
    IProcessAggregator processAggregator,
    IAnalyticsManager analyticsManager,
    GameNetworkConfig config,
    Clock clock
) : IInitializable, IDisposable
{
    const int FRAME_SYNC_COUNT = 5;
    const float TIME_OUT = 2;
    const int FIRST_FAST_SYNC_ITERATIONS = 7;

    /// <summary>
    /// The server answers once in a fixed step. Requests that are spread over the step average out the wait, but one in each of 240 frames a
    /// second would fill a slow line.
    /// </summary>
    const double SecondsBetweenRequests = World.FixedStep / 3;

    readonly GenericPairEventArgs<float, ID> _args = new();
    readonly MessageSynchronizeTime _messageSynchronizeTime = new();
    readonly List<Answer> _receiveTimeData = [];
    readonly Dictionary<byte, double> _sendTimeData = [];
    float _avgPing;
    byte _byteCounter;
    ICoroutineProcessor? _lazyTimeSynchronize;
    int _overtakingTicksOffset;
    TimeSyncProcess? _synchronizePromise;

    /// <summary>Raised with the round-trip time in seconds and the server's current tick.</summary>
    public GameEvent<GenericPairEventArgs<float, ID>> OnTimeSynchronize { get; } = new();

    /// <summary>Whether the server's clock is known.</summary>
    public bool ExistAveragePing { get; private set; }

    /// <summary>The average round-trip time in seconds.</summary>
    public float AveragePing =>
        ExistAveragePing
            ? _avgPing
            : throw new InvalidOperationException($"{nameof(ManagerClientTimeSynchronization)}. Average ping not received!");

    public int AveragePingMS => (int)(AveragePing * 1000);

    /// <summary>The age in ticks of the server's newest answer when it was accepted.</summary>
    public int OvertakingTicksOffset =>
        ExistAveragePing
            ? _overtakingTicksOffset
            : throw new InvalidOperationException(
                $"{nameof(ManagerClientTimeSynchronization)}.{nameof(OvertakingTicksOffset)}. Average ping not received!"
            );

    public void Initialize() => client.RegisterNetworkHandler(NetMsgType.TimeSynchronization, HandleReceiveTimeSynchronizationInfo);

    public void Dispose()
    {
        client.UnregisterNetworkHandler(NetMsgType.TimeSynchronization, HandleReceiveTimeSynchronizationInfo);
        processAggregator.Uninit();
    }

    /// <summary>Samples until five consecutive answers agree. Joins a measurement that is already running.</summary>
    public TimeSyncProcess SynchronizeTime()
    {
        if (_synchronizePromise is { } running)
            return running;
        var process = _synchronizePromise = new();
        processAggregator.RegisterIEnumerateProcessor(SynchronizeProcess(process));
        return process;
    }

    /// <summary>Starts periodic resynchronisation, with short intervals at first.</summary>
    public void StartLazyTimeSynchronize() => _lazyTimeSynchronize ??= processAggregator.RegisterIEnumerateProcessor(LazyTimeSynchronize());

    public void StopLazyTimeSynchronize()
    {
        _lazyTimeSynchronize?.Stop();
        _lazyTimeSynchronize = null;
    }

    IEnumerator SynchronizeProcess(TimeSyncProcess process)
    {
        ClearSynchronizationTimeData();
        var nextRequest = clock.Now;
        for (var timer = TIME_OUT; timer >= 0; timer -= processAggregator.DeltaTime)
        {
            if (clock.Now >= nextRequest)
            {
                nextRequest = clock.Now + SecondsBetweenRequests;
                SendRequest();
            }
            yield return null;
            if (!CalcAveragePing())
                continue;
            var tick = GetCurrentServerTick();
            ClearSynchronizationTimeData();
            // Cleared first, because a listener may start another measurement.
            _synchronizePromise = null;
            process.Finish(isComplete: true);
            _args.SetContent(_avgPing, tick);
            OnTimeSynchronize.Dispatch(this, _args);
            yield break;
        }
        ClearSynchronizationTimeData();
        _synchronizePromise = null;
        process.Finish(isComplete: false);
    }

    IEnumerator LazyTimeSynchronize()
    {
        var wait = new CoroutineSystemWaitForSeconds(1);
        for (var i = 0; i < FIRST_FAST_SYNC_ITERATIONS; i++)
        {
            SynchronizeTime();
            yield return wait;
        }
        wait.Seconds = 4;
        while (true)
        {
            SynchronizeTime();
            yield return wait;
        }
    }

    void SendRequest()
    {
        _byteCounter = (byte)(_byteCounter % byte.MaxValue + 1);
        _messageSynchronizeTime.Value = _byteCounter;
        _sendTimeData[_byteCounter] = clock.Now;
        client.SendMessageToServerByChannel(NetMsgType.TimeSynchronization, _messageSynchronizeTime, Channels.Unreliable);
    }

    void HandleReceiveTimeSynchronizationInfo(NetMessage message)
    {
        if (_synchronizePromise is null)
            return;
        _messageSynchronizeTime.Deserialize(message.Reader);
        _receiveTimeData.Add(new(_messageSynchronizeTime.Value, clock.Now, _messageSynchronizeTime.WorldID));
    }

    void ClearSynchronizationTimeData()
    {
        _sendTimeData.Clear();
        _receiveTimeData.Clear();
    }

    /// <summary>Returns false while the recent samples differ too much or include a late answer to an earlier measurement.</summary>
    bool CalcAveragePing()
    {
        if (_receiveTimeData.Count < FRAME_SYNC_COUNT)
            return false;
        Span<float> pings = stackalloc float[FRAME_SYNC_COUNT];
        var average = 0f;
        for (var i = 0; i < pings.Length; i++)
        {
            var answer = _receiveTimeData[^(i + 1)];
            if (!_sendTimeData.TryGetValue(answer.Value, out var sent))
                return false;
            pings[i] = (float)(answer.Time - sent);
            average += pings[i] / pings.Length;
        }
        var variance = 0f;
        foreach (var ping in pings)
            variance += (average - ping) * (average - ping) / (pings.Length - 1);
        // Answers are seen only once a frame. On a slow machine that alone spreads them by more than the table allows.
        var frameVariance = processAggregator.DeltaTime * processAggregator.DeltaTime / 3;
        if (!(variance < GetDispersionForPing(average) + frameVariance))
            return false;
        ExistAveragePing = true;
        _avgPing = average;
        return true;
    }

    float GetDispersionForPing(float ping)
    {
        var dispersion = config.PingDispersionTable[0].DispersionValue;
        foreach (var row in config.PingDispersionTable)
        {
            if (row.PingMS / 1000f > ping)
                break;
            dispersion = row.DispersionValue;
        }
        return dispersion;
    }

    ID GetCurrentServerTick()
    {
        var halfRTT = _avgPing * 0.5f;
        var newest = _receiveTimeData[^1];
        var faultTime = (float)(clock.Now - newest.Time);
        var ticksCount = (halfRTT + faultTime) / config.FixedDeltaTime;
        _overtakingTicksOffset = (int)MathF.Round(ticksCount);
        var currentServerWorldID = newest.World.Value + _overtakingTicksOffset;
        if (_overtakingTicksOffset is < 0 or > 30 || currentServerWorldID >= ushort.MaxValue)
            Report();
        return new((ushort)currentServerWorldID);

        void Report()
        {
            var report = new StringBuilder()
                .AppendLine($"halfRTT: {halfRTT}")
                .AppendLine($"ticksCount: {ticksCount}")
                .AppendLine($"serverID: {newest}")
                .AppendLine($"faultTime: {faultTime}")
                .AppendLine($"overtrackingTicksOffset: {_overtakingTicksOffset}")
                .AppendLine($"currentServerWorldID: {currentServerWorldID}")
                .AppendLine($"-Received count: {_receiveTimeData.Count}-");
            foreach (var answer in _receiveTimeData)
                report.AppendLine(answer.ToString());
            report.AppendLine($"-Send count: {_sendTimeData.Count}-");
            foreach (var (id, time) in _sendTimeData)
                report.AppendLine($"{id}:{time}");
            analyticsManager.SendCrashReport("calcServerWorldID", report.ToString());
        }
    }

    /// <param name="Value">The number of the request.</param>
    readonly record struct Answer(byte Value, double Time, ID World)
    {
        public override string ToString() => $"[ Value: {Value}, World: {World}, Time: {Time} ]";
    }
}
