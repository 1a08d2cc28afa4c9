using EngineCore.TaskSystem;

namespace App;

/// <summary>
/// A task made of other tasks, which follow each other without a pause. The first that fails ends it with that exception, and stopping
/// it stops the one that is running.
/// </summary>
public abstract class StepsTask : BaseTask
{
    BaseTask? _current;

    /// <summary>Advanced only after the previous step has ended, so the code between two steps can use the first one's result.</summary>
    protected abstract IEnumerable<BaseTask> GetSteps();

    protected sealed override IEnumerator Execute()
    {
        foreach (var step in GetSteps())
        {
            _current = step;
            for (var run = step.Run(); run.MoveNext(); )
                yield return run.Current;
            _current = null;
            if (step.EventArgsComplete?.Exception is { } failure)
                System.Runtime.ExceptionServices.ExceptionDispatchInfo.Throw(failure);
        }
    }

    protected override void Exit()
    {
        _current?.Stop();
        _current = null;
        base.Exit();
    }
}
