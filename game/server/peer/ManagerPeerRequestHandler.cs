/*
 * Turns messages from the master into events for the states and the battle, and is the way back
 * for requests and reports. Initialize registers a handler per message code, and Dispose removes
 * them. A new member runs as a coroutine: its state is read, its rating is requested, and only
 * when the rating or a default is there is the member stored and announced. Sending depends on the
 * registration: other messages are dropped without it, while the match report and the open rating
 * requests are repeated after the next successful answer.
 */
using Core.Serialization;
using static ApplicationSystems.NetMasterNetworkMessageTypes;

namespace MasterServer;

/// <summary>The game server's link to the master: takes its match, collects the members with their ratings, and sends the reports.</summary>
public sealed class ManagerPeerRequestHandler(INetClient client, ISerializer serializer, IProcessAggregator processes)
    : IManagerPeerToMasterLinker
{
    const string MemberLog = "HandleReceiveNewMatchMember";

    /// <summary>A player can't enter before he has a rating, and his client gives up after some seconds.</summary>
    const float MaxSecondsForRating = 3;

    readonly SubscribeAggregator _subscriptions = new();
    readonly Dictionary<int, PlayerMatchMemberArgs> _matchMembers = [];
    readonly Dictionary<int, BotMatchMemberArgs> _botsMatchMembers = [];
    /// <summary>
    /// Ratings by player or bot id. WaitForRating leaves an entry for its id, so the code after it
    /// can index without a check.
    /// </summary>
    readonly Dictionary<int, int> _playersMMR = [];
    /// <summary>
    /// Ids whose rating was requested and has not been answered. They are asked for again after
    /// each registration, since the request or its answer may have been lost with the link.
    /// </summary>
    readonly HashSet<int> _awaitedRatings = [];

    /// <summary>The master drops a report unless the connection is registered.</summary>
    bool _isRegistered;
    /// <summary>
    /// The last match report, kept even after it was sent, because each new registration sends it
    /// again.
    /// </summary>
    MessagePeerMatchEnd? _report;
    bool _isReportSent;

    public IGameEvent<GameEventSimpleArg<GameInfo>> IntentInitGame { get; } = new GameEvent<GameEventSimpleArg<GameInfo>>();
    public IGameEvent<GameEventSimpleArg<MessagePeerRegister>> IntentPeerRegister { get; } =
        new GameEvent<GameEventSimpleArg<MessagePeerRegister>>();
    public IGameEvent<PlayerMatchMemberArgs> OnReceivePlayerMatchMember { get; } = new GameEvent<PlayerMatchMemberArgs>();
    public IGameEvent<BotMatchMemberArgs> OnReceiveBotMatchMember { get; } = new GameEvent<BotMatchMemberArgs>();
    public IGameEvent<GameEventArgs> OnStartMatch { get; } = new GameEvent<GameEventArgs>();
    public IGameEvent<GameEventSimpleArg<byte>> OnMatchMakingLeftSeconds { get; } = new GameEvent<GameEventSimpleArg<byte>>();
    public IReadOnlyDictionary<int, PlayerMatchMemberArgs> MatchMembers => _matchMembers;
    public IReadOnlyDictionary<int, BotMatchMemberArgs> BotsMatchMembers => _botsMatchMembers;

    public void Initialize()
    {
        client.RegisterHandler<MessageBytes>(PeerInitGame, message => IntentInitGame.Dispatch(this, new(Read<GameInfo>(message.value))));
        client.RegisterHandler<MessagePeerRegister>(PeerRegisterToMaster, HandleRegistrationAnswer);
        // The handler only starts the coroutine, so the wait for a rating does not hold up other
        // messages.
        client.RegisterHandler<MessageTeamMember>(
            PeerOnNewMatchMember,
            message => processes.RegisterIEnumerateProcessor(AddPlayer(message))
        );
        client.RegisterHandler<MessageTeamMember>(
            PeerOnNewBotMatchMember,
            message => processes.RegisterIEnumerateProcessor(AddBot(message))
        );
        client.RegisterHandler<MessagePlayerRatingArgs>(PeerGetPlayerRating, HandleRating);
        client.RegisterHandler<MessageBotInfo>(PeerGetBotInfo, HandleBotInfo);
        client.RegisterHandler<MessageMatchMakingProgress>(
            MasterToPeerMatchMakingTimeLeft,
            message => OnMatchMakingLeftSeconds.Dispatch(this, new(message.Seconds))
        );
        // Cleared at once, so that nothing is sent on a new connection before the master has
        // accepted its registration.
        _subscriptions.ListenEvent(client.OnDisconnect, (_, _) => _isRegistered = false);
    }

    public void Dispose()
    {
        // The rewards and rating changes would be lost with the process, so they are written to
        // the log. A report without rating changes is passed over.
        if (!_isReportSent && _report is { Ratings.Count: > 0 } report)
            LoggerApplication.LogError(
                $"The match report never reached the master. Rewards: {string.Join("; ", report.Rewards)}. "
                    + $"Rating changes: {string.Join("; ", report.Ratings.Select(change => $"{change.PlayerId}:{change.PvpRatingDelta}"))}."
            );
        _subscriptions.Unsubscribe();
        processes.Uninit();
        _playersMMR.Clear();
        _matchMembers.Clear();
        _botsMatchMembers.Clear();
        // These must match the codes registered in Initialize; a handler added there needs its
        // code here too.
        short[] codes =
        [
            PeerInitGame,
            PeerRegisterToMaster,
            PeerOnNewMatchMember,
            PeerOnNewBotMatchMember,
            PeerGetPlayerRating,
            PeerGetBotInfo,
            MasterToPeerMatchMakingTimeLeft,
        ];
        foreach (var code in codes)
            client.UnregisterHandler(code);
    }

    /// <summary>
    /// A match report waits while the link is down. It has no answer, and a dead link is noticed only after some seconds, so it is sent again
    /// after each recovery. The master counts the first that arrives.
    /// </summary>
    public void SendToMaster(short id, SMessageBase message)
    {
        if (_isRegistered)
            client.Send(id, message);
        if (message is not MessagePeerMatchEnd report)
            return;
        // Stored even when nothing could be sent, so that HandleRegistrationAnswer can send it
        // later. The flag below stays true once set: a failed repeat does not make a delivered
        // report count as lost.
        _report = report;
        // Sending is also how a dead link is noticed.
        _isReportSent |= _isRegistered && client.IsConnected;
    }

    /// <summary>
    /// The flag is set before the repeats, because they go through SendToMaster, which drops them
    /// otherwise. After a refusal the flag is false, so nothing leaves here.
    /// </summary>
    void HandleRegistrationAnswer(MessagePeerRegister message)
    {
        LoggerApplication.LogDebug($"HandleResponceRegisterToMaster: {message.result}");
        _isRegistered = message.result != PeerMessageResult.Fail;
        IntentPeerRegister.Dispatch(this, new(message));
        foreach (var id in _awaitedRatings)
            AskForRating(id);
        if (_report is not null)
            SendToMaster(PeerMatchEnd, _report);
    }

    /// <summary>
    /// Reads the state inside the coroutine, waits for the rating, then stores the member before
    /// raising the event, so that listeners already find it in MatchMembers.
    /// </summary>
    IEnumerator AddPlayer(MessageTeamMember message)
    {
        var state = Read<ModelPlayerState>(message.state);
        var id = state.playerId;
        LoggerLadder.LogDebug($"{MemberLog} receive match member. player id: {id}");
        yield return WaitForRating(id, "player");
        var member = new PlayerMatchMemberArgs
        {
            ID = id,
            PlayerState = state,
            MMR = _playersMMR[id],
            Team = ToTeam(message.team),
        };
        // A player who is sent back may have changed his equipment.
        _matchMembers[id] = member;
        OnReceivePlayerMatchMember.Dispatch(this, member);
        LoggerLadder.LogDebug($"{MemberLog} configure match member. player id: {id}, MMR: {member.MMR}");
    }

    IEnumerator AddBot(MessageTeamMember message)
    {
        var bot = Read<DefinitionParamsAi>(message.state);
        LoggerLadder.LogDebug($"{MemberLog} receive BOT match member. id: {bot.id}");
        yield return WaitForRating(bot.id, "BOT");
        var member = new BotMatchMemberArgs
        {
            ID = bot.id,
            BotState = bot,
            MMR = _playersMMR[bot.id],
            Team = ToTeam(message.team),
        };
        // A bot id must be new in this match, as Add throws on a duplicate. A player's entry is
        // replaced instead.
        _botsMatchMembers.Add(bot.id, member);
        OnReceiveBotMatchMember.Dispatch(this, member);
        LoggerLadder.LogDebug($"ProcessConfigureNewBotMatchMember configure BOT match member. bot id: {bot.id}, MMR: {member.MMR}");
    }

    /// <summary>The battle has no use for the figure, so the default will do while the master's database is away.</summary>
    IEnumerator WaitForRating(int id, string kind)
    {
        // Added before the request. After a time-out the id stays here, so a later registration
        // asks once more.
        _awaitedRatings.Add(id);
        AskForRating(id);
        LoggerLadder.LogDebug($"{MemberLog} Send request to master get MMR. {kind} id: {id}");
        // Counts down by the length of each tick: at 0.1 s per tick it gives up after about 30
        // ticks. A rating known from an earlier invitation ends the loop at once, without waiting
        // for the new answer.
        for (var left = MaxSecondsForRating; left > 0 && !_playersMMR.ContainsKey(id); left -= processes.DeltaTime)
            yield return null;
        // Keeps a rating that has arrived and fills in the default only if there is none.
        _playersMMR.TryAdd(id, Rating.Default);
    }

    void AskForRating(int id) => SendToMaster(PeerGetPlayerRating, new MessagePlayerRatingArgs { accId = id });

    /// <summary>
    /// A late answer replaces the default in the dictionary, but a member already built keeps the
    /// rating it was given.
    /// </summary>
    void HandleRating(MessagePlayerRatingArgs message)
    {
        _awaitedRatings.Remove(message.accId);
        _playersMMR[message.accId] = message.pvpRating;
    }

    void HandleBotInfo(MessageBotInfo message)
    {
        var bot = Read<DefinitionParamsAi>(message.botInfo);
        LoggerLadder.LogDebug($"Receive bot info:{bot.Nick}:{bot.id}:{message.pvpRating}");
    }

    /// <summary>
    /// An unknown team number is logged and becomes Default rather than an exception, so the member
    /// is still stored and announced.
    /// </summary>
    static TeamNumber ToTeam(int team)
    {
        if (team is ModelTeamInfo.FirstTeam or ModelTeamInfo.SecondTeam)
            return (TeamNumber)team;
        LoggerLadder.LogError($"{MemberLog} Not supported team: {team}");
        return TeamNumber.Default;
    }

    /// <summary>
    /// JSON that yields null is treated as an error here, so callers can use the result without a
    /// check.
    /// </summary>
    T Read<T>(byte[] json) => serializer.Deserialize<T>(json) ?? throw new InvalidDataException($"The master sent no {typeof(T).Name}.");
}
