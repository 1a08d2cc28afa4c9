/*
 * Sends a rating request and keeps yielding until the answer handler has stored the text and set
 * the flag. The handler is registered only between Enter and Exit.
 */
using EngineCore.TaskSystem;

namespace Client;

/// <summary>Asks for the player's rating and waits without a time limit.</summary>
public class DoGetRatingTask(INetSessionClient sessionClient) : BaseTask
{
    bool _isAnswered;

    public string? Rating { get; private set; }

    protected override void Enter()
    {
        // Cleared so that a second run waits for its own answer.
        _isAnswered = false;
        // Registered before sending, so that even an immediate answer finds its handler.
        sessionClient.RegisterHandler<MessageSessionString>(NetMasterNetworkMessageTypes.ClientGetRating, HandleAnswer);
        sessionClient.SendToSession(NetMasterNetworkMessageTypes.ClientGetRating, new MessageSessionString());
    }

    protected override IEnumerator Execute()
    {
        while (!_isAnswered)
            yield return null;
    }

    protected override void Exit() => sessionClient.UnregisterHandler(NetMasterNetworkMessageTypes.ClientGetRating);

    void HandleAnswer(MessageSessionString answer)
    {
        Rating = answer.Value;
        _isAnswered = true;
    }
}
