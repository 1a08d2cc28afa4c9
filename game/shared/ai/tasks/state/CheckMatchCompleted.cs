/*
 * Holds once the battle events of the global game data report completion.
 */
namespace Game.Match;

public sealed class CheckMatchCompleted : AiCondition
{
    protected override bool Check() => Agent.Resolve<ManagerNetworkModelGlobalGameData>().BattleEvents.MatchCompleted;
}
