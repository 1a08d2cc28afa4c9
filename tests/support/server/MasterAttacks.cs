using App.Network;
using MasterServer;
using static ApplicationSystems.NetMasterNetworkMessageTypes;

namespace Tests.Servers;

public static class MasterAttacks
{
    /// <summary>Every message of the protocol, well formed and aimed at the victim.</summary>
    public static IEnumerable<(short Code, SMessageBase Message)> All(string key, int victim)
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
}
