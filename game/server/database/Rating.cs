namespace MasterServer;

/// <summary>One row of the rating table, and the limits of all ratings.</summary>
public readonly record struct Rating(int accId, int pvp)
{
    public const int Default = 500;
    public const int Min = 200;
    public const int Max = 10000;

    public static int Clamp(int pvp) => Math.Clamp(pvp, Min, Max);
}
