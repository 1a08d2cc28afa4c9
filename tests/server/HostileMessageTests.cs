using App.Network;
using ApplicationSystems;
using Game.Core.Shared;
using Game.Match;
using MasterServer;
using static ApplicationSystems.NetMasterNetworkMessageTypes;

namespace Tests.Servers;

[Collection(ServerTestCollection.Name)]
public class HostileMessageTests
{
    const int MutationsOfEach = 4;

    sealed class RawMessage(byte[] body) : SMessageBase
    {
        public override void Serialize(SNetworkWriter writer) => writer.Write(body, body.Length);
    }

    /// <summary>Every message of the protocol, well formed and aimed at the victim.</summary>
    static IEnumerable<(short Code, SMessageBase Message)> Attacks(string key, int victim)
    {
        var report = new MessagePeerMatchEnd();
        report.Rewards.Add(new() { PlayerId = victim, RewardItems = { ["money_hard"] = 1000 } });
        report.Ratings.Add(new() { PlayerId = victim, PvpRatingDelta = -300 });
        BatchCommandArgs Command(ContextType context, string name, SharedArgsMessage args) =>
            new()
            {
                SessionKey = key,
                ContextType = context,
                Number = 1000,
                CommandName = name,
                CommandArgs = args,
            };
        var rename = new SharedArgsSimpleString("hacked");
        var forVictim = new SharedArgsPlayerCommand
        {
            AccId = victim,
            CommandName = WireNames.CmdClientChangeNickName,
            CommandArgs = rename,
        };

        yield return (
            AuthLoginMsg,
            new MessageAuthentication
            {
                accId = victim,
                login = "victim",
                SessionKey = key,
                result = AuthResult.Success,
            }
        );
        yield return (AuthRegisterMsg, new MessageRegisterAccount { login = "victim", password = "mine" });
        yield return (PlayerStateGetBySessionMsg, new MessageSessionBytes(key, []));
        yield return (ClientGetRating, new MessageSessionString { SessionKey = key });
        yield return (
            PeerRegisterToMaster,
            new MessagePeerRegister
            {
                SessionKey = key,
                pid = victim,
                login = ConfigMaster.DefaultPeerLogin,
            }
        );
        yield return (LadderJoinRequest, new MessageLadder { SessionKey = key });
        yield return (LadderLeaveRequest, new MessageLadder { SessionKey = key });
        yield return (PeerGetPlayerRating, new MessagePlayerRatingArgs { accId = victim });
        yield return (PeerGetPlayerInfo, new MessagePeerPlayerInfo { accId = victim });
        yield return (PeerMatchEnd, report);
        yield return (PeerGetBotInfo, new MessageBotInfo(500));
        yield return (ClientGetServerTime, new MessageSessionBytes(key, []));
        yield return (MasterModeratorTools, Command(ContextType.PlayerState, WireNames.CmdModeratorResetMyState, new()));
        yield return (ExecuteCommand, Command(ContextType.PlayerState, WireNames.CmdClientChangeNickName, rename));
        yield return (ExecuteCommand, Command(ContextType.Peer, WireNames.SharedCommandPeerToPlayerExecutor, forVictim));
        yield return (
            ExecuteCommand,
            Command(ContextType.Peer, WireNames.SharedCommandPeerChangeState, new SharedArgsSimpleString("RunGame"))
        );
        yield return (ExecuteCommandConfirm, new BatchConfirmArgs().Set(key, ContextType.Peer, 1, ExecutionResult.Done, ""));
        yield return (GetContext, new MessageContext { SessionKey = key, ContextType = ContextType.PlayerState });
        short[] others =
        [
            PeerInitGame,
            LadderFoundGameMessage,
            LadderConnectToGameMessage,
            PeerOnNewMatchMember,
            PeerOnNewBotMatchMember,
            GameVersionGet,
            GetGameServerRegions,
            ClientReloginRequest,
            MasterToClientRestartInitiate,
            GrandMasterGetConfig,
            BundleRequest,
            BundleManifestRequest,
            MasterToPeerMatchMakingTimeLeft,
        ];
        foreach (var code in others)
            yield return (code, new MessageSessionString("x") { SessionKey = key });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NoMessageChangesAnotherPlayersDataOrDisturbsAnotherSession(bool isLoggedIn)
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        var victim = rig.LogIn("victim");
        rig.Configure(
            "master",
            ConfigModeratorRules.FileName,
            new ConfigModeratorRules { moderators = [new() { accId = victim.AccountId, commands = [WireNames.CmdModeratorResetMyState] }] }
        );
        victim.JoinQueue();
        rig.Await<MessageLadder>(victim, LadderJoinRequest);
        var gameServer = rig.AddScriptedGameServer(pid: victim.AccountId);
        gameServer.TakeAll<BatchCommandArgs>(ExecuteCommand);
        var states = rig.Get<ManagerMasterPlayerStates>();
        var before = SharedJson.Write(states.GetModelPlayerState(victim.AccountId));
        ScriptedClient Enter() => isLoggedIn ? rig.LogIn("attacker") : rig.Connect();

        var random = new Random(1);
        var attacker = Enter();
        foreach (var key in (string[])[victim.SessionKey, gameServer.SessionKey, attacker.SessionKey])
        foreach (var (code, message) in Attacks(key, victim.AccountId).OrderBy(_ => random.Next()))
            attacker.Link.Send(code, message);
        rig.Flush(attacker);
        rig.Run(1);
        short[] forbidden = [PeerGetPlayerRating, PeerGetPlayerInfo, PeerGetBotInfo];
        Assert.Empty(attacker.UnreadCodes.Intersect(forbidden));
        Assert.Equal(isLoggedIn ? 1 : 0, attacker.Count(PlayerStateGetBySessionMsg));
        Assert.Equal(isLoggedIn ? 1 : 0, attacker.TakeAll<MessageContext>(GetContext).Count(answer => answer.ModelValue != ""));
        Assert.Empty(rig.Errors);

        foreach (var (code, message) in Attacks(victim.SessionKey, victim.AccountId))
        {
            var writer = new SNetworkWriter();
            writer.Write(message);
            for (var mutation = 0; mutation < MutationsOfEach; mutation++)
            {
                var body = writer.ToArray();
                if (mutation == 0)
                    body = body[..random.Next(body.Length)];
                else
                    body[random.Next(body.Length)] = (byte)random.Next(256);
                attacker.Link.Send(code, new RawMessage(body));
                attacker.TakeAll<GetVersionMessage>(GameVersionGet);
                attacker.Link.Send(GameVersionGet, new GetVersionMessage());
                rig.Until(() => attacker.Has(GameVersionGet) || rig.Errors.Count > 0);
                if (rig.Errors.Count == 0)
                    continue;
                // An unreadable message is one error and costs its sender the link.
                Assert.IsType<HandleException>(Assert.Single(rig.Errors));
                rig.Errors.Clear();
                attacker.Dispose();
                attacker = Enter();
            }
        }
        rig.Run(1);

        Assert.Equal(before, SharedJson.Write(states.GetModelPlayerState(victim.AccountId)));
        Assert.Equal(500, rig.Query(rig.Get<ManagerAsyncDatabase>().GetRatingTask(victim.AccountId)).pvpRating);
        Assert.Empty(victim.UnreadCodes.Concat(gameServer.UnreadCodes));
        var model = rig.Get<ModelMasterServer>();
        Assert.Contains(model.LadderQueue, queued => queued.AccId == victim.AccountId);
        Assert.True(Assert.Single(model.Peers).IsFreePeer);
        Assert.Equal(ExecutionResult.Done, rig.Execute(victim, WireNames.CmdClientEnterLobby, new()));
        rig.LogIn("victim");
    }
}
