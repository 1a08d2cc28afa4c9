/*
 * Execute invokes the callback and yields in an endless loop, so the task ends only from outside
 * or when the callback throws.
 */
namespace EngineCore.TaskSystem;

/// <summary>Calls back once a tick until it is stopped.</summary>
public class DoUpdateTask : Task
{
    Action? _callback;

    public DoUpdateTask SetContent(Action callback)
    {
        if (callback is null)
            throw new TaskException(this, "null update callback");
        MarkContentSet();
        _callback = callback;
        return this;
    }

    protected override IEnumerator Execute()
    {
        while (true)
        {
            try
            {
                _callback!();
            }
            catch (Exception exception)
            {
                // Names the failing method and keeps the cause as inner exception; BaseTask.Run
                // then reports it through OnComplete.
                throw new TaskException(this, $"Failed to invoke callback {_callback?.Method.Name}({_callback?.Target})", exception);
            }
            yield return null;
        }
    }

    protected override void PreDispose() => _callback = null;
}
