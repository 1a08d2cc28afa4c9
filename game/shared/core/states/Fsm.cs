/*
 * Runs named states on two levels of coroutines: Process runs on the manager that was passed in,
 * and in each tick it drives a private manager on which the state's routine runs. States are
 * registered first, then Launch starts Process and enters a state. Changes requested by a caller,
 * a state or a matched condition meet in LaunchState, which leaves the old state, runs its
 * transition actions and enters the new one. Those hooks may call back into the machine, so
 * _lastChange tells an outer change that a newer one or a stop has overtaken it.
 */
using Core.ErrorHandling;

namespace MiniFsm;

/// <summary>A state machine with named states. The current state's routine runs once per tick on the machine's own scheduler.</summary>
public class Fsm
{
    readonly Dictionary<string, FsmBaseState> _states = [];
    readonly Dictionary<string, IReadOnlyList<FsmTransitionSettings>?> _transitionSettings = [];
    /// <summary>
    /// Keyed by the state that is left. The order of registration is the priority, since
    /// CheckConditions takes the first match.
    /// </summary>
    readonly Dictionary<string, List<ICondition>> _conditions = [];
    readonly ICoroutineManager _coroutineManager;
    readonly IErrorHandler _errorHandler;
    readonly TimeProviderManual _timeProvider = new(0);
    readonly CoroutineManager _selfCoroutineManager;
    FsmBaseState? _currentState;
    ICoroutineProcessor? _currentStateProcess;
    ICoroutineProcessor? _fsmProcess;
    /// <summary>
    /// Raised by each LaunchState and Stop. A change keeps its own number and gives up once the two
    /// differ.
    /// </summary>
    int _lastChange;
    /// <summary>
    /// True only while Exit of the current state runs; launching is refused then.
    /// </summary>
    bool _isLeaving;

    public Fsm(ICoroutineManager coroutineManager, IErrorHandler errorHandler)
    {
        _coroutineManager = coroutineManager;
        _errorHandler = errorHandler;
        _selfCoroutineManager = new() { TimeProvider = _timeProvider };
    }

    /// <summary>Empty before the launch, after the stop and between two states.</summary>
    public string CurrentStateName { get; private set; } = "";

    public void RegisterState(string stateId, FsmBaseState state)
    {
        // A duplicate id throws here, before the state's event is subscribed.
        _states.Add(stateId, state);
        state.OnChangeState += LaunchState;
        _transitionSettings.Add(stateId, state.GetTransitionActions());
    }

    /// <summary>
    /// Only the member's name is used, so members of different enums with the same name stand for
    /// the same state.
    /// </summary>
    public void RegisterState(Enum stateId, FsmBaseState state) => RegisterState(stateId.ToString(), state);

    public void RegisterState(string stateId, ShortExecuteState? execute, Action? enterHandler = null, Action? exitHandler = null) =>
        RegisterState(stateId, new FsmSimpleState(enterHandler, execute, exitHandler));

    public void RegisterState(Enum stateId, ShortExecuteState? execute, Action? enterHandler = null, Action? exitHandler = null) =>
        RegisterState(stateId.ToString(), execute, enterHandler, exitHandler);

    /// <summary>Registers a transition. The target state is taken from the condition.</summary>
    public void RegisterTransition(string fromState, string toState, ICondition condition)
    {
        // Register before the state is entered: LaunchState subscribes to the conditions on entry,
        // so one added to the current state takes effect from its next entry.
        if (!_conditions.TryGetValue(fromState, out var conditions))
            _conditions[fromState] = conditions = [];
        conditions.Add(condition);
    }

    public void RegisterTransition(Enum fromState, Enum toState, ICondition condition) =>
        RegisterTransition(fromState.ToString(), toState.ToString(), condition);

    public void RegisterTransition(string fromState, string toState, Condition conditionHandler) =>
        RegisterTransition(fromState, toState, new SimpleCondition(conditionHandler, fromState, toState));

    public void RegisterTransition(Enum fromState, Enum toState, Condition conditionHandler) =>
        RegisterTransition(fromState.ToString(), toState.ToString(), conditionHandler);

    /// <summary>Starts the machine and enters its first state at once.</summary>
    public void Launch(string stateName)
    {
        if (_fsmProcess is not null)
            throw new InvalidOperationException($"FSM already started. State: {stateName}");
        RefuseWhileLeaving(stateName);
        // Must be set before LaunchState, which refuses to work without a running process.
        _fsmProcess = _coroutineManager.StartCoroutine(Process(), HandleException);
        LaunchState(stateName);
    }

    public void Launch(Enum stateName) => Launch(stateName.ToString());

