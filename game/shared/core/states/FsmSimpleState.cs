/*
 * Adapts the state hooks to delegates: enter and exit call their handler, execute returns its
 * routine, and a missing delegate leaves that phase empty.
 */
namespace MiniFsm;

public delegate IEnumerator? ShortExecuteState(FsmSimpleState state);

/// <summary>A state built from delegates.</summary>
public sealed class FsmSimpleState(Action? enterHandler, ShortExecuteState? executeProcess, Action? exitHandler) : FsmBaseState
{
    protected override void CustomEnter() => enterHandler?.Invoke();

    protected override void CustomExit() => exitHandler?.Invoke();

    protected override IEnumerator? CustomExecute() => executeProcess?.Invoke(this);
}
