namespace Benchmarks.Balance;

/// <summary>How well a scripted player plays.</summary>
/// <param name="Reaction">Seconds from the sight of an enemy until he begins to aim.</param>
/// <param name="AimError">Degrees by which he typically aims past the point that he means to hit.</param>
/// <param name="Strafing">The share of a fight in which he steps from side to side.</param>
sealed record PlayerSkill(string Name, double Reaction, float AimError, float Strafing)
{
    public static readonly PlayerSkill Novice = new("novice", 0.9, 5, 0);
    public static readonly PlayerSkill Clumsy = new("clumsy", 0.65, 3, 0);
    public static readonly PlayerSkill Average = new("average", 0.45, 1.8f, 0.6f);
    public static readonly PlayerSkill Strong = new("strong", 0.28, 1, 0.9f);

    public static readonly PlayerSkill[] All = [Novice, Clumsy, Average, Strong];
}
