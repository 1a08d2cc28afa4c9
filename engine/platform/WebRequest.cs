namespace Engine;

/// <summary>An HTTPS request. Poll <see cref="IsDone"/> once a tick.</summary>
public sealed class WebRequest : IAsyncOperation, IDisposable
{
    static readonly HttpClient _client = new() { Timeout = TimeSpan.FromSeconds(30) };

    readonly CancellationTokenSource _end = new();
    readonly Task<(int Status, string Text)> _answer;

    /// <summary>Sends the request at once. Any address that isn't https is refused.</summary>
    public WebRequest(Uri address)
    {
        if (address.Scheme != "https")
            throw new ArgumentException($"Only https is used for requests, not {address.Scheme}.", nameof(address));
        _answer = Ask(address, _end.Token);
    }

    /// <summary>True once there is an answer or an error.</summary>
    public bool IsDone => _answer.IsCompleted;

    /// <summary>The status code of the answer, or 0 without one.</summary>
    public int Status => _answer.IsCompletedSuccessfully ? _answer.Result.Status : 0;

    /// <summary>The answer's text, or an empty one.</summary>
    public string Text => _answer.IsCompletedSuccessfully ? _answer.Result.Text : "";

    /// <summary>What kept the answer from coming, or null. It never holds the address, which may carry a secret.</summary>
    public string? Error => _answer.Exception?.InnerException?.GetType().Name ?? (_answer.IsCanceled ? "The request took too long." : null);

    static async Task<(int, string)> Ask(Uri address, CancellationToken end)
    {
        using var answer = await _client.GetAsync(address, end).ConfigureAwait(false);
        return ((int)answer.StatusCode, await answer.Content.ReadAsStringAsync(end).ConfigureAwait(false));
    }

    /// <inheritdoc/>
    public void Dispose() => _end.Cancel();
}
