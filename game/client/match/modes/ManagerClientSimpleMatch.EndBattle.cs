/*
 * Takes the player out of a finished match. Entry stops play and announces the completion; the
 * routine then waits for the result, starts its presentation and asks to leave once that has been
 * presented. Meanwhile the room's timer can shut the network down at zero, whether or not the
 * presentation is over.
 */
using MiniFsm;

namespace Game.Match;

public abstract partial class ManagerClientSimpleMatch<TModel>
{
    /// <summary>Waits for the result, presents it, and leaves. The connection is given up when the server closes the room.</summary>
    sealed class MatchEndBattleState(
        ManagerClientSimpleMatch<TModel> match,
        ClientLogicNetwork network,
        ManagerNetworkModelMatchResult result,
        ManagerVisualizerEndBattle visualizer,
        GameInfo gameInfo
    ) : FsmBaseState
    {
        protected override void CustomEnter()
        {
            network.ChangeNetworkCrashMode(false);
            match.StopPlay();
            // The role exists here: WaitForRole sets it before it changes to another state, and
            // leaves the game itself if the match ends without one.
            match._role!.ControllerRole.ChangeActive(false, false);
            match.GlobalGameData.BattleEvents.OnMatchCompleted.Dispatch(this, GameEventArgs.Empty);
        }

        protected override IEnumerator CustomExecute()
        {
            // Without a character there is no team or ID to present a result for, so the player
            // leaves at once.
            if (match.MyCharacter?.Model is not { } character)
            {
                match.PlayerInput.DispatchLeaveGame();
                yield break;
            }

            while (!result.MatchIsCompleted.Value)
                yield return null;
            SubscribeAggregator.Follow(result.Timer, HandleRoomTimer);

            var context = new EndBattleClientContextSimple
            {
                ManagerMatchResult = result,
                MyTeam = character.Team.Value,
                MyCharacterID = character.ID,
                MatchType = gameInfo.matchType,
                MyPlayerID = match._role!.ModelRole.OwnerPlayerID,
                MatchID = gameInfo.MatchID,
                ManagerPlayerInput = match.PlayerInput,
            };
            var presented = visualizer.Start(ManagerVisualizerEndBattle.Variant1, context);
            SubscribeAggregator.ListenEvent(presented, (_, _) => match.PlayerInput.DispatchLeaveGame());
        }

        protected override void CustomExit()
        {
            network.Shutdown();
            visualizer.Stop();
            // Switched back only after the shutdown, so that the connection is closed with the
            // mode still off.
            network.ChangeNetworkCrashMode(true);
        }

        void HandleRoomTimer(byte seconds)
        {
            if (seconds == 0)
                network.Shutdown();
        }
    }
}
