using System.Globalization;
using ApplicationSystems;
using Engine;
using EngineCore.Aggregators;
using Game.Core.Shared;

namespace MasterServer;

/// <summary>
/// Has commands executed for any account. They travel through the session of a player who is online; for one who is not, and when a
/// session closes before its client has confirmed them, they wait in the player's state for the next login.
/// </summary>
public sealed class PlayerRequestExecuteHelper(ManagerMasterSessions sessions, ManagerMasterPlayerStates playerStates)
    : IPlayerRequestExecute,
        IInitializable,
        IDisposable
{
    readonly SubscribeAggregator _subscriptions = new();

    public void Initialize()
    {
        _subscriptions.ListenEvent(sessions.OnCloseSession, HandleClosePlayerSession);
        _subscriptions.ListenEvent(sessions.OnOpenSession, HandleOpenSession);
    }

    public void Dispose() => _subscriptions.Unsubscribe();

    public SlExecutionResult RequestExecuteSharedCommand(int accId, string commandKey, ISharedCommandArgs args)
    {
        if (sessions.TryGetSession(accId, TypeSession.Player, out var session) && FindRequestor(session) is { } requestor)
            return requestor.ExecuteCommand(commandKey, args);
        playerStates.AddRequest(accId, commandKey, args);
        return new(ExecutionResult.AddInRequests);
    }

    void HandleOpenSession(object sender, SessionClient session)
    {
        if (FindRequestor(session) is not { } requestor)
            return;
        var stored = playerStates.GetPlayerState(session.Id).requests;
        requestor.ExecuteRequests(stored);
        stored.Clear();
    }

    void HandleClosePlayerSession(object sender, SessionClient session)
    {
        if (FindRequestor(session) is not { } requestor)
            return;
        var stored = playerStates.GetPlayerState(session.Id).requests;
        foreach (var (position, request) in requestor.GetNotDoneRequests().Index())
        {
            request.RequestId = position.ToString(CultureInfo.InvariantCulture);
            request.SessionKey = "";
            stored.Add(request);
        }
        requestor.ClearRequests();
    }

    static SharedLogicNetRequestor? FindRequestor(SessionClient session) =>
        session.SessionType == TypeSession.Player
        && session.Holder.GetSharedLogic<SharedLogicNetRequestor>(ContextType.PlayerState, out var requestor)
            ? requestor
            : null;
}
