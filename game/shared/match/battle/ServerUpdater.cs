using Core.ErrorHandling;
using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>
/// The server's fixed-timestep loop. It runs every step that is due by real time, and goes on where it was after a long stall.
/// </summary>
/// <param name="timeProvider">The battle's own time.</param>
public class ServerUpdater(TimeProviderManual timeProvider) : IInitializable, IDisposable
{
    /// <summary>
    /// The clients count the server's steps by their own clocks, so the steps that a short stall has missed are caught up. After a longer one,
    /// such as the machine's sleep, the clients have given up their connections (<see cref="LightSocketConfig.ConnectionTimeoutMS"/>) and
    /// synchronise their clocks anew. The margin makes sure that every client has, also on an uneven line.
    /// </summary>
    const double LongestStallSeconds = 8.5;

    /// <summary>
    /// A server that is so far behind, and twice in a row falls farther behind while it catches up, is too slow for the battle. The battle
    /// then takes longer. Otherwise the players' input would wait longer and longer for its ticks.
    /// </summary>
    const double TooSlowSeconds = 0.25;

    [Inject]
    readonly ManagerControllersPlayerInputs _managerControllersPlayerInputs = null!;

    [Inject]
    readonly ManagerControllerCharacters _managerControllerCharacters = null!;

    [Inject]
    readonly ManagerWorldHistoryStates _managerWorldHistoryStates = null!;

    [Inject]
    readonly ManagerNetworkServerSync _managerNetworkServerSync = null!;

    [Inject]
    readonly ManagerServerGameTicks _managerServerGameTicks = null!;

    [Inject]
    readonly ManagerServerTimeSynchronization _timeSynchronization = null!;

    [Inject]
    readonly EngineComponentFixedUpdateTimeProvider _engineSteps = null!;

    [Inject]
    readonly ITicker _network = null!;

    [Inject]
    readonly IUDPServer _server = null!;

    [Inject]
    readonly IErrorHandler _errorHandler = null!;

    [Inject]
    readonly Clock _clock = null!;

    /// <summary>When the next step is due.</summary>
    double _nextStep = double.NegativeInfinity;

    /// <summary>Whether the server fell farther behind when it last caught up. Once, that may be only another stall.</summary>
    bool _isFallingBehind;

    public void Initialize() => _engineSteps.OnUpdate += Process;

    public void Dispose()
    {
        _engineSteps.OnUpdate -= Process;
        // The battle may be disposed in the middle of a catch-up loop.
        _nextStep = double.PositiveInfinity;
    }

    /// <summary>One step of the battle.</summary>
    public void Execute()
    {
        try
        {
            _network.Tick();
        }
        catch (Exception exception)
        {
            _errorHandler.Process(exception);
        }
        _managerControllersPlayerInputs.Execute();
        timeProvider.Update();
        _managerControllerCharacters.Execute();
        _managerWorldHistoryStates.Execute();
        _managerNetworkServerSync.Execute();
        _managerServerGameTicks.Execute();
    }

    void Process()
    {
        // The half step of tolerance makes slightly early or late callbacks still run exactly one step.
        var due = _clock.Now + timeProvider.deltaTime / 2;
        var delay = due - _nextStep;
        if (delay > LongestStallSeconds)
        {
            _nextStep = _clock.Now;
            // A client that hung meanwhile may not have noticed the silence. It has to start anew, too.
            _server.DisconnectAll();
        }
        try
        {
            while (_nextStep <= due)
            {
                _timeSynchronization.StepsBehind = (int)((_clock.Now - _nextStep) / timeProvider.deltaTime + 0.5);
                // Counted first: a step that fails is not run again.
                _nextStep += timeProvider.deltaTime;
                Execute();
            }
            if (delay > 1)
                _managerNetworkServerSync.ReplaceLostBaselines();
            var wasFallingBehind = _isFallingBehind;
            _isFallingBehind = delay > TooSlowSeconds && _clock.Now + timeProvider.deltaTime / 2 - _nextStep >= delay;
            if (wasFallingBehind && _isFallingBehind)
                _nextStep = _clock.Now;
        }
        catch (Exception exception)
        {
            _errorHandler.Process(exception);
        }
    }
}