    /// <summary>Changes the state at once. Passing the current state's name re-enters it.</summary>
    public void LaunchState(string stateName)
    {
        if (_fsmProcess is null)
            throw new InvalidOperationException(
                $"FsmProcess == null. Is you try first start fsm, please use 'Launch' method. State: {stateName}"
            );
        RefuseWhileLeaving(stateName);

        // A hook may change the state again; the nested change then completes the transition.
        var change = ++_lastChange;
        if (_currentState is not null)
        {
            // Kept because StopCurrentState clears the name, while the transition actions are
            // looked up by it.
            var previousName = CurrentStateName;
            StopCurrentState();
            InvokeTransitionsActions(previousName, stateName, change);
            // An exit hook has stopped the machine, or a transition action has launched another
            // state or stopped it, so this change must not enter its target.
            if (change != _lastChange)
                return;
        }

        // The target must have been registered; an unknown name throws here.
        var state = _states[stateName];
        _currentState = state;
        CurrentStateName = stateName;
        // Subscribed before Enter, so that a condition matched during the enter hook already
        // changes the state.
        if (_conditions.TryGetValue(stateName, out var conditions))
            foreach (var condition in conditions)
                condition.IsMatched += HandleMatchedCondition;
        state.Enter();
        // If change is 5 and the enter hook launches another state, that call takes 6 and starts
        // its own routine; back here 5 differs from 6, and the overtaken state gets none. A
        // routine added while the private manager is in its pass takes its first step in that
        // pass, one added by a matched condition in CheckConditions in the next tick.
        if (change == _lastChange)
            _currentStateProcess = _selfCoroutineManager.StartCoroutine(state.Execute(), HandleException);
    }

    public void LaunchState(Enum stateName) => LaunchState(stateName.ToString());

    public void TryLaunchState(string stateName)
    {
        // Asking for the current state does nothing here, whereas LaunchState would leave and
        // enter it again.
        if (stateName != CurrentStateName)
            LaunchState(stateName);
    }

    public void TryLaunchState(Enum stateName) => TryLaunchState(stateName.ToString());

    /// <summary>Leaves the current state. The machine can be launched again.</summary>
    public void Stop()
    {
        // Makes a change that is under way give up when Stop is called from one of its hooks.
        _lastChange++;
        _fsmProcess?.Stop();
        _fsmProcess = null;
        StopCurrentState();
    }

    IEnumerator Process()
    {
        while (true)
        {
            // Copied before the update, so that waits in the state's routine count the outer
            // manager's time.
            _timeProvider.deltaTime = _coroutineManager.TimeProvider!.deltaTime;
            _timeProvider.Update();
            // Comes after the state's step, so conditions see what the routine did in this tick
            // and belong to the state that is current by then.
            CheckConditions();
            yield return null;
        }
    }

    void CheckConditions()
    {
        if (!_conditions.TryGetValue(CurrentStateName, out var conditions))
            return;
        foreach (var condition in conditions)
        {
            if (!condition.IsMatch)
                continue;
            condition.Check();
            // The match may have changed the state, and the remaining conditions belong to the old
            // one.
            return;
        }
    }

    void StopCurrentState()
    {
        // An exit hook may stop the machine while it is already leaving the state.
        if (_currentState is null || _isLeaving)
            return;
        // Stopped before the exit hook, so the routine can't go on after it. When the routine
        // itself asked for the change, its processor notices the stop once MoveNext returns.
        _currentStateProcess?.Stop();
        _currentStateProcess = null;
        // Unsubscribed before Exit, because a condition matched during the exit hook would try to
        // launch a state and be refused.
        if (_conditions.TryGetValue(CurrentStateName, out var conditions))
            foreach (var condition in conditions)
                condition.IsMatched -= HandleMatchedCondition;

        _isLeaving = true;
        try
        {
            _currentState.Exit();
        }
        finally
        {
            // Done even if the exit hook throws: the state counts as left, and launching is
            // possible again.
            _isLeaving = false;
            _currentState = null;
            CurrentStateName = "";
        }
    }

    void InvokeTransitionsActions(string previousName, string newName, int change)
    {
        // A setting for state B with InThisState runs only on the way to B; with another condition
        // it runs on the way to any state but B. The number is compared for each setting, so the
        // rest are skipped once a handler changes or stops the machine.
        foreach (var setting in _transitionSettings[previousName] ?? [])
            if (change == _lastChange && (setting.StateName == newName) == (setting.Condition == FsmTransitionCondition.InThisState))
                setting.Handler?.Invoke();
    }

    void RefuseWhileLeaving(string stateName)
    {
        if (_isLeaving)
            throw new InvalidOperationException($"State {CurrentStateName} is being left: its exit can't launch {stateName}.");
    }

    void HandleMatchedCondition(ICondition condition) => LaunchState(condition.ToState);

    /// <summary>
    /// When a state's routine fails, the private manager stops that routine and reports here; the
    /// state stays current and its conditions are still checked.
    /// </summary>
    void HandleException(object sender, Exception exception) => _errorHandler.Process(exception);
}
