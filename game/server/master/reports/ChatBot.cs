using EngineCore.TaskSystem;

namespace MasterServer;

/// <summary>Sends texts to the operators' chat. While the chat is not configured they are only logged.</summary>
public sealed class ChatBot(ConfigMaster config, IProcessAggregator processes, World world) : IDisposable
{
    const int TimeoutSeconds = 10;
    const double SecondsBetweenReports = 300;

    readonly Dictionary<string, double> _nextReports = [];
    HttpClient? _http;

    /// <summary>Logs every report. Of each kind, the chat gets the first at once and then at most one in five minutes.</summary>
    public void Report(string kind, string text)
    {
        if (world.RealTime < _nextReports.GetValueOrDefault(kind))
        {
            LoggerChatBot.LogWarning(text);
            return;
        }
        _nextReports[kind] = world.RealTime + SecondsBetweenReports;
        Send(text);
    }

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
