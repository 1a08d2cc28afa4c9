using System.Net;

namespace MasterServer;

/// <summary>Counts the accounts that each address has created in the last ten minutes. Otherwise one address could fill the disk.</summary>
sealed class AccountLimit(int maxAccounts, Clock clock)
{
    const double Seconds = 600;

    /// <summary>The oldest comes first.</summary>
    readonly Queue<(IPAddress Address, double Time)> _created = new();
    readonly Dictionary<IPAddress, int> _counts = [];

    /// <summary>Whether the address has created its maximum already. A maximum of 0 is none.</summary>
    public bool IsReached(IPAddress address)
    {
        while (_created.TryPeek(out var oldest) && clock.Now - oldest.Time >= Seconds)
        {
            _created.Dequeue();
            if (--_counts[oldest.Address] == 0)
                _counts.Remove(oldest.Address);
        }
        return maxAccounts > 0 && _counts.GetValueOrDefault(address) >= maxAccounts;
    }

    public void Add(IPAddress address)
    {
        _created.Enqueue((address, clock.Now));
        _counts[address] = _counts.GetValueOrDefault(address) + 1;
    }
}
