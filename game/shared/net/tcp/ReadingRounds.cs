namespace App.Network.TCP;

/// <summary>
/// Handles one message of each client in turn, again and again, until nothing is left to read or the time for an update is spent. Clients
/// that it did not reach are the first in the next update, so a flood delays the others by a round at most.
/// </summary>
sealed class ReadingRounds(Clock clock)
{
    const double SecondsPerUpdate = 0.04;

    readonly Queue<ClientConnection> _clients = new();

    /// <summary>Those who had a message in the current round and may have another.</summary>
    readonly Queue<ClientConnection> _busy = new();

    public void Add(ClientConnection client) => _clients.Enqueue(client);

    public void Update()
    {
        var end = clock.Now + SecondsPerUpdate;
        for (var left = _clients.Count; left > 0 && clock.Now < end; left--)
        {
            var client = _clients.Dequeue();
            if (client.IsDisposed)
                continue;
            _clients.Enqueue(client);
            if (client.TakeTurn())
                _busy.Enqueue(client);
        }
        while (clock.Now < end && _busy.TryDequeue(out var client))
            if (client.TakeTurn())
                _busy.Enqueue(client);
        _busy.Clear();
    }
}
