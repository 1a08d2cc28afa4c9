/*
 * Checks how the master creates accounts, opens, resumes and replaces sessions, and what it does
 * when a player's state can't be read. A master is started before each test. Some tests start
 * another to see what survives in the database once everything in memory is gone. Clients of the
 * rig do the usual logins, while two tests write raw frames to sockets because they need exact
 * bytes, timing or source addresses. Throughout, a session key tells whether a login resumed a
 * session, opened a new one or was turned away.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using App.Network;
using MasterServer;
using static ApplicationSystems.NetMasterNetworkMessageTypes;

namespace Tests.Servers;

[Collection(ServerTestCollection.Name)]
public sealed class LoginTests : IDisposable
{
    readonly ServerRig _rig = new();

    /// <summary>
    /// The field initializer runs before this constructor, so the rig already exists here. Settings
    /// that a test changes later need another StartMaster to be sure to count.
    /// </summary>
    public LoginTests() => _rig.StartMaster();

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void OnlyTheRightPasswordOpensASessionAndRegisteringAgainChangesNothing()
    {
        var owner = _rig.LogIn("owner");
        var other = _rig.Connect();
        // The second registration reports success with the same account number, but its password
        // must not be taken over. The login with "mine" below proves that.
        var again = _rig.Ask<MessageRegisterAccount>(
            other,
            AuthRegisterMsg,
            new MessageRegisterAccount { login = "owner", password = "mine" }
        );
        Assert.Equal((AuthResult.Success, owner.AccountId), (again.result, again.accId));

        AuthResult Try(string login, string password) =>
            _rig.Ask<MessageAuthentication>(other, AuthLoginMsg, new MessageAuthentication { login = login, md5Pwd = password }).result;
        Assert.Equal(AuthResult.LoginWrongPwd, Try("owner", "mine"));
        // The hash of the right password in lower case is refused as well, so the comparison
        // depends on case.
        Assert.Equal(AuthResult.LoginWrongPwd, Try("owner", UtilsApp.CreateMD5("owner").ToLowerInvariant()));
        Assert.Equal(AuthResult.NotExist, Try("nobody", ""));
        // One session and one player are left, because neither the second registration nor the
        // failed logins opened anything.
        Assert.Equal("sessions:1,  ladderQueue:0\nplayers:1", _rig.Master.Type<DebugConsoleMasterInitializer>("App.ShowShortState"));
    }

    [Fact]
    public void TheOwnKeyResumesASessionAndAnyOtherOpensANewOne()
    {
        var first = _rig.LogIn();
        // Someone else's key is of no use with another login and only leads to a key of his own.
        var stranger = _rig.LogIn(sessionKey: first.SessionKey);
        Assert.NotEqual(first.SessionKey, stranger.SessionKey);

        var resumed = _rig.LogIn(first.Login, first.SessionKey);
        Assert.Equal((first.SessionKey, first.AccountId), (resumed.SessionKey, resumed.AccountId));
        // The session now belongs to the newer link, so the older one is told to log in again.
        first.Send(PlayerStateGetBySessionMsg, new MessageSessionBytes());
        _rig.Await<EmptyMessage>(first, ClientReloginRequest);

        // A login without the key replaces the session. The client that held it is told to restart
        // and then loses its link.
        var fresh = _rig.LogIn(first.Login);
        Assert.NotEqual(first.SessionKey, fresh.SessionKey);
        _rig.Await<MessageSessionString>(resumed, MasterToClientRestartInitiate);
        _rig.RunUntil(() => !resumed.Link.IsConnected, limitSeconds: 5);
    }

    [Fact]
    public void WhoWasReplacedWhileHeHadNoLinkStaysOutUntilHeLogsInAnew()
    {
        var old = _rig.LogIn("owner");
        // The session outlives its link for a while, so the next login replaces one that nobody is
        // connected to.
        old.Link.Disconnect();
        var current = _rig.LogIn("owner");

        var back = _rig.Connect();
        back.LogIn("owner", old.SessionKey);
        var refusal = _rig.Await<MessageAuthentication>(back, AuthLoginMsg);
        // The key is known as replaced, so it neither resumes a session nor opens a new one.
        // Otherwise a client that reconnects by itself would throw out the current one.
        Assert.Equal((AuthResult.Fail, ""), (refusal.result, refusal.SessionKey));
        Assert.True(back.Has(MasterToClientRestartInitiate));
        Assert.Equal(ExecutionResult.Done, _rig.Execute(current, WireNames.CmdClientEnterLobby, new()));
        Assert.False(current.Has(MasterToClientRestartInitiate));

        // Using the key from the refusal makes this a new login, and now it is the current client
        // that gets replaced.
        back.LogIn("owner", refusal.SessionKey);
        Assert.Equal(AuthResult.Success, _rig.Await<MessageAuthentication>(back, AuthLoginMsg).result);
        _rig.Await<MessageSessionString>(current, MasterToClientRestartInitiate);
    }

    [Fact]
    public void AClientThatNeverGotItsNewKeyComesBackWithTheOldOne()
    {
        var key = _rig.LogIn("owner").SessionKey;
        // The new master has never seen this key, so the first login with it gets a new one, which
        // the client is taken to have missed.
        _rig.StartMaster();
        _rig.LogIn("owner", key);
        // The old key must not count as replaced here. It has to lead to a session once more, but
        // never under the old key itself.
        Assert.NotEqual(key, _rig.LogIn("owner", key).SessionKey);
    }

    [Fact]
    public void ARepeatedLoginThatWaitedLeavesTheSessionThatItsClientUsesByNow()
    {
        var name = _rig.LogIn().Login;
        // Raw frames are used because the login and the next request have to arrive together.
        var login = LoginFrame(name);
        using var link = new TcpClient("127.0.0.1", _rig.Config.port);
        using var answers = new BinaryReader(link.GetStream());
        // Sends the frames and reads answers until the one to the login comes, skipping the
        // others. An answer has the length of its body, then its code, then the body.
        string LogIn(byte[] frames)
        {
            link.Client.Send(frames);
            while (true)
            {
                _rig.Until(() => link.Available > 0);
                var length = answers.ReadUInt16();
                var code = answers.ReadInt16();
                var body = new SNetworkReader(answers.ReadBytes(length));
                if (code == AuthLoginMsg)
                    return body.ReadMessage<MessageAuthentication>().SessionKey;
            }
        }

        var key = LogIn(login);
        // One write, so that the master loads the context while the login still waits.
        Assert.Equal(key, LogIn([.. login, .. Frame(GetContext, new MessageContext(ContextType.PlayerState) { SessionKey = key })]));
        // With no request behind it, the same login opens a new session again.
        Assert.NotEqual(key, LogIn(login));
    }

    [Fact]
    public void AnAddressMayCreateOnlySoManyAccountsInTenMinutes()
    {
        // The limit of two accounts has to be set before the master starts.
        _rig.Config.maxLinksPerAddress = 2;
        _rig.StartMaster();
        var accounts = _rig.Get<ManagerMasterAccounts>();
        // Calls the accounts directly, because the address can then be chosen freely. Result waits
        // until the registration is complete.
        AuthResult Register(string login, string address) => accounts.RegisterAccount(login, "", IPAddress.Parse(address)).Result;
        Assert.Equal(AuthResult.Success, Register("first", "127.0.0.1"));
        _rig.Clock.Advance(300);

        // Registers twice, because the answer may have been lost the first time.
        _rig.LogIn("second");
        var client = _rig.LogIn("second");
        client.Register("third");
        // The first and second account use up the limit of two. Registering "second" twice cost
        // nothing extra, or the login before this would have failed.
        Assert.Equal(AuthResult.Fail, _rig.Await<MessageRegisterAccount>(client, AuthRegisterMsg).result);
        Assert.Contains("raise maxLinksPerAddress", _rig.ReadLog());

        // Each address has its own count.
        Assert.Equal(AuthResult.Success, Register("third", "127.0.0.2"));
        // Now 600 s have passed since "first", which no longer counts. "second" is 300 s old and
        // still does, so there is room for "fourth" but not for "fifth".
        _rig.Clock.Advance(300);
        Assert.Equal(AuthResult.Success, Register("fourth", "127.0.0.1"));
        Assert.Equal(AuthResult.Fail, Register("fifth", "127.0.0.1"));
    }

    [Fact]
    public void AddressesTakeTurnsAndAClientThatHasGoneCostsItsAddressNone()
    {
        const string Crowd = "127.0.0.1";
        const string Other = "127.0.0.2";
        string[] addresses = [Crowd, Crowd, Crowd, Crowd, Other, Other];
        // Binding to an address sets the source that the master sees, and port 0 lets the system
        // choose a free port.
        var links = addresses.Select(address => new TcpClient(new IPEndPoint(IPAddress.Parse(address), 0))).ToList();
        for (var i = 0; i < links.Count; i++)
        {
            // The database is new and the accounts are created in the order of the links, so link
            // 0 has account 1. That is why 1 is subtracted from the session's Id below.
            _rig.Get<ManagerDatabase>().RegisterAccount($"{i}", UtilsApp.CreateMD5($"{i}"));
            links[i].Connect("127.0.0.1", _rig.Config.port);
        }
        // All links must be accepted before the first login is sent, so that the order depends on
        // the turns and not on connecting.
        _rig.Until(() => _rig.Get<INetServer>().ConnectedCount == links.Count);
        List<int> entered = [];
        _rig.Get<ManagerMasterSessions>().OnOpenSession.AddSubscription((_, session) => entered.Add(session.Id - 1));

        // The master closes the connection of a client that sends an endless login.
        links[4].Client.Send([.. LoginFrame("4"), .. LoginFrame(new string('x', 5000))]);
        foreach (var i in (int[])[0, 1, 2, 3, 5])
            links[i].Client.Send(LoginFrame($"{i}"));
        _rig.Until(() => entered.Count == 5);
        links.ForEach(link => link.Dispose());

        // After 0 it is the turn of the other address. Link 4 has gone and must not use up that
        // turn, so 5 comes next and then the rest of the crowd.
        Assert.Equal([0, 5, 1, 2, 3], entered);
    }

    [Theory]
    [InlineData("first")]
    [InlineData("second")]
    public void ASecondLoginOnOneConnectionClosesTheFirstSessionAndKeepsTheConnection(string login)
    {
        var client = _rig.LogIn("first");
        var firstKey = client.SessionKey;
        // For "first" the account exists already and nothing changes, while "second" is created
        // here. Both cases then log in on the same link.
        client.Register(login);
        client.LogIn(login);
        _rig.Await<MessageAuthentication>(client, AuthLoginMsg);
        // Gives an order to restart or a disconnect time to appear, since the checks below expect
        // neither.
        _rig.Run(4);

        Assert.False(_rig.Get<ManagerMasterSessions>().TryGetSession(firstKey, out _));
        Assert.False(client.Has(MasterToClientRestartInitiate));
        Assert.Equal(ExecutionResult.Done, _rig.Execute(client, WireNames.CmdClientEnterLobby, new()));
    }

    [Fact]
    public void AFailingCloseHandlerKeepsNoSessionAlive()
    {
        var sessions = _rig.Get<ManagerMasterSessions>();
        // Throws for each session that closes. There are two, so that a failure at the first could
        // keep the second open.
        sessions.OnCloseSession.AddSubscription((_, _) => throw new InvalidOperationException());
        _rig.LogIn().Link.Disconnect();
        _rig.LogIn().Link.Disconnect();
        // A session stays open for about 30 s after its link is lost, so that its client can come
        // back.
        Assert.InRange(_rig.RunUntil(() => sessions.GetSessionsCount() == 0), 30, 35);
        // RemoveAll returns how many it took out, so this both checks that each failure was
        // reported and clears them.
        Assert.Equal(2, _rig.Errors.RemoveAll(error => error is InvalidOperationException));
    }

    [Fact]
    public void TheMasterWarnsWhileTheGameServersPasswordIsTheDefault()
    {
        const string Warning = "password is the default";
        // Shows that the rig's own password is not the default, so the warning found later comes
        // from the change.
        Assert.DoesNotContain(Warning, _rig.ReadLog());
        _rig.Config.checkPeerPassword = new ConfigPeer().password;
        _rig.StartMaster();
        Assert.Contains(Warning, _rig.ReadLog());
    }

    [Fact]
    public void APlayerGetsTheVersionTheTimeAndBothContexts()
    {
        var player = _rig.LogIn();
        Assert.Equal(ServerRig.ProjectVersion, _rig.Ask<GetVersionMessage>(player, GameVersionGet, new GetVersionMessage()).version);
        var time = _rig.Ask<MessageSessionBytes>(player, ClientGetServerTime, new MessageSessionBytes());
        // The time comes as a JSON string, quotes included, with the seconds of the rig's clock
        // and not of the computer's.
        Assert.Equal($"\"{new DateTimeOffset(_rig.Clock.Utc).ToUnixTimeSeconds()}\"", Encoding.UTF8.GetString(time.value));

        string Load(ContextType type) => _rig.Ask<MessageContext>(player, GetContext, new MessageContext { ContextType = type }).ModelValue;
        var state = SharedJson.Read<ModelPlayerStateHolder>(Load(ContextType.PlayerState)).PlayerState;
        Assert.Equal((player.AccountId, 1, "presset_0"), (state.playerId, state.version, state.presets.Single().id));
        Assert.Contains("\"isDonater\":true", Load(ContextType.PlayerStatistic));
        // A client can't give itself money with this command, because the master does not offer it
        // to players.
        Assert.Equal(
            ExecutionResult.RequestNotExist,
            _rig.Execute(player, WireNames.CmdClientAddItem, new SharedArgsSimpleKeyValue("money_hard", 9))
        );
    }

    /// <summary>
    /// The cases are an inventory of the wrong type, a missing version, the state of another player
    /// and text that is no complete JSON.
    /// </summary>
    [Theory]
    [InlineData("""{ "playerId": 1, "version": 1, "inventory": 5 }""")]
    [InlineData("""{ "playerId": 1, "inventory": [] }""")]
    [InlineData("""{ "playerId": 2, "version": 1 }""")]
    [InlineData("{ cut sho")]
    public void AStateThatCannotBeLoadedRefusesTheLoginAndIsKept(string stored)
    {
        var database = _rig.Get<ManagerDatabase>();
        database.RegisterAccount("owner", UtilsApp.CreateMD5("owner"));
        // The first account in a new database has the number 1, the one that the stored text is
        // meant for.
        database.SavePlayerState(1, stored);
        var client = _rig.Connect();
        client.LogIn("owner");

        Assert.Equal(AuthResult.Fail, _rig.Await<MessageAuthentication>(client, AuthLoginMsg).result);
        Assert.Equal("Can't load state id:1", Assert.Single(_rig.Errors).Message);
        _rig.Errors.Clear();
        // Another master is started so that anything the old one might still have written over the
        // stored text would show.
        _rig.StartMaster();
        Assert.Equal(stored, _rig.Get<ManagerDatabase>().GetPlayerState(1).State);
    }

    [Fact]
    public void AStateThatTheDatabaseCannotReadForAMomentIsNotTakenForANewPlayers()
    {
        var player = _rig.LogIn();
        _rig.Execute(player, WireNames.CmdClientChangeNickName, new SharedArgsSimpleString("veteran"));
        // Removes the state from memory, so the next login has to read the table, which is hidden
        // right after this.
        _rig.StartMaster();
        Execute("ALTER TABLE playerstate RENAME TO hidden");
        var client = _rig.Connect();
        client.LogIn(player.Login);
        // The login has to fail here. A new state in place of the unreadable one would later be
        // saved over the veteran's.
        Assert.Equal(AuthResult.Fail, _rig.Await<MessageAuthentication>(client, AuthLoginMsg).result);
        Assert.StartsWith("GetPlayerState exception!", Assert.Single(_rig.Errors).Message);
        _rig.Errors.Clear();

        Execute("ALTER TABLE hidden RENAME TO playerstate");
        _rig.StartMaster();
        Assert.Equal("veteran", _rig.Get<ManagerMasterPlayerStates>().GetPlayerState(player.AccountId).nickName.Value);

        // Waits for the statement, so the table is renamed before the next step of the test.
        void Execute(string text) => _rig.Get<BackgroundQueries>().Start(new(text), _ => 0).Wait();
    }

    [Fact]
    public void AGameServerNeverActsAsThePlayerOfItsNumber()
    {
        var player = _rig.LogIn();
        // The process number is the same as the player's account number, and the player is allowed
        // to reset his state. A master that confused the two would carry out the command below.
        var gameServer = _rig.AddScriptedGameServer(pid: player.AccountId);
        _rig.Configure(
            "master",
            ConfigModeratorRules.FileName,
            new ConfigModeratorRules { moderators = [new() { accId = player.AccountId, commands = [WireNames.CmdModeratorResetMyState] }] }
        );

        gameServer.Send(PlayerStateGetBySessionMsg, new MessageSessionBytes());
        gameServer.JoinQueue();
        gameServer.Send(MasterModeratorTools, new BatchCommandArgs { CommandName = WireNames.CmdModeratorResetMyState });
        _rig.Flush(gameServer);

        // The game server is told to log in as a player would have to, and nothing is done in the
        // name of the player.
        Assert.Equal(2, gameServer.Count(ClientReloginRequest));
        Assert.Equal(ExecutionResult.Done, _rig.Execute(player, WireNames.CmdClientEnterLobby, new()));
        _rig.LogIn(player.Login);
        Assert.True(Assert.Single(_rig.Get<ModelMasterServer>().Peers).IsFreePeer);
    }

    /// <summary>
    /// The password is the hash of the login itself, the same rule by which the tests create their
    /// accounts.
    /// </summary>
    static byte[] LoginFrame(string login) =>
        Frame(AuthLoginMsg, new MessageAuthentication { login = login, md5Pwd = UtilsApp.CreateMD5(login) });

    /// <summary>
    /// Builds what goes over the line: two bytes for the length of the body, two for the code, then
    /// the body. The header is not part of the length. A body of 300 bytes starts with 2C 01 on a
    /// little-endian machine, and one above 65535 would not fit the field.
    /// </summary>
    static byte[] Frame(short code, SMessageBase message)
    {
        var body = Tests.Meta.MemoryNetwork.Encode(message);
        return [.. BitConverter.GetBytes((ushort)body.Length), .. BitConverter.GetBytes(code), .. body];
    }
}
