namespace MasterServer;

/// <summary>Keeps the shop offers of every online player current, with at most one refresh under way for each.</summary>
public sealed class LogicControllerShopItemsService(ManagerMasterSessions sessions, IManagerMasterShopCalculator calculator)
    : LogicControllerBase
{
    const double PassSeconds = 10;
    const double MillisecondsPerFrame = 4;

    /// <summary>The result of the last refresh that was requested for an account with an open session.</summary>
    readonly Dictionary<int, SlExecutionResult> _requestInProgress = [];

    protected override void CustomInit()
    {
        SubscribeAggregator.ListenEvent(sessions.OnOpenSession, (_, session) => Refresh(session));
        SubscribeAggregator.ListenEvent(sessions.OnCloseSession, HandleCloseSession);
        ProcessAggregator!.RegisterIEnumerateProcessor(RefreshProcess());
    }

    void HandleCloseSession(object sender, SessionClient session)
    {
        if (session.SessionType == TypeSession.Player)
            _requestInProgress.Remove(session.Id);
    }

    IEnumerator RefreshProcess()
    {
        while (true)
        {
            yield return null;
            yield return FrameBudget.Spread(sessions.GetActivePlayerSessions().ToList(), MillisecondsPerFrame, Refresh);
            yield return new CoroutineSystemWaitForSeconds(PassSeconds);
        }
    }

    /// <summary>A list from the previous session may still wait. A new one would replace it, and its one-time offers would be lost.</summary>
    static bool HasUndeliveredList(SessionClient session) =>
        session.PlayerRequests is { } requestor
        && requestor.GetNotDoneRequests().Exists(request => request.CommandName == WireNames.CmdClientShopItemsActualize);

    void Refresh(SessionClient session)
    {
        // An offer runs from the moment at which it is made, so a player who has left would miss it.
        if (!session.IsConnected())
            return;
        // A pass takes several frames, in which a session may close.
        if (!sessions.TryGetSession(session.Id, TypeSession.Player, out var current) || current != session)
            return;
        if (_requestInProgress.TryGetValue(session.Id, out var last) && !last.IsDone || HasUndeliveredList(session))
            return;
        try
        {
            if (calculator.ActualizeShopItems(session.Id, out var result))
                _requestInProgress[session.Id] = result;
        }
        catch (Exception exception)
        {
            LoggerShopItemCalculator.LogError(LogText.Failure(exception));
        }
    }
}
