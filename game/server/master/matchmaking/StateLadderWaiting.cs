/*
 * Checks the number of unserved players every frame, and leaves for Launch or, once nobody is
 * left, for Empty.
 */
using MiniFsm;

namespace MasterServer;

/// <summary>Lets players gather for a few seconds, or until they fill a match.</summary>
public sealed class StateLadderWaiting(ModelLadder ladder, ModelMasterServer master, World world) : FsmBaseState
{
    double _deadline;

    protected override void CustomEnter()
    {
        LoggerLadder.LogDebug($"StateWaiting {ladder.Region}");
        _deadline = world.GameTime + ladder.Definition.CreateGameDelay;
    }

    protected override IEnumerator CustomExecute()
    {
        while (ladder.CountUnserved(master) is > 0 and var count)
        {
            // With a delay of 5 and entry at time 100, the first check after 105 launches, and a
            // full count launches at once.
            if (world.GameTime > _deadline || count >= ladder.Definition.MaxPlayersCount)
            {
                ChangeState(LadderStates.Launch);
                yield break;
            }
            yield return null;
        }
        ChangeState(LadderStates.Empty);
    }
}
