using EngineCore.TaskSystem;

namespace Game.Core.Shared;

/// <summary>Waits up to 7 seconds for <see cref="IsDone"/>, which is tested before the deadline.</summary>
public abstract class BaseTimeoutTask(World world) : BaseTask
{
    const int Seconds = 7;

    readonly TaskTimeout _timeout = new(world, Seconds);

    protected bool IsDone { get; set; }

    protected override void Enter()
    {
        IsDone = false;
        _timeout.Start();
    }

    protected override IEnumerator Execute()
    {
        while (!IsDone)
        {
            _timeout.Check();
            yield return null;
        }
    }
}
