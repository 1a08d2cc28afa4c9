using System.Net.NetworkInformation;

namespace Engine;

/// <summary>An ICMP ping. Poll <see cref="IsDone"/> once a frame.</summary>
public sealed class EchoPing : IAsyncOperation, IDisposable
{
    readonly Ping _ping = new();
    readonly Task<PingReply> _answer;

    /// <summary>Sends the echo request at once. For an address that can't be pinged there is no reply.</summary>
    public EchoPing(string address, int timeoutMilliseconds = 5000)
    {
        _answer = Send();

        // The method of the ping throws for such an address; an async one returns a failed task.
        async Task<PingReply> Send() => await _ping.SendPingAsync(address, timeoutMilliseconds).ConfigureAwait(false);
    }

    /// <summary>True once there is a reply or the ping has failed.</summary>
    public bool IsDone => _answer.IsCompleted;

    /// <summary>The round-trip time in milliseconds, or −1 without a reply or without permission to ping.</summary>
    public int Milliseconds =>
        _answer is { IsCompletedSuccessfully: true, Result.Status: IPStatus.Success } ? (int)_answer.Result.RoundtripTime : -1;

    /// <inheritdoc/>
    public void Dispose()
    {
        // The request may still be running; its result is no longer needed.
        _ = _answer.ContinueWith(
            static (answer, ping) =>
            {
                _ = answer.Exception;
                ((Ping)ping!).Dispose();
            },
            _ping,
            TaskScheduler.Default
        );
    }
}
