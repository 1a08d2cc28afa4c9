using System.Net;

namespace App.Network.TCP;

/// <summary>Counts the connections of each address. Thread-safe.</summary>
sealed class AddressLimit(int maxConnections)
{
    readonly Lock _lock = new();
    readonly Dictionary<IPAddress, int> _counts = [];

    /// <summary>False if the address has its maximum already. A maximum of 0 is none.</summary>
    public bool TryAdd(IPAddress address)
    {
        lock (_lock)
        {
            var count = _counts.GetValueOrDefault(address);
            if (maxConnections > 0 && count >= maxConnections)
                return false;
            _counts[address] = count + 1;
            return true;
        }
    }

    public void Remove(IPAddress address)
    {
        lock (_lock)
        {
            if (--_counts[address] == 0)
                _counts.Remove(address);
        }
    }
}
