using EngineCore.TaskSystem;
using Game.Core.Shared;

namespace ApplicationSystems;

/// <summary>Handles one request of the master. The handler keeps one of each kind as a prototype and runs only its clones.</summary>
public abstract class RequestProcessTask : BaseTask
{
    public BatchCommandArgs Args { get; private set; } = null!;

    public RequestProcessTask Setup(BatchCommandArgs args)
    {
        Args = args;
        return this;
    }

    public abstract bool CanHandleRequest(BatchCommandArgs args);

    public abstract RequestProcessTask Clone();
}
