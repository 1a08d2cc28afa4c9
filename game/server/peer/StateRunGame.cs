using EngineCore.TaskSystem;
using MiniFsm;
using NotEngineApplication.Network.UDP;

namespace MasterServer;

/// <summary>
/// Loads the map, builds the battle, opens it to the players and waits for its end. A match that nobody enters ends early, because it
/// would keep the game server from others.
/// </summary>
public sealed class StateRunGame(
    Container container,
    ModelPeer model,
    IManagerPeerToMasterLinker masterLink,
    ISharedLogicsHolder sharedLogics,
    IUDPServer udpServer,
    World world
) : FsmBaseState
{
    /// <summary>Counted from the last invitation. Loading on a slow machine and three attempts to connect take 65 s.</summary>
    const double SecondsToEnter = 90;

    public IBattleManager? Battle { get; private set; }

    protected override IEnumerator CustomExecute()
    {
        var gameInfo = model.GameInfo;
        LoggerApplication.LogDebug("Peer. Start init game");
        LoggerApplication.LogDebug($"Peer. Start load scene {gameInfo.mapName}");
        yield return Perform(new LoadSceneTask(world, gameInfo.mapName));
        LoggerApplication.LogDebug("Peer. Load scene complete");

        var battle = Battle = MatchBuilder.CreateServerBattleManager(container, gameInfo);
        battle.Container.Given(masterLink);
        battle.Container.Given(sharedLogics);
        battle.Initialize();
        SubscribeAggregator.Follow(battle.RoomCompleted, HandleRoomCompleted);
        LoggerApplication.LogDebug($"Peer. Initialize {battle.GetType().Name} complete");
        yield return Perform(new DoEngineNetServerStart(gameInfo, udpServer));
        LoggerApplication.LogDebug("Peer. Network mana started");

        battle.Start();
        LoggerApplication.LogDebug($"Peer. {battle.GetType().Name} started");
        sharedLogics.ReportState(TypePeerState.RunGame);
        LoggerApplication.LogDebug("Peer. Initialze completed!");
        yield return AwaitFirstPlayer(battle.Container.Resolve<ManagerPlayersBattle>());
    }

    IEnumerator AwaitFirstPlayer(ManagerPlayersBattle players)
    {
        var deadline = world.GameTime + SecondsToEnter;
        SubscribeAggregator.ListenEvent(masterLink.OnReceivePlayerMatchMember, (_, _) => deadline = world.GameTime + SecondsToEnter);
        while (players.IdPlayersMap.Count == 0)
        {
            if (world.GameTime > deadline)
            {
                LoggerApplication.LogInfo("Peer. Nobody has entered the match");
                // From now on the master sends nobody here.
                masterLink.SendToMaster(NetMasterNetworkMessageTypes.PeerMatchEnd, new MessagePeerMatchEnd());
                ChangeState(TypePeerState.ShutdownPeer);
                yield break;
            }
            yield return null;
        }
    }

    /// <summary>A task only announces its failure; here it must end the state's routine.</summary>
    static IEnumerator Perform(BaseTask task)
    {
        yield return task.Run();
        if (task.EventArgsComplete?.Exception is { } failure)
            System.Runtime.ExceptionServices.ExceptionDispatchInfo.Throw(failure);
    }

    void HandleRoomCompleted(bool isCompleted)
    {
        if (isCompleted)
            ChangeState(TypePeerState.ShutdownPeer);
    }
}
