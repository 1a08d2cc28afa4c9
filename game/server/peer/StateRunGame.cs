using System.Collections;
using App;
using ApplicationSystems;
using Engine;
using EngineCore.Aggregators;
using EngineCore.TaskSystem;
using Game.Core.Shared;
using Game.Match;
using MiniFsm;
using NotEngineApplication.Network.UDP;

namespace MasterServer;

/// <summary>Loads the map, builds the battle, opens it to the players and waits for its end.</summary>
public sealed class StateRunGame(
    Container container,
    ModelPeer model,
    IManagerPeerToMasterLinker masterLink,
    ISharedLogicsHolder sharedLogics,
    IUDPServer udpServer,
    World world
) : FsmBaseState
{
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
