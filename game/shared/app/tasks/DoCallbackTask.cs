/*
 * Wraps a single action in a task: SetContent stores the action and has to be called before the
 * task runs, then Execute invokes it synchronously and yields once.
 */
using EngineCore.TaskSystem;

namespace App;

/// <summary>Calls one action as a step of a sequence.</summary>
public class DoCallbackTask : BaseTask
{
    string _description = "";
    Action? _callback;

    public DoCallbackTask SetContent(Action callback, string description)
    {
        _callback = callback;
        _description = description;
        return _callback is null ? throw new TaskException(this, "NULL callback") : this;
    }

    protected override IEnumerator Execute()
    {
        try
        {
            _callback!();
        }
        catch (Exception exception)
        {
            // Wrapped so that the report names the method and its target; the original exception
            // stays available as the inner one.
            throw new TaskException(
                this,
                $"Failed to invoke callback desc:{_description}  metod:{_callback!.Method} for target {_callback.Target}",
                exception
            );
        }
        yield return null;
    }
}
