namespace Game.Core.Shared;

/// <summary>A deadline in real time, so that a paused game clock does not stretch it.</summary>
public class TaskTimeout(World world, int responseTimeout)
{
    double _deadline;

    public void Start() => _deadline = world.RealTime + responseTimeout;

    /// <summary>Throws a <see cref="TimeoutException"/> once the deadline has passed.</summary>
    public void Check()
    {
        if (world.RealTime > _deadline)
            throw new TimeoutException("DoLoadPlayerState timeout!");
    }
}
