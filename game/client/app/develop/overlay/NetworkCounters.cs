using System.Net.NetworkInformation;

namespace Client;

/// <summary>Counts the bytes that have passed the device's network interfaces, for all programs together.</summary>
public class NetworkCounters
{
    NetworkInterface[]? _interfaces;

    /// <summary>Null while the device has no network.</summary>
    public virtual (long Received, long Sent)? Read()
    {
        _interfaces ??= NetworkInterface.GetAllNetworkInterfaces();
        if (!NetworkInterface.GetIsNetworkAvailable())
            return null;
        var statistics = Array.ConvertAll(_interfaces, each => each.GetIPv4Statistics());
        return (statistics.Sum(each => each.BytesReceived), statistics.Sum(each => each.BytesSent));
    }
}
