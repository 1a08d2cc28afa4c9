namespace MasterServer;

/// <summary>
/// Has commands executed for any account. They travel through the session of a player who is online; for one who is not, and when a
/// session closes before its client has confirmed them, they wait in the player's state for the next login.
/// </summary>
public sealed class PlayerRequestExecuteHelper(
    ManagerMasterSessions sessions,
    ManagerMasterPlayerStates playerStates,
    IUnixDateTime clock,
    World world
) : IPlayerRequestExecute, IInitializable, IDisposable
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
        // Counted before the client's echo, which never comes from one that has gone. The state is stored with the waiting request.
        playerStates.GetModelPlayerState(accId).CountCommand(world.GameTime);
        if (sessions.TryGetSession(accId, TypeSession.Player, out var session) && session.PlayerRequests is { } requestor)
            return requestor.ExecuteCommand(commandKey, args);
        playerStates.AddRequest(accId, commandKey, args);
        return new(ExecutionResult.AddInRequests);
    }

    void HandleOpenSession(object sender, SessionClient session)
    {
        if (session.PlayerRequests is not { } requestor)
            return;
        var state = playerStates.GetPlayerState(session.Id);
        RemoveEndedShopItems(state);
        requestor.ExecuteRequests(state.requests);
        state.requests.Clear();
    }

    void HandleClosePlayerSession(object sender, SessionClient session)
    {
        if (session.PlayerRequests is not { } requestor)
            return;
        playerStates.GetPlayerState(session.Id).requests.AddRange(requestor.GetNotDoneRequests());
        requestor.ClearRequests();
    }

    /// <summary>
    /// A stored list of shop items may be days old. What has ended since must not go on sale beside its successor, and a one-time offer
    /// that the player never got is due again.
    /// </summary>
    void RemoveEndedShopItems(ModelPlayerState state)
    {
        foreach (var list in state.requests.Select(request => request.CommandArgs).OfType<SharedArgsShopItems>())
        foreach (var ended in list.shopItems.FindAll(item => item.endTime <= clock.UtcNow))
        {
            list.shopItems.Remove(ended);
            // An offer that he had before is in the list as purchased.
            if (ended is { processor: Processor.OffersInstant, isPurchased.Value: false })
                state.shopProcessors.instantOffer.doneOffers.Remove(ended.id);
        }
    }
}
