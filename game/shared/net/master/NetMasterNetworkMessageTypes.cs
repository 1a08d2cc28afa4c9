namespace ApplicationSystems;

/// <summary>The codes of the master protocol. An answer travels under the code of its request.</summary>
public static class NetMasterNetworkMessageTypes
{
    const short startMsg = 500;

    public const short AuthLoginMsg = startMsg + 1;
    public const short AuthRegisterMsg = startMsg + 2;
    public const short PlayerStateGetBySessionMsg = startMsg + 3;
    public const short ClientGetRating = startMsg + 4;
    public const short PeerRegisterToMaster = startMsg + 5;
    public const short PeerInitGame = startMsg + 7;
    public const short LadderJoinRequest = startMsg + 8;
    public const short LadderLeaveRequest = startMsg + 9;
    public const short LadderFoundGameMessage = startMsg + 10;
    public const short LadderConnectToGameMessage = startMsg + 11;
    public const short PeerGetPlayerRating = startMsg + 12;
    public const short PeerGetPlayerInfo = startMsg + 14;
    public const short PeerOnNewMatchMember = startMsg + 17;
    public const short PeerOnNewBotMatchMember = startMsg + 18;
    public const short PeerMatchEnd = startMsg + 19;
    public const short GameVersionGet = startMsg + 21;
    public const short GetGameServerRegions = startMsg + 22;
    public const short ClientReloginRequest = startMsg + 23;
    public const short MasterToClientRestartInitiate = startMsg + 26;
    public const short MasterModeratorTools = startMsg + 27;
    public const short GrandMasterGetConfig = startMsg + 28;
    public const short ClientGetServerTime = startMsg + 29;
    public const short PeerGetBotInfo = startMsg + 30;
    public const short ExecuteCommand = startMsg + 36;
    public const short ExecuteCommandConfirm = startMsg + 37;
    public const short GetContext = startMsg + 38;
    public const short BundleRequest = startMsg + 39;
    public const short BundleManifestRequest = startMsg + 40;
    public const short MasterToPeerMatchMakingTimeLeft = startMsg + 41;
}
