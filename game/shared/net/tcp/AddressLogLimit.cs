using System.Net;

namespace App.Network.TCP;

/// <summary>
/// Limits what the clients of one address cause in a server's log. Otherwise somebody could fill it by connecting again and again. What is
/// left out in a minute is counted in one record.
/// </summary>
sealed class AddressLogLimit(int maxConnectionsPerAddress, Clock clock)
{
    const int CharactersPerConnection = 500;

    readonly Dictionary<IPAddress, (int Characters, int LeftOut)> _minute = [];
    double _minuteEnd;

    /// <summary>False if the record must be left out. Without a limit for connections there is none for the log.</summary>
    public bool Admits(IPAddress address, int characters)
    {
        var (written, leftOut) = _minute.GetValueOrDefault(address);
        var isAdmitted = maxConnectionsPerAddress == 0 || written + characters <= maxConnectionsPerAddress * (long)CharactersPerConnection;
        _minute[address] = isAdmitted ? (written + characters, leftOut) : (written, leftOut + 1);
        return isAdmitted;
    }

    public void Update()
    {
        if (clock.Now < _minuteEnd)
            return;
        foreach (var (address, (_, leftOut)) in _minute.Where(entry => entry.Value.LeftOut > 0))
            LoggerNetworkWeb.LogWarning($"{leftOut} records that clients from {address} caused within a minute are left out.");
        _minute.Clear();
        _minuteEnd = clock.Now + 60;
    }
}
