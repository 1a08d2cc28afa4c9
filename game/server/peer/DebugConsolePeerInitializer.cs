/*
 * Lets a developer drive a running game server by hand through typed commands. CustomInit hands
 * this object to TypedCommands.Listen together with Commands. The commands for starting a match
 * and adding bots raise the same events on the master link as messages from the master do, so the
 * listeners react as in a real match. The others run a shared command, send a request to the
 * master, or act directly on the network services.
 */
using Core.Serialization;
using NotEngineApplication.Network.UDP;

namespace MasterServer;

/// <summary>The commands that developers can type into a running game server.</summary>
public class DebugConsolePeerInitializer : AbstractDebugConsoleInitializer
{
    const int BotsPerTeam = 5;

    [Inject]
    readonly ISerializer _serializer = null!;

    [Inject]
    readonly IUDPServer _udpServer = null!;

    [Inject]
    readonly IManagerPeerToMasterLinker _masterLink = null!;

    [Inject]
    readonly INetClient _masterClient = null!;

    [Inject]
    readonly ISharedLogicsHolder _sharedLogics = null!;

    protected override void CustomInit()
    {
        // Loading the map replaces the start scene.
        Object.Keep();
        TypedCommands.Listen(World, Commands);
    }

    /// <summary>
    /// Runs through the shared logic of the game server, so GetPeerCommands throws if the command
    /// is typed before the registration with the master has built that logic.
    /// </summary>
    [Command("Game.DoPeerSharedCommand", "DoPeerSharedCommand")]
    void DoPeerSharedCommand(int accountId, string itemId) =>
        _sharedLogics
            .GetPeerCommands()
            .ExecuteCommand<SharedCommandPeerToPlayerExecutor>(
                new SharedArgsPlayerCommand
                {
                    AccId = accountId,
                    CommandName = WireNames.CmdClientItemConsumable,
                    CommandArgs = new SharedArgsSimpleString(itemId),
                }
            );

    [Command("test.TestInit", "Test Init")]
    void TestInit() => LoggerApplication.LogDebug($"type serializer {_serializer.GetType()}");

    /// <summary>
    /// The disconnect raises the client's event, so this also exercises the session recovery once
    /// that has been initialised.
    /// </summary>
    [Command("test.DisconnectFromMaster", "Disconnect from master")]
    void DisconnectFromMaster() => _masterClient.Disconnect();

    /// <summary>
    /// The answer comes back through the master link, which only logs it. While the game server is
    /// not registered, the request is dropped.
    /// </summary>
    [Command("test.GetBotInfo", "Test get bot info")]
    void GetBotInfo(int targetMmr) => _masterLink.SendToMaster(NetMasterNetworkMessageTypes.PeerGetBotInfo, new MessageBotInfo(targetMmr));

    [Command("Game.Stop", "Stop Server Game")]
    void StopGame() => _udpServer.StopServer();

    /// <summary>A default match has no port, so it gets that of a hosted one.</summary>
    [Command("Game.Start", "Test run game")]
    void StartGame() => _masterLink.IntentInitGame.Dispatch(this, new(new GameInfo { port = GameInfo.GetLocalGame().port }));

    [Command("Game.AddBots", "Add bots")]
    void AddBots()
    {
        // With 5 bots per team the ids run from 0 to 9: 0 to 4 join the first team, 5 to 9 the
        // second. Raising the event directly skips the wait for a rating and leaves the link's
        // BotsMatchMembers unchanged.
        for (var id = 0; id < 2 * BotsPerTeam; id++)
            _masterLink.OnReceiveBotMatchMember.Dispatch(
                this,
                new()
                {
                    ID = id,
                    MMR = Rating.Default,
                    Team = id < BotsPerTeam ? TeamNumber.First : TeamNumber.Second,
                    BotState = new()
                    {
                        id = id,
                        Nick = "test",
                        Skin = "defSkin8",
                        FirstInventory = "Def_Weapon_Separator",
                        SecondInventory = "Def_Weapon_Nightmare",
                    },
                }
            );
    }
}
