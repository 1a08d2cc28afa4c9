/*
 * Drives the client's connection to the game server as a state machine whose states work on the
 * private fields of the enclosing ClientLogicNetwork. The initial state waits for the start flag
 * and then connects; success leads to the connected state, which exchanges input and snapshots. A
 * connection lost there leads to the reconnect state, which makes the same connection attempt and
 * returns on success. Once the shutdown flag is set, the states move to the shutdown state, which
 * requests no further change.
 */
using App.Network;
using Game.Battle.Net;
using MiniFsm;
using NotEngineApplication.Network.UDP;

namespace Game.Match;

public partial class ClientLogicNetwork
{
    abstract class BaseClientLogicNetworkState(ClientLogicNetwork networkLogic) : FsmBaseState
    {
        protected ClientLogicNetwork NetworkLogic { get; } = networkLogic;

        /// <summary>
        /// A failed attempt requests no state change. It only reports a crash, which reaches
        /// listeners if crash mode is on.
        /// </summary>
        protected IEnumerator Connect()
        {
            var isConnected = new NotifierProperty<bool>();
            yield return NetworkLogic.ConnectToGameServer(isConnected);
            if (isConnected.Value)
                ChangeState(CONNECTED_STATE);
            else
                NetworkLogic.DispatchNetworkCrash();
        }

        protected void HandleShutdown(object sender, GenericEventArg<bool> args)
        {
            if (args.Value)
                ChangeState(SHUT_DOWN_STATE);
        }
    }

    sealed class InitialState(ClientLogicNetwork networkLogic) : BaseClientLogicNetworkState(networkLogic)
    {
        protected override void CustomEnter() => SubscribeAggregator.ListenEvent(NetworkLogic.IsShutdown, HandleShutdown);

        protected override IEnumerator CustomExecute()
        {
            // The machine is launched before the battle has loaded, so the start flag is polled
            // once a frame.
            while (!NetworkLogic._isStarted)
                yield return null;
            yield return Connect();
        }
    }

    sealed class ReconnectState(ClientLogicNetwork networkLogic) : BaseClientLogicNetworkState(networkLogic)
    {
        protected override void CustomEnter()
        {
            Log("Enter ReconnectState");
            // The current value is handled too. A shutdown set before this subscription would
            // otherwise go unnoticed, and the client would rejoin a match it had left.
            SubscribeAggregator.ListenEvent(NetworkLogic.IsShutdown, HandleShutdown, invokeAfterSubscribe: true);
        }

        protected override void CustomExit() => Log("Exit ReconnectState");

        protected override IEnumerator CustomExecute() => Connect();
    }

    sealed class ShutdownState(ClientLogicNetwork networkLogic) : BaseClientLogicNetworkState(networkLogic)
    {
        protected override IEnumerator? CustomExecute() => null;
    }

    /// <summary>Applies the server's snapshots, and requests a full one when no delta has fitted for a while.</summary>
    sealed class ConnectedState(ClientLogicNetwork networkLogic) : BaseClientLogicNetworkState(networkLogic)
    {
        /// <summary>In ticks. A player who is farther ahead has counted ticks that the server has not.</summary>
        const int LongestLead = 50;

        readonly EmptyMessage _emptyMessage = new();
        readonly ReceivedGameStates _states = new(networkLogic._container, networkLogic._models);

        /// <summary>Seconds until a full snapshot may be requested again.</summary>
        double _timerRequestFullState;

