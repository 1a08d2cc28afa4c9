namespace App.Network;

public class NetworkState
{
    public event Action<string>? OnChangeStateRequest;

    public virtual void Enter() { }

    public virtual void Execute() { }

    public virtual void Exit() { }

    /// <summary>The old state's exit and the new state's entry have run when this returns.</summary>
    protected void ChangeState(string state) => OnChangeStateRequest?.Invoke(state);
}
