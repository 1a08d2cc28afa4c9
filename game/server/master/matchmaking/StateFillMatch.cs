using MiniFsm;

namespace MasterServer;

/// <summary>
/// Fills a started match with players and bots. Nobody is sent while the game server is disconnected, and the match is given up
/// when it is over or when the game server has left the master's list.
/// </summary>
public abstract class StateFillMatch(ModelLadder ladder) : FsmBaseState
{
    const int BotCandidates = 10;

    [Inject]
    readonly ModelMasterServer _master = null!;

    [Inject]
    readonly ManagerMasterLadder _ladderMaster = null!;

    [Inject]
    readonly ManagerAsyncDatabase _database = null!;

    [Inject]
    readonly ManagerMasterBotMembers _botMembers = null!;

    [Inject]
    readonly IProcessAggregator _processes = null!;

    protected ModelLadder Ladder { get; } = ladder;

    protected abstract ModelTeamInfo Members { get; }

    protected bool IsServerConnected => Ladder.ModelPeerGame!.NetPeer.IsConnected;

    protected override void CustomEnter()
    {
        SubscribeAggregator.ListenEvent(_master.Peers.OnRemoveItem, (_, args) => HandleServerRemoved(args.Value));
        SubscribeAggregator.ListenEvent(Ladder.ModelPeerGame!.IsMatchOver, (_, _) => HandleMatchOver());
    }

    protected override void CustomExit()
    {
        _processes.Uninit();
        Ladder.Reset();
    }

    /// <summary>Chooses the team of a new player and records him.</summary>
    protected abstract void AddPlayerMember(ModelMember member);

    /// <summary>Invites as many queued players as there are places, and returns their number. One who was here before gets his old team.</summary>
    protected int AddPlayers()
    {
        if (!IsServerConnected)
            return 0;
        var players = _master.GetForSetting(Ladder.Filter).Take(Ladder.PlacesLeft).ToList();
        foreach (var player in players)
        {
            var member = Members.FindMember(player.AccId);
            LoggerLadder.LogDebug($"{(member is null ? "InivteClient" : "InivteAllReadyClient")}:{player.AccId}");
            if (member is null)
            {
                member = new(player.AccId, player.Rating, isBot: false);
                AddPlayerMember(member);
                Ladder.CountInvitedPlayer++;
            }
            _ladderMaster.InviteClient(Ladder.ModelPeerGame!, player.AccId, member.TeamNumber);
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
        _ladderMaster.PeerSendAddBot(Ladder.ModelPeerGame!, member.TeamNumber, bot);
    }

    protected void Complete()
    {
        LoggerLadder.LogDebug(
            $"MatchMakingCompleted Triggered launch: {Ladder.CountInvitedPlayer} >= {Ladder.Definition.MaxPlayersCount} {Ladder.Region}"
        );
        ChangeState(LadderStates.Empty);
    }

    /// <summary>A match can end with free places, because bots were missing. Later players would join it in vain.</summary>
    void HandleMatchOver()
    {
        LoggerLadder.LogDebug($"Match {Ladder.ModelPeerGame!.GameInfo.MatchID} is not filled any further: it is over.");
        ChangeState(LadderStates.Empty);
    }

    void HandleServerRemoved(ModelPeerGame peer)
    {
        if (peer != Ladder.ModelPeerGame)
            return;
        LoggerLadder.LogWarning($"Match {peer.GameInfo.MatchID} is not filled any further: its game server is gone.");
        ChangeState(LadderStates.Empty);
    }
}
