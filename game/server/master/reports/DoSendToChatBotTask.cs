/*
 * Builds a GET address from the configuration and the text, starts the request and yields until it
 * has ended, so a slow service doesn't block the caller's loop. Refusals, network errors and
 * timeouts are only logged.
 */
using EngineCore.TaskSystem;

namespace MasterServer;

/// <summary>Sends one text to the chat-bot service. It completes when the request has ended, whatever the outcome.</summary>
public sealed class DoSendToChatBotTask(HttpClient http, ConfigMaster config) : BaseTask
{
    string _text = "";

    /// <summary>
    /// Must be called before the task runs, since the text is read when the address is built.
    /// </summary>
    public DoSendToChatBotTask SetMessage(string text)
    {
        _text = text;
        return this;
    }

    protected override IEnumerator Execute()
    {
        // The address holds the token, so it must not appear in an error.
        var address =
            $"{config.chatBotAddress.TrimEnd('/')}/bot{config.chatBotToken}/sendMessage"
            + $"?chat_id={Uri.EscapeDataString(config.chatBotChatId)}&text={Uri.EscapeDataString(_text)}";
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
            throw new ArgumentException($"{nameof(config.chatBotAddress)} in {nameof(ConfigMaster)} is not an HTTP or HTTPS address.");
        var request = Send(uri);
        while (!request.IsCompleted)
            yield return null;
    }

    async System.Threading.Tasks.Task Send(Uri uri)
    {
        try
        {
            // The status is enough, so the body is not waited for.
            using var response = await http.GetAsync(uri, HttpCompletionOption.ResponseHeadersRead).ConfigureAwait(false);
            if (!response.IsSuccessStatusCode)
                LoggerChatBot.LogWarning($"The chat-bot service refused a text: HTTP {(int)response.StatusCode} ({response.StatusCode}).");
        }
        catch (Exception exception) when (exception is HttpRequestException or OperationCanceledException)
        {
            // HttpClient reports a timeout as a cancellation, so it ends here too. Only the
            // exception's type is logged, because its message might reveal the address.
            LoggerChatBot.LogWarning($"The chat-bot service was not reached: {exception.GetType().Name}");
        }
    }
}
