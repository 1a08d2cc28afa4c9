using EngineCore.TaskSystem;

namespace MasterServer;

/// <summary>Registers the game server with the master, or recovers its session, and stores the session key.</summary>
public sealed class DoRegisterPeerToMasterTask(
    INetClient client,
    ModelPeer model,
    IManagerPeerToMasterLinker masterLink,
    ISession session,
    PidManager pidManager,
    World world
) : BaseTask
{
    const double ResponseTimeoutSeconds = 4;

    readonly SubscribeAggregator _subscriptions = new();
    bool _isDone;

    protected override void Enter()
    {
        base.Enter();
        _isDone = false;
        // A run that timed out is still listening, so that a late answer is not lost.
        _subscriptions.Unsubscribe();
        _subscriptions.ListenEvent(masterLink.IntentPeerRegister, HandleIntentPeerRegister);
        LoggerApplication.LogDebug("send MessagePeerRegister command");
        client.Send(
            NetMasterNetworkMessageTypes.PeerRegisterToMaster,
            new MessagePeerRegister
            {
                login = model.Login,
                password = model.Password,
                peerIp = model.GameInfo.ip,
                SessionKey = session.SessionKey,
                pid = pidManager.Pid,
                region = model.CurrentRegion,
            }
        );
    }

    protected override IEnumerator Execute()
    {
        var deadline = world.RealTime + ResponseTimeoutSeconds;
        while (!_isDone)
        {
            if (world.RealTime > deadline)
            {
                client.Disconnect();
                // The session recovery has noticed the disconnect and restarted. A failure would only lengthen its pause.
                if (Status != PerformingStatus.RUNNING)
                    yield break;
                throw new TimeoutException($"{nameof(DoRegisterPeerToMasterTask)} timeout!");
            }
            yield return null;
        }
    }

    protected override void Exit()
    {
        base.Exit();
        _subscriptions.Unsubscribe();
    }

    /// <summary>A refusal is reported by the TCP client, and the task then ends by its time-out.</summary>
    void HandleIntentPeerRegister(object sender, GameEventSimpleArg<MessagePeerRegister> args)
    {
        var answer = args.value;
        LoggerApplication.LogDebug($"HandleIntentPeerRegister: {answer.result}");
        if (answer.result == PeerMessageResult.Fail)
            throw new ArgumentException($"Register peer fail: {answer.error}");
        _isDone = true;
        session.SessionKey = answer.SessionKey;
        LoggerApplication.LogDebug($"Register success session:{Secret.Hash(answer.SessionKey)}");
    }
}
