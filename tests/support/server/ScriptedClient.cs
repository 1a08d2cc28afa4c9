/*
 * Plays one end of a connection to the master for tests. The constructor gives each message code
 * it handles a queue, and whatever arrives on the link is queued there until a test takes it. A
 * few codes also trigger a reaction: answers to login and registration supply the session key that
 * Send puts on later messages, and requests from the master are echoed or confirmed at once. Tests
 * therefore send, step the network until Has is true, then Take.
 */
using App.Network;
using MasterServer;
using static ApplicationSystems.NetMasterNetworkMessageTypes;

namespace Tests.Servers;

/// <summary>Speaks the master protocol as a player or a game server would, without any logic of its own, and keeps what it receives.</summary>
public sealed class ScriptedClient : IDisposable
{
    /// <summary>
    /// Filled only by Receive, so asking for a code that the constructor did not register throws
    /// KeyNotFoundException instead of reporting zero messages.
    /// </summary>
    readonly Dictionary<short, Queue<SMessageBase>> _inbox = [];
    uint _lastNumber;

    public ScriptedClient(INetClient link)
    {
        Link = link;
        ((IInitializable)link).Initialize();
        Receive<MessageAuthentication>(AuthLoginMsg, HandleLogin);
        // The key from this answer is what later messages of a game server carry, so registration
        // must be answered before ReportState is of use.
        Receive<MessagePeerRegister>(PeerRegisterToMaster, answer => SessionKey = answer.SessionKey);
        Receive<BatchCommandArgs>(ExecuteCommand, HandleRequest);
        Receive<MessageBytes>(PeerInitGame, _ => HandleInitGame());
        Receive<MessageRegisterAccount>(AuthRegisterMsg);
        Receive<MessageSessionBytes>(PlayerStateGetBySessionMsg);
        Receive<MessageSessionString>(ClientGetRating);
        Receive<MessageLadder>(LadderJoinRequest);
        Receive<MessageLadder>(LadderLeaveRequest);
        Receive<EmptyMessage>(LadderFoundGameMessage);
        Receive<MessageBytes>(LadderConnectToGameMessage);
        Receive<MessagePlayerRatingArgs>(PeerGetPlayerRating);
        Receive<MessagePeerPlayerInfo>(PeerGetPlayerInfo);
        Receive<MessageTeamMember>(PeerOnNewMatchMember);
        Receive<MessageTeamMember>(PeerOnNewBotMatchMember);
        Receive<GetVersionMessage>(GameVersionGet);
        Receive<RegionsMessage>(GetGameServerRegions);
        Receive<EmptyMessage>(ClientReloginRequest);
        Receive<MessageSessionString>(MasterToClientRestartInitiate);
        Receive<BatchCommandArgs>(MasterModeratorTools);
        Receive<MessageBytes>(GrandMasterGetConfig);
        Receive<MessageSessionBytes>(ClientGetServerTime);
        Receive<MessageBotInfo>(PeerGetBotInfo);
        // Keyed by the number that SendCommand returned; the message also stays in its queue, so
        // reading Results takes nothing away from a test that awaits it.
        Receive<BatchConfirmArgs>(ExecuteCommandConfirm, answer => Results[answer.Number] = answer.Result);
        Receive<MessageContext>(GetContext);
    }

    public INetClient Link { get; }
    public string Login { get; private set; } = "";
    public int AccountId { get; private set; }
    public string SessionKey { get; set; } = "";

    /// <summary>The results of its commands, by their numbers.</summary>
    public Dictionary<uint, ExecutionResult> Results { get; } = [];

    /// <summary>As a player: whether it echoes the commands that the master requests.</summary>
    public bool EchoesRequests { get; set; } = true;

    /// <summary>As a game server: what it reports when it is given a match, if anything.</summary>
    public TypePeerState? AnswerToMatch { get; set; } = TypePeerState.RunGame;

    /// <summary>The codes of all messages that have not been taken.</summary>
    public IEnumerable<short> UnreadCodes => _inbox.Keys.Where(Has);

    public int Count(short code) => _inbox[code].Count;

    public bool Has(short code) => Count(code) > 0;

    /// <summary>
    /// Oldest first. Throws if the queue is empty or T is not the type registered for the code, so
    /// check Has before.
    /// </summary>
    public T Take<T>(short code)
        where T : SMessageBase => (T)_inbox[code].Dequeue();

