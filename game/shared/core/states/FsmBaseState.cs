namespace MiniFsm;

public abstract class FsmBaseState
{
    /// <summary>Its subscriptions end when the state is left.</summary>
    public SubscribeAggregator SubscribeAggregator { get; } = new();

    internal event Action<string>? OnChangeState;

    public void Enter() => CustomEnter();

    public void Exit()
    {
        SubscribeAggregator.Unsubscribe();
        CustomExit();
    }

    public IEnumerator Execute()
    {
        yield return CustomExecute();
    }

    /// <summary>Makes the machine change at once, inside this call.</summary>
    public void ChangeState(string stateName) => OnChangeState?.Invoke(stateName);

    public void ChangeState(Enum stateName) => ChangeState(stateName.ToString());

    /// <summary>Returns the actions to run between this state and the next. It is called once, at registration.</summary>
    public virtual IReadOnlyList<FsmTransitionSettings>? GetTransitionActions() => null;

    /// <summary>The routine of the state, which stays current after its end.</summary>
    protected abstract IEnumerator? CustomExecute();

    protected virtual void CustomEnter() { }

    protected virtual void CustomExit() { }
}

public abstract class FsmContextedBaseState<T>(T context) : FsmBaseState
{
    protected T Context { get; } = context;
}
