namespace MasterServer;

/// <summary>Finds the players who have waited in the queue for more than <paramref name="maxTime"/> seconds.</summary>
public sealed class ReportPlayerOverWaitTime(ModelMasterServer master, World world, int maxTime = 20) : IReportChecker
{
    const int MaxNamed = 10;

    /// <summary>The regions of the players that the last check found.</summary>
    public List<Regions> Regions { get; private set; } = [];

    public void Initialize() { }

    public void Dispose() { }

    public bool CheckReport(out string message)
    {
        var waiting = master.LadderQueue.FindAll(player => player.AddQueueTime + maxTime < world.GameTime);
        message = string.Concat(
            waiting
                .Take(MaxNamed)
                .Select(player =>
                    $"Overwaiting player:{player.AccId} rating:{player.Rating} setting:{player.Setting} region:{player.PreferredRegions[0]}\n"
                )
        );
        if (waiting.Count > MaxNamed)
            message += $"and {waiting.Count - MaxNamed} more\n";
        Regions = [.. waiting.Select(player => player.PreferredRegions[0]).Distinct()];
        return waiting.Count > 0;
    }
}
