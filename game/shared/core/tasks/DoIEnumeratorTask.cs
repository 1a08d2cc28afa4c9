/*
 * Stores a factory through SetContent, which must precede the run, and yields the routine it makes
 * as a single value for the scheduler to handle. Taking a factory instead of a routine gives each
 * run a fresh one.
 */
using EngineCore.TaskSystem;

namespace Core.StateMachine;

/// <summary>Runs a routine as a task.</summary>
public class DoIEnumeratorTask : BaseTask
{
    Func<IEnumerator>? _getIEnumerator;

    public DoIEnumeratorTask SetContent(Func<IEnumerator> getIEnumerator)
    {
        _getIEnumerator = getIEnumerator;
        return this;
    }

    protected override IEnumerator Execute()
    {
        yield return _getIEnumerator!();
    }
}

/// <inheritdoc/>
public class DoIEnumeratorTask<T> : BaseTask
{
    Func<T, IEnumerator>? _getIEnumerator;
    T _arg = default!;

    public DoIEnumeratorTask<T> SetContent(Func<T, IEnumerator> getIEnumerator, T arg)
    {
        _getIEnumerator = getIEnumerator;
        _arg = arg;
        return this;
    }

    protected override IEnumerator Execute()
    {
        yield return _getIEnumerator!(_arg);
    }
}
