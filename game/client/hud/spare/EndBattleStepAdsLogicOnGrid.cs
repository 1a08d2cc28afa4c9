using MiniFsm;

namespace Game.Match;

/// <summary>Reserved for adverts on the reward grid. The presentation does not use it.</summary>
public class EndBattleStepAdsLogicOnGrid : FsmBaseState
{
    protected override IEnumerator CustomExecute() => throw new NotImplementedException();
}
