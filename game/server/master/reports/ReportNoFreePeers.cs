using System.Text;

namespace MasterServer;

/// <summary>Collects the searches for a free game server that failed since the last check.</summary>
public sealed class ReportNoFreePeers(ModelMasterServer master) : IReportChecker
{
    readonly SubscribeAggregator _subscriptions = new();
    readonly StringBuilder _messages = new();

    public void Initialize() => _subscriptions.ListenEvent(master.OnReport, (_, args) => _messages.Append(args.value).Append('\n'));

    public void Dispose() => _subscriptions.Unsubscribe();

    public bool CheckReport(out string message)
    {
        message = _messages.ToString();
        _messages.Clear();
        return message.Length > 0;
    }
}
