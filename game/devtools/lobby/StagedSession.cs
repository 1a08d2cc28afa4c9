/*
 * Plays a network session in memory: the connection and the session are two plain flags, and the
 * one stored handler gets the fixed rating “100” when the rating code is sent. Other messages have
 * no effect.
 */
using System.Collections;
using App.Network;
using Core.EventSystem;

namespace Game.DevTools;

/// <summary>A link to a master that answers only the question for the rating.</summary>
public sealed class StagedSession : INetSessionClient
{
    Action<MessageSessionString>? _handleRating;

    public bool IsConnected { get; private set; } = true;
    public bool HasSession { get; private set; } = true;
    public IGameEvent<GameEventArgs> OnSessionRecovery { get; } = new GameEvent<GameEventArgs>();
    public IGameEvent<GameEventArgs> OnDisconnect { get; } = new GameEvent<GameEventArgs>();

    public IEnumerator StartConnection(string serverIp, int serverPort)
    {
        // As an iterator, this runs when the routine is first advanced, not when the method is
        // called, and it ends without waiting.
        IsConnected = true;
        yield break;
    }

    public void Disconnect() => IsConnected = false;

    public void ResetSession() => HasSession = false;

    public void SendToSession<T>(short code, T message)
        where T : SMessageBase, ISessionMessage
    {
        // The answer comes inside the send itself, so the handler must be registered before;
        // without one the question is dropped.
        if (code == NetMasterNetworkMessageTypes.ClientGetRating)
            _handleRating?.Invoke(new() { Value = "100" });
    }

    public void Send(short code, SMessageBase message) { }

    public void RegisterHandler<T>(short code, Action<T> callback)
        where T : SMessageBase, new() => _handleRating = callback as Action<MessageSessionString>;

    public void UnregisterHandler(short code) => _handleRating = null;
}
