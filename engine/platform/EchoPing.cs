using System.Net.NetworkInformation;

namespace Engine;

/// <summary>Asks another machine for an echo. Ask <see cref="IsDone"/> once a frame.</summary>
public sealed class EchoPing : IDisposable
{
    readonly Ping _ping = new();
    readonly Task<PingReply> _answer;

    /// <summary>Sends the question at once.</summary>
    public EchoPing(string address, int timeoutMilliseconds = 5000) => _answer = _ping.SendPingAsync(address, timeoutMilliseconds);

    /// <summary>True once the answer is there, or will never be.</summary>
    public bool IsDone => _answer.IsCompleted;

    /// <summary>Milliseconds there and back, or −1 without an answer. Not being allowed to ask counts as no answer.</summary>
    public int Milliseconds =>
        _answer is { IsCompletedSuccessfully: true, Result.Status: IPStatus.Success } ? (int)_answer.Result.RoundtripTime : -1;

    /// <inheritdoc/>
    public void Dispose()
    {
        // The question may still be on its way; its outcome no longer matters to anybody.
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
