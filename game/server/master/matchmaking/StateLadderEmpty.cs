using MiniFsm;

namespace MasterServer;

/// <summary>Waits for the first player.</summary>
public sealed class StateLadderEmpty(ModelLadder ladder, ModelMasterServer master) : FsmBaseState
{
    protected override void CustomEnter() => LoggerLadder.LogDebug($"State empty enter: wait players.{ladder.Region}");

    protected override IEnumerator CustomExecute()
    {
        Predicate<ModelLadderQueueElem> isAccepted = ladder.Filter.CheckPlayer;
        while (!master.LadderQueue.Exists(isAccepted))
            yield return null;
        ChangeState(LadderStates.Waiting);
    }
}
