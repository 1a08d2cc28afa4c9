/*
 * Names the match phases; their numbers do not follow playing order.
 */
namespace Game.Match;

public enum MatchState
{
    Prepare = 0,
    Battle = 1,
    EndBattle = 2,
    Initialize = 3,
    CountDown = 4,
}
