using System.Collections;
using App;
using ApplicationSystems;
using Engine;
using EngineCore.Aggregators;
using EngineCore.CoroutineSystem;
using Game.Core.Shared;
using Game.Match;

namespace MasterServer;

/// <summary>The commands that developers can type into a running master.</summary>
public class DebugConsoleMasterInitializer : AbstractDebugConsoleInitializer
{
    const int TestAccount = 1;

    [Inject]
    readonly ModelMasterServer _model = null!;

    [Inject]
    readonly ManagerMasterSessions _sessions = null!;

    [Inject]
    readonly IPlayerRequestExecute _playerRequests = null!;

    [Inject]
    readonly MasterShutdown _shutdown = null!;

    [Inject]
    readonly IProcessAggregator _processAggregator = null!;

    protected override void CustomInit() => TypedCommands.Listen(World, Commands);

    [Command("Peer.ShowCount", "ShowPeerCount")]
    void ShowPeerCount()
    {
        LoggerApplication.LogDebug($"peerCount: {_model.Peers.Count}");
        foreach (var peer in _model.Peers)
            LoggerApplication.LogDebug(peer.ToString());
    }

    [Command("ShootdownMaster", "ShootdownMaster")]
    void Shutdown() => _processAggregator.RegisterIEnumerateProcessor(ShuttingDown());

    [Command("App.ShowShortState", "ShowShortState")]
    string ShowShortState() => $"sessions:{_sessions.GetSessionsCount()},  ladderQueue:{_model.LadderQueue.Count}";

    [Command("App.RewardMatchPlayer", "Reward player")]
    void RewardMatchPlayer() =>
        _playerRequests.RequestExecuteSharedCommand(
            TestAccount,
            WireNames.CmdClientMatchReward,
            new SharedPlayerRewardArgs
            {
                MatchId = 1,
                PlayerId = TestAccount,
                RewardExp = 2,
            }
        );

    [Command("App.RestartPlayer", "Restart player")]
    void RestartPlayer()
    {
        if (_sessions.TryGetSession(TestAccount, TypeSession.Player, out var session))
            session.SendToPeer(NetMasterNetworkMessageTypes.MasterToClientRestartInitiate, new MessageSessionString("Test restart!"));
    }

    /// <summary>If the save fails, the process stays with the unsaved states, and the command can be repeated.</summary>
    IEnumerator ShuttingDown()
    {
        World.Host.Console.Info("ShootdownMaster");
        yield return _shutdown.StopAndSave();
        yield return new CoroutineSystemWaitForSeconds(1);
        World.Quit();
    }
}
