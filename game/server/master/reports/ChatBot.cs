using EngineCore.Aggregators;
using EngineCore.TaskSystem;

namespace MasterServer;

/// <summary>Sends texts to the operators' chat. While the chat is not configured they are only logged.</summary>
public sealed class ChatBot(ConfigMaster config, IProcessAggregator processes) : IDisposable
{
    const int TimeoutSeconds = 10;

    HttpClient? _http;

    public void Send(string text)
    {
        LoggerChatBot.LogWarning(text);
        if (config.chatBotAddress.Length == 0 || config.chatBotToken.Length == 0 || config.chatBotChatId.Length == 0)
            return;
        _http ??= new() { Timeout = TimeSpan.FromSeconds(TimeoutSeconds) };
        processes.RunTask(TaskPerformingMode.Sequence, new DoSendToChatBotTask(_http, config).SetMessage(text));
    }

    public void Dispose()
    {
        processes.Uninit();
        _http?.Dispose();
    }
}