        protected override void CustomEnter()
        {
            // Checked before any handler is registered or input enabled. The later subscription
            // does not ask for the current value, so it relies on this check.
            if (NetworkLogic.IsShutdown.Value)
            {
                ChangeState(SHUT_DOWN_STATE);
                return;
            }
            LoggerManagerModel.LogInfo($"{nameof(ClientLogicNetwork)}. Enter {nameof(ConnectedState)}");
            // A negative timer makes the request at the end of this method go out at once, when
            // the handlers for its answer are already registered.
            _timerRequestFullState = -1;
            NetworkLogic._playerInputManager.ChangeSendInput(true);
            NetworkLogic._clientTimeSynchronization.StartLazyTimeSynchronize();
            NetworkLogic._client.RegisterNetworkHandler(NetMsgType.SyncFullGameState, HandleFullGameState);
            NetworkLogic._client.RegisterNetworkHandler(NetMsgType.SyncCompressedGameState, HandleCompressedGameState);
            NetworkLogic._managerTicks.StartSendVisibleWorldID();
            NetworkLogic._managerInterpolation.ReceiveReconnect();
            // After a long stall the server goes on where it was, so the player's next tick is an earlier one.
            var input = NetworkLogic._playerInputManager.InputClient;
            // With the server at tick 1000, input at 1060 is restarted together with prediction,
            // while input at 1040 is kept.
            if (input.ToStateID - NetworkLogic._serverTicks.GetCurrentServerWorldID() > LongestLead)
            {
                input.Restart();
                NetworkLogic._managerPrediction.Restart();
            }
            SubscribeAggregator.ListenEvent(NetworkLogic.IsShutdown, HandleShutdown);
            SubscribeAggregator.Follow(NetworkLogic._systemEvents.ApplicationPaused, HandlePaused);
            TryRequestFullState();
        }

        protected override void CustomExit()
        {
            NetworkLogic._playerInputManager.ChangeSendInput(false);
            NetworkLogic._clientTimeSynchronization.StopLazyTimeSynchronize();
            // Without baselines, deltas are refused after a reconnect until a newer full snapshot
            // arrives.
            _states.Clear();
            NetworkLogic._managerTicks.StopSendVisibleWorldID();
            NetworkLogic._client.UnregisterNetworkHandler(NetMsgType.SyncFullGameState, HandleFullGameState);
            NetworkLogic._client.UnregisterNetworkHandler(NetMsgType.SyncCompressedGameState, HandleCompressedGameState);
        }

        protected override IEnumerator CustomExecute()
        {
            var pause = new CoroutineSystemWaitForSeconds(1);
            var lastFrame = NetworkLogic._clock.Now;
            while (true)
            {
                // Skips the connection check while paused, so the disconnect made by HandlePaused
                // leads to a reconnect only after the application resumes.
                if (NetworkLogic._systemEvents.ApplicationPaused.Value)
                {
                    yield return pause;
                    continue;
                }
                if (!NetworkLogic._client.Connected.Value)
                {
                    ChangeState(RECONNECT_STATE);
                    yield break;
                }
                // Frame times leave out a long stall of this process, after which the server no longer has the baseline.
                var now = NetworkLogic._clock.Now;
                // With 0.4 seconds left, a one-second stall gives -0.6, and a full state is
                // requested in this same pass.
                _timerRequestFullState -= now - lastFrame;
                lastFrame = now;
                TryRequestFullState();
                yield return null;
            }
        }

        void TryRequestFullState()
        {
            if (_timerRequestFullState >= 0)
                return;
            // Restarted on sending as well as on receiving, so an unanswered request is repeated
            // once per interval and not every frame.
            RestartTimer();
            NetworkLogic._client.SendMessageToServerByChannel(NetMsgType.ClientRequestGetFullState, _emptyMessage, Channels.FastReliable);
        }

        void HandleFullGameState(NetMessage message)
        {
            if (_states.ReceiveFull(message.Reader))
                HandleSnapshot();
        }

        void HandleCompressedGameState(NetMessage message)
        {
            // Reading the id here does not disturb ReceiveDelta, which rewinds the reader and
            // skips the id itself.
            if (message.Reader.ReadInt32() != NetworkLogic._managerMatchPlayerStateContainer.PlayerID)
                NetworkLogic._analyticsManager.SendCrashReport("delta_compression_not_my_player_id", "delta_compression_not_my_player_id");
            else if (_states.ReceiveDelta(message.Reader))
                HandleSnapshot();
        }

        /// <summary>
        /// Runs only for snapshots that were applied. Refused ones leave the timer running towards
        /// a full request and let IsServerSilent become true.
        /// </summary>
        void HandleSnapshot()
        {
            RestartTimer();
            NetworkLogic._lastSnapshotTime = NetworkLogic._clock.Now;
        }

        void RestartTimer() => _timerRequestFullState = NetworkLogic._networkConfig.MinTimeResendToClientFullGameWorld;

        void HandlePaused(bool isPaused)
        {
            if (isPaused)
                NetworkLogic._client.Disconnect();
        }
    }
}
