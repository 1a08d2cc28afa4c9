/*
 * Idles a ladder with its busy flag down, asks CanBegin once a frame, then raises the flag and
 * hands over to the Waiting state.
 */
using MiniFsm;

namespace MasterServer;

/// <summary>Waits for the first player.</summary>
public sealed class StateLadderEmpty(ModelLadder ladder, ModelMasterServer master) : FsmBaseState
{
    protected override void CustomEnter()
    {
        ladder.IsBusy = false;
        LoggerLadder.LogDebug($"State empty enter: wait players.{ladder.Region}");
    }

    protected override IEnumerator CustomExecute()
    {
        while (!ladder.CanBegin(master))
            yield return null;
        ladder.IsBusy = true;
        ChangeState(LadderStates.Waiting);
    }
}
