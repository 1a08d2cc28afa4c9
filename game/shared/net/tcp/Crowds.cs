using System.Net;

namespace App.Network.TCP;

/// <summary>
/// Finds a place for a newcomer while a server is full. Otherwise a few addresses that take all places could keep everybody else out.
/// </summary>
sealed class Crowds
{
    /// <summary>The links of an address that are safe in any case.</summary>
    const int MaxSafeLinks = 100;

    /// <summary>An address has to make room for one that has so many times fewer links.</summary>
    const int MinRatio = 10;

    readonly Dictionary<IPAddress, List<ClientConnection>> _links = [];

    /// <summary>The links of each address that has more than the safe ones. So few addresses can have them that a search is cheap.</summary>
    readonly List<List<ClientConnection>> _crowds = [];

    /// <summary>False if nobody has to make room. May be asked by another thread.</summary>
    public bool Exist => _crowds.Count > 0;

    public void Add(ClientConnection link)
    {
        if (!_links.TryGetValue(link.Address, out var links))
            _links.Add(link.Address, links = []);
        links.Add(link);
        if (links.Count == MaxSafeLinks + 1)
            _crowds.Add(links);
    }

    public void Remove(ClientConnection link)
    {
        if (!_links.TryGetValue(link.Address, out var links) || !links.Remove(link))
            return;
        if (links.Count == MaxSafeLinks)
            _crowds.Remove(links);
        if (links.Count == 0)
            _links.Remove(link.Address);
    }

    /// <summary>The newest link of the largest crowd, or null if the newcomer's address has too many links itself.</summary>
    public ClientConnection? FindPlaceFor(IPAddress newcomer)
    {
        var largest = _crowds.MaxBy(links => links.Count);
        var own = _links.GetValueOrDefault(newcomer)?.Count ?? 0;
        return largest?.Count >= own * MinRatio ? largest[^1] : null;
    }
}
