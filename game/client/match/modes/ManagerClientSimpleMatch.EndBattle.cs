using System.Collections;
using Core.EventSystem;
using EngineCore.Aggregators;
using EngineCore.GuiSystem;
using MiniFsm;

namespace Game.Match;

public abstract partial class ManagerClientSimpleMatch<TModel>
{
    /// <summary>Waits for the result, presents it, and leaves. The connection is given up when the server closes the room.</summary>
    sealed class MatchEndBattleState(
        ManagerClientSimpleMatch<TModel> match,
        ClientLogicNetwork network,
        ManagerNetworkModelMatchResult result
    ) : FsmBaseState
    {
        protected override void CustomEnter()
        {
            network.ChangeNetworkCrashMode(false);
            match.StopPlay();
            match._role!.ControllerRole.ChangeActive(false, false);
            match.GlobalGameData.BattleEvents.OnMatchCompleted.Dispatch(this, GameEventArgs.Empty);
        }

        protected override IEnumerator CustomExecute()
        {
            if (match.MyCharacter is null)
            {
                match.PlayerInput.DispatchLeaveGame();
                yield break;
            }

            while (!result.MatchIsCompleted.Value)
                yield return null;
            SubscribeAggregator.Follow(result.Timer, HandleRoomTimer);
            match.PlayerInput.DispatchLeaveGame();
        }

        protected override void CustomExit()
        {
            network.Shutdown();
            network.ChangeNetworkCrashMode(true);
        }

        void HandleRoomTimer(byte seconds)
        {
            if (seconds == 0)
                network.Shutdown();
        }
    }
}