    /// <summary>
    /// The count is read once, before the first message is dequeued, so the shrinking queue does
    /// not cut the list short.
    /// </summary>
    public List<T> TakeAll<T>(short code)
        where T : SMessageBase => [.. Enumerable.Range(0, Count(code)).Select(_ => Take<T>(code))];

    /// <summary>Stamps the session key on a message that has none.</summary>
    public void Send(short code, SMessageBase message)
    {
        // Changes the message itself. A key that is already set stays, which lets a test send a
        // foreign or outdated one.
        if (message is ISessionMessage { SessionKey: "" } unstamped)
            unstamped.SessionKey = SessionKey;
        Link.Send(code, message);
    }

    public void Register(string login) =>
        Link.Send(AuthRegisterMsg, new MessageRegisterAccount { login = login, password = UtilsApp.CreateMD5(login) });

    /// <summary>
    /// Goes straight to the link, so the session key is sent as given, even when empty. The
    /// password is derived from the login exactly as in Register, so the two match without storing
    /// it.
    /// </summary>
    public void LogIn(string login, string sessionKey = "")
    {
        Login = login;
        Link.Send(
            AuthLoginMsg,
            new MessageAuthentication
            {
                login = login,
                md5Pwd = UtilsApp.CreateMD5(login),
                SessionKey = sessionKey,
            }
        );
    }

    public void JoinQueue(params Regions[] regions)
    {
        var join = new MessageLadder();
        join.PreferredRegions.AddRange(regions);
        Send(LadderJoinRequest, join);
    }

    /// <summary>Returns the command's number.</summary>
    public uint SendCommand(string name, SharedArgsMessage args, ContextType context = ContextType.PlayerState, string requestId = "")
    {
        Send(
            ExecuteCommand,
            new BatchCommandArgs
            {
                ContextType = context,
                Number = ++_lastNumber,
                RequestId = requestId,
                CommandName = name,
                CommandArgs = args,
            }
        );
        // Echoes use up numbers too, so a test should keep this value rather than count its own
        // commands.
        return _lastNumber;
    }

    public void RegisterAsGameServer(ConfigMaster config, int pid, Regions region = Regions.WesternEurope, string ip = "127.0.0.1") =>
        Send(
            PeerRegisterToMaster,
            new MessagePeerRegister
            {
                login = config.checkPeerLogin,
                password = config.checkPeerPassword,
                pid = pid,
                region = region,
                peerIp = ip,
            }
        );

    /// <summary>
    /// The request id equals the number that SendCommand is about to assign: after four commands
    /// both are 5, because the string is built before the increment.
    /// </summary>
    public void ReportState(TypePeerState state) =>
        SendCommand(
            WireNames.SharedCommandPeerChangeState,
            new SharedArgsSimpleString(SharedCommandPeerChangeState.NameOf(state)),
            ContextType.Peer,
            $"{_lastNumber + 1}"
        );

    public void Dispose() => ((IDisposable)Link).Dispose();

    void Receive<T>(short code, Action<T>? react = null)
        where T : SMessageBase, new()
    {
        var queue = _inbox[code] = new();
        Link.RegisterHandler<T>(
            code,
            message =>
            {
                // Queued before the reaction, so the message is kept even if the reaction throws.
                queue.Enqueue(message);
                react?.Invoke(message);
            }
        );
    }

    void HandleLogin(MessageAuthentication answer)
    {
        AccountId = answer.accId;
        SessionKey = answer.SessionKey;
    }

    /// <summary>
    /// A request in the Peer context is confirmed as done under the master's number, without
    /// executing anything. Others go back as a command with the same request id but a new number of
    /// this client's own, unless EchoesRequests is off.
    /// </summary>
    void HandleRequest(BatchCommandArgs request)
    {
        if (request.ContextType == ContextType.Peer)
            Send(ExecuteCommandConfirm, new BatchConfirmArgs().Set(SessionKey, ContextType.Peer, request.Number, ExecutionResult.Done, ""));
        else if (EchoesRequests)
            SendCommand(request.CommandName, request.CommandArgs, request.ContextType, request.RequestId);
    }

    void HandleInitGame()
    {
        // With null the match goes unanswered, though the message still waits in its queue.
        if (AnswerToMatch is { } state)
            ReportState(state);
    }
}
