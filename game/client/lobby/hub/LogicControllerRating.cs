using EngineCore.TaskSystem;

namespace Client;

/// <summary>Asks the master for the player's rating and shows it on the hub screen.</summary>
public class LogicControllerRating(INetSessionClient sessionClient) : LogicControllerBase
{
    GuiControllerLobbyScreen _lobbyScreen = null!;
    ITaskManager _taskManager = null!;

    public LogicControllerRating SetContent(GuiControllerLobbyScreen lobbyScreen)
    {
        _lobbyScreen = lobbyScreen;
        return this;
    }

    /// <summary>Does nothing while a request is waiting for its answer.</summary>
    public void UpdateRating()
    {
        if (_taskManager.CurrentState != TaskManagerState.Working)
            _taskManager.Run();
    }

    protected override void CustomInit()
    {
        var request = new DoGetRatingTask(sessionClient);
        _taskManager = ProcessAggregator!.GetTaskManager(TaskPerformingMode.Sequence);
        _taskManager.AddTask(request);
        _taskManager.AddTask(new DoCallbackTask().SetContent(() => _lobbyScreen.SetRatingValue(request.Rating), "SetRatingValue"));
        _taskManager.Run();
        SubscribeAggregator.ListenEvent(sessionClient.OnSessionRecovery, (_, _) => AskAgain());
    }

    /// <summary>The request, or its answer, may have been lost with the link.</summary>
    void AskAgain()
    {
        _taskManager.Stop();
        _taskManager.Run();
    }
}
