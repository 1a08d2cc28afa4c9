using System.Net;
using Core.ErrorHandling;

namespace Game.Match;

/// <summary>The addresses from which a game server accepts console commands. Without one in the application, nobody is admitted.</summary>
public sealed class ConsoleAccess(IEnumerable<string> addresses)
{
    readonly HashSet<IPAddress> _addresses = [.. addresses.Select(Parse)];

    public bool Admits(IPAddress address) => _addresses.Contains(address);

    static IPAddress Parse(string text) =>
        IPAddress.TryParse(text, out var address)
            ? address
            : throw new SetupException(
                $"\"{text}\" in consoleAddresses of the game server's settings is not an IP address. Write it like 127.0.0.1."
            );
}
