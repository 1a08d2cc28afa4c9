using EngineCore.TaskSystem;

namespace MasterServer;

/// <summary>
/// A match from the choice of its game server until all its places are taken by players and bots. Players stay in the queue until they are
/// sent into it, so they get another one if it can't be started, is over or loses its game server.
/// </summary>
public abstract class LadderMatch(DefinitionLadder definition, IPlayersFilter filter, ModelPeerGame server)
{
    /// <summary>A game server that is about to quit has this long to say so.</summary>
    const double SecondsBeforeStart = 1;

    const int BotCandidates = 10;

    [Inject]
    readonly ModelMasterServer _master = null!;

    [Inject]
    readonly ManagerMasterLadder _ladderMaster = null!;

    [Inject]
    readonly ManagerMasterPeerRequestHandler _peerHandler = null!;

    [Inject]
    readonly ManagerAsyncDatabase _database = null!;

    [Inject]
    readonly ManagerMasterBotMembers _botMembers = null!;

    [Inject]
    readonly IProcessAggregator _processes = null!;

    [Inject]
    readonly World _world = null!;

    readonly SubscribeAggregator _subscriptions = new();
    bool _isRunning;

    public bool IsClosed { get; private set; }

    /// <summary>The places that queued players can count on. Nobody is sent to a running match while its game server is disconnected.</summary>
    public int FreePlaces => _isRunning && !IsServerConnected ? 0 : PlacesLeft;

    protected DefinitionLadder Definition { get; } = definition;

    protected ModelPeerGame Server { get; } = server;

    protected int PlacesTaken { get; set; }

    protected int PlacesLeft => Definition.MaxPlayersCount - PlacesTaken;

    protected bool IsServerConnected => Server.NetPeer.IsConnected;

    protected abstract ModelTeamInfo Members { get; }

    public void Start() => _processes.RegisterIEnumerateProcessor(Run()).OnComplete += _ => Close();

    /// <summary>Sends nobody any more. The match itself goes on.</summary>
    public void Close()
    {
        if (IsClosed)
            return;
        IsClosed = true;
        _subscriptions.Unsubscribe();
        _processes.Uninit();
        // Without a port, the game server was not sent the match and is free for another one.
        if (Server.GameInfo.port > 0)
            return;
        Server.GameInfo.MatchID = 0;
        Server.IsLock = false;
    }

    /// <summary>Ends when no place is left.</summary>
    protected abstract IEnumerator Fill();

    /// <summary>Chooses the team of a new player and records him.</summary>
    protected abstract void AddPlayerMember(ModelMember member);

    /// <summary>Invites as many queued players as there are places, and returns their number. One who was here before gets his old team.</summary>
    protected int AddPlayers()
    {
        if (!IsServerConnected)
            return 0;
        var players = _master.GetForSetting(filter).Take(PlacesLeft).ToList();
        foreach (var player in players)
        {
            var member = Members.FindMember(player.AccId);
            LoggerLadder.LogDebug($"{(member is null ? "InivteClient" : "InivteAllReadyClient")}:{player.AccId}");
            if (member is null)
            {
                member = new(player.AccId, player.Rating, isBot: false);
                AddPlayerMember(member);
                PlacesTaken++;
            }
            _ladderMaster.InviteClient(Server, player.AccId, member.TeamNumber);
        }
        return players.Count;
    }

    /// <summary>
    /// Records the member and looks up the bots nearest to its rating. The handler gets the nearest that is not in the match yet,
    /// or null if there is none. After a failure, of the handler too, it gets null.
    /// </summary>
    protected void FindBot(ModelMember member, Action<MessagePlayerRatingArgs?> handleResult)
    {
        var placeholderId = member.AccId;
        Members.AddMember(member);
        var nearest = _database.GetNearestTask(member.Rating, BotCandidates, isBot: true);
        nearest.FailsInOutage = true;
        _processes.RunThen(nearest, Choose, "Ladder pattern map and bots: Add bot", HandleFailure);

        void Choose()
        {
            var found = nearest.Result.Find(bot => !Members.IsBotExist(bot.accId));
            if (found is null)
                LoggerLadder.LogWarning($"Can't find bot for rating:{member.Rating} team: {member.TeamNumber}");
            Finish(found);
        }

        void HandleFailure(Exception failure)
        {
            var cause = failure.GetBaseException();
            LoggerLadder.LogError($"OnAddBotException:{cause.Message} - {cause.StackTrace}");
            Finish(null);
        }

        void Finish(MessagePlayerRatingArgs? found)
        {
            handleResult(found);
            // Placeholders that piled up during a database outage would fill one team and send all later bots to the other.
            if (member.AccId == placeholderId)
                Members.RemoveMember(member);
        }
    }

    protected void SendBot(ModelMember member, MessagePlayerRatingArgs found)
    {
        LoggerLadder.LogDebug($"Calculated bot rating{member.Rating} team:{member.TeamNumber} Find bot:{found}");
        member.AccId = found.accId;
        member.Rating = found.pvpRating;
        var bot = _botMembers.GetBot(found.accId);
        _botMembers.SetRandomNickName(bot);
        _botMembers.SetRandomSkin(bot, 0);
        _ladderMaster.PeerSendAddBot(Server, member.TeamNumber, bot);
    }

    IEnumerator Run()
    {
        yield return new CoroutineSystemWaitForSeconds(SecondsBeforeStart);
        while (!_peerHandler.CanStart(Server))
            yield return null;
        // A match on a game server that has gone would never return its port to the pool.
        if (!_master.Peers.Contains(Server) || !Server.IsReady)
            yield break;
        LoggerLadder.LogDebug($"Selected peer:{Server.NetPeer.Id} {Server.Region}");
        var info = Server.GameInfo;
        info.MatchID = _ladderMaster.GetNextBattleId();
        info.ip = Server.Ip;
        info.maxPlayers = Definition.MaxPlayersOfMatch;
        info.mapName = Definition.GetRotateMap(_world.Host.Random);
        info.matchType = Definition.GetRotateGameMode(_world.Host.Random);

        var start = _processes.GetTaskManager(TaskPerformingMode.Sequence, HandleStartFailure);
        start.AddTask(new DoInitGameOnPeerTask(_peerHandler, _world, Server));
        start.Run();
        while (start.CurrentState == TaskManagerState.Working)
            yield return null;
        _isRunning = true;
        LoggerLadder.LogDebug($"CreateGame: {info} {Server.Region}");

        _subscriptions.ListenEvent(_master.Peers.OnRemoveItem, (_, args) => HandleServerRemoved(args.Value));
        _subscriptions.ListenEvent(Server.IsMatchOver, (_, _) => HandleMatchOver());
        yield return Fill();
        LoggerLadder.LogDebug($"Match {info.MatchID} is full. {Server.Region}");
    }

    void HandleStartFailure(Exception failure)
    {
        LoggerPeerRequestHandler.LogException(LogText.Failure(failure.GetBaseException()));
        Close();
    }

    /// <summary>A match can end with free places, because bots were missing. Later players would join it in vain.</summary>
    void HandleMatchOver()
    {
        LoggerLadder.LogDebug($"Match {Server.GameInfo.MatchID} is not filled any further: it is over.");
        Close();
    }

    void HandleServerRemoved(ModelPeerGame removed)
    {
        if (removed != Server)
            return;
        LoggerLadder.LogWarning($"Match {Server.GameInfo.MatchID} is not filled any further: its game server is gone.");
        Close();
    }
}
