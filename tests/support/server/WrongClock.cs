namespace Tests.Servers;

/// <summary>The clock of a machine whose date is wrong until somebody corrects it.</summary>
public sealed class WrongClock(Clock right) : Clock
{
    public TimeSpan Error { get; set; }

    public override double Now => right.Now;

    public override DateTime Utc => right.Utc + Error;

    public override void WaitUntil(double time) => right.WaitUntil(time);
}
