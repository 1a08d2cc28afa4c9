/*
 * Gives tasks, task managers and aggregators one way to report progress.
 */
namespace EngineCore.TaskSystem;

public interface IProgressTracker
{
    /// <summary>0 to 1.</summary>
    float Progress { get; }

    event EventHandler<TaskProgressEventArgs>? OnProgress;

    void ResetProgress();
}
