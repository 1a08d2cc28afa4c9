namespace MasterServer;

/// <summary>Looks for one kind of problem that the operators should hear of.</summary>
public interface IReportChecker : IInitializable, IDisposable
{
    /// <returns>True if there is something to report.</returns>
    bool CheckReport(out string message);
}
