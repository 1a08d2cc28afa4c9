/*
 * Runs one named state at a time. States are registered first, Launch enters the initial one, and
 * Execute forwards each tick to the current one. A state asks for a change through its event,
 * which is subscribed only while that state is current.
 */
namespace App.Network;

/// <summary>The state machine of a connection or server.</summary>
public class NetworkFsm
{
    readonly Dictionary<string, NetworkState> _states = [];

    public NetworkState? CurrentState { get; private set; }

    public void RegisterState(string stateName, NetworkState state) => _states.Add(stateName, state);

    public void Launch(string stateName)
    {
        if (CurrentState is not null)
            throw new InvalidOperationException($"{this}. FSM already running");
        LaunchState(stateName);
    }

    public void Execute() => CurrentState?.Execute();

    public void Stop()
    {
        if (CurrentState is not { } state)
            return;
        // Unsubscribed before Exit, so a change requested during Exit is ignored.
        state.OnChangeStateRequest -= LaunchState;
        state.Exit();
        CurrentState = null;
    }

    public bool TryGetCurrentStateName(out string state)
    {
        foreach (var (name, candidate) in _states)
        {
            if (candidate == CurrentState)
            {
                state = name;
                return true;
            }
        }
        state = "";
        return false;
    }

    public override string ToString() => $"Network fsm. Current state: {CurrentState?.GetType().Name}";

    void LaunchState(string stateName)
    {
        // The old state is left before the name is looked up, so an unregistered name throws and
        // leaves the machine stopped.
        Stop();
        var state = _states[stateName];
        CurrentState = state;
        // Subscribed before Enter, so a state can already request the next one while it is being
        // entered.
        state.OnChangeStateRequest += LaunchState;
        state.Enter();
    }
}
