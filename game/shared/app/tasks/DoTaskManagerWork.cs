/*
 * Starts the other manager on entering, yields for as long as its state is Working, and stops it
 * on exit.
 */
using EngineCore.TaskSystem;

namespace App;

/// <summary>Runs all tasks of another manager as one.</summary>
public class DoTaskManagerWork : BaseTask
{
    ITaskManager _taskManager = null!;

    public DoTaskManagerWork SetContent(ITaskManager taskManager)
    {
        _taskManager = taskManager;
        return this;
    }

    protected override void Enter()
    {
        base.Enter();
        _taskManager.Run();
    }

    protected override IEnumerator Execute()
    {
        while (_taskManager.CurrentState == TaskManagerState.Working)
            yield return null;
    }

    protected override void Exit()
    {
        base.Exit();
        // Exit also runs when this task is stopped early, and the inner manager must not go on
        // alone.
        _taskManager.Stop();
    }
}
