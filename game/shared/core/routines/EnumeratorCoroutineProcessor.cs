/*
 * Turns an IEnumerator into a state machine that is stepped by Update. A step first asks
 * IsWaitOver, then moves the routine on and hands the yielded value to WaitFor, which stores it as
 * seconds or as an object to poll. A nested routine gets a processor of its own, linked to this
 * one by outer and stepped from IsWaitOver. Routine code and listeners may stop or pause a
 * processor in the middle of a step, so the state is read again after such calls.
 */
namespace EngineCore.CoroutineSystem;

public interface ICoroutineProcessorPausable : ICoroutineProcessor
{
    void Pause();
    void Resume();
}

/// <summary>Runs one routine and tracks what it waits for, including nested routines.</summary>
public sealed class EnumeratorCoroutineProcessor(
    ITimeProvider? timeProvider,
    IEnumerator routine,
    EnumeratorCoroutineProcessor? outer = null
) : ICoroutineProcessorPausable
{
    /// <summary>
    /// At most one of _secondsLeft and _waitsFor holds a pending wait, because the routine only
    /// moves on, and yields anew, when the last wait is over.
    /// </summary>
    double _secondsLeft;
    object? _waitsFor;

    public event Action<ICoroutineProcessor>? OnComplete;
    public event Action<CoroutineState>? OnStateChange;

    public CoroutineState State { get; private set; }
    public bool IsCompleted => State >= CoroutineState.Stopped;

    /// <summary>
    /// A nested routine runs only while the routines around it do, so pausing or stopping the
    /// outermost one holds the whole chain.
    /// </summary>
    bool IsInProgress => State == CoroutineState.InProgress && outer is null or { IsInProgress: true };

    public void Update()
    {
        // Set directly and not by ChangeState, so the first step raises no OnStateChange.
        if (State == CoroutineState.NotStarted)
            State = CoroutineState.InProgress;
        if (State != CoroutineState.InProgress || !IsWaitOver())
            return;

        var goesOn = routine.MoveNext();
        // The routine may have stopped itself during MoveNext; it then stays Stopped and its last
        // value is dropped.
        if (IsCompleted)
            return;
        if (!goesOn)
        {
            ChangeState(CoroutineState.Completed);
            return;
        }

        // A wait includes the tick in which it begins; the routine resumes in a later tick.
        WaitFor(routine.Current);
        // The result is ignored on purpose of the next tick. With ticks of 0.25, a wait of 0.5 has
        // 0.25 left after this call; the next Update brings it to 0 and resumes the routine. A
        // wait of 0.2 also resumes in that next Update.
        if (IsInProgress)
            IsWaitOver();
    }

    public void Stop() => ChangeState(CoroutineState.Stopped);

    public void Pause()
    {
        if (IsCompleted)
            throw new CoroutineWrongStateException(State, CoroutineState.Paused);
        // Update returns early while paused, so the rest of a wait is kept and goes on counting
        // after Resume.
        ChangeState(CoroutineState.Paused);
    }

    public void Resume()
    {
        if (IsCompleted)
            throw new CoroutineWrongStateException(State, CoroutineState.InProgress);
        ChangeState(CoroutineState.InProgress);
    }

    void WaitFor(object? value)
    {
        // Null and values that match no case set no wait, so the routine goes on in the next tick.
        // An exception thrown here leaves Update like one from the routine itself.
        switch (value)
        {
            case CoroutineSystemWaitForSeconds wait:
                _secondsLeft = wait.Seconds;
                break;
            case CustomWait or IAsyncOperation:
                _waitsFor = value;
                break;
            case IEnumerator nested:
                // Exceptions of the nested routine pass through this processor's Update to whoever
                // steps the outermost one.
                _waitsFor = new EnumeratorCoroutineProcessor(timeProvider, nested, this);
                break;
            case ICoroutineProcessor:
                throw new UsingCoroutineProcessorInYieldingException();
            case Task:
                throw new EngineYieldInstructionNotSupportedException(value, typeof(CustomWait));
        }
    }

    bool IsWaitOver()
    {
        if (_secondsLeft > 0)
        {
            _secondsLeft -= timeProvider!.deltaTime;
            return _secondsLeft <= 0;
        }
        if (_waitsFor is null)
            return true;

        var isOver = false;
        switch (_waitsFor)
        {
            case EnumeratorCoroutineProcessor nested:
                // If the nested routine ends in this step, the outer one can move on within the
                // same Update.
                nested.Update();
                isOver = nested.IsCompleted;
                break;
            case CustomWait wait:
                isOver = !wait.KeepWaiting;
                break;
            case IAsyncOperation operation:
                isOver = operation.IsDone;
                break;
        }
        // The step may have stopped or paused this routine or its parent.
        if (!isOver || !IsInProgress)
            return false;
        // Cleared only when the routine may really go on. If it was paused meanwhile, the finished
        // wait is kept and asked again after Resume.
        _waitsFor = null;
        return true;
    }

    void ChangeState(CoroutineState state)
    {
        if (State == state)
            return;
        // Set before the events, so that listeners already see the new state.
        State = state;
        OnStateChange?.Invoke(state);
        if (IsCompleted)
            OnComplete?.Invoke(this);
    }
}

public class CoroutineWrongStateException(CoroutineState from, CoroutineState to, Exception? innerException = null)
    : Exception($"Can't change coroutine state from {from} to {to}", innerException);

/// <summary>
/// Thrown when a routine yields a processor. To wait for another routine, yield its IEnumerator,
/// which is then run nested.
/// </summary>
public class UsingCoroutineProcessorInYieldingException(Exception? innerException = null) : Exception(ErrorMessage, innerException)
{
    public const string ErrorMessage = "You are not allow use IProcessor in yieldinig. Looks like you don't understand what you doing";
}

/// <summary>A routine has yielded something that it can't wait for.</summary>
public class EngineYieldInstructionNotSupportedException(object instruction, Type? analogue = null, Exception? innerException = null)
    : Exception(string.Format(ExceptionMsg, instruction.GetType().FullName, analogue?.FullName), innerException)
{
    public const string ExceptionMsg = "Coroutine manager doesn't support: {0}. Use analogue {1}";

    public object Instruction { get; } = instruction;
}
