using Core.ErrorHandling;
using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>The server's fixed-timestep loop. It runs every step that is due by real time.</summary>
/// <param name="timeProvider">The battle's own time.</param>
public class ServerUpdater(TimeProviderManual timeProvider) : IInitializable, IDisposable
{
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
    readonly EngineComponentFixedUpdateTimeProvider _engineSteps = null!;

    [Inject]
    readonly ITicker _network = null!;

    [Inject]
    readonly IErrorHandler _errorHandler = null!;

    [Inject]
    readonly Clock _clock = null!;

    /// <summary>A good minute.</summary>
    const int MaxStepsAtOnce = 2000;

    double? _start;
    long _committedTicks;

    public void Initialize() => _engineSteps.OnUpdate += Process;

    public void Dispose()
    {
        _engineSteps.OnUpdate -= Process;
        // The battle may be disposed in the middle of a catch-up loop.
        _committedTicks = long.MaxValue;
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
        _start ??= _clock.Now;
        // The half-step offset makes slightly early or late callbacks still run exactly one step.
        var due = (long)((_clock.Now - _start.Value) / timeProvider.deltaTime + 1.5);
        // The machine or the process has slept. By now nobody is connected any more, and the battle goes on where it was.
        if (due - _committedTicks > MaxStepsAtOnce)
        {
            _start += (due - _committedTicks - 1) * timeProvider.deltaTime;
            due = _committedTicks + 1;
        }
        try
        {
            while (_committedTicks < due)
            {
                // Counted first: a step that fails is not run again.
                _committedTicks++;
                Execute();
            }
        }
        catch (Exception exception)
        {
            _errorHandler.Process(exception);
        }
    }
}
